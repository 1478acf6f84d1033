#include "game/social/chat/localCommands.h"

#include "engine/component/Q8UIManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/codepage.h"
#include "engine/runtime/development.h"
#include "game/hud/GmTools.h"
#include "game/login/Session.h"
#include "game/script/LuaScript.h"
#include "game/sdk/PayInterface.h"
#include "game/social/chat/Chat.h"
#include "game/social/chat/layoutAudit.h"

#include <ranges>

namespace social {

namespace {

void tellTypist(std::string markup) { Chat::getme().addSystemLine(std::move(markup)); }

void openConsole() {
    if (!hud::openConsoleIfAllowed()) return;
    if (Q8Dialog* window = Q8UIManager::getme().findDialog("chatDialog")) window->hide();
}

void runCommandFile() {
    constexpr int mostLines = 200;
    const std::optional<Bytes> file = Files::getme().assets.read("chat.txt");
    if (!file) return;
    const std::string commands = replaceAll(fromGB2312(asText(*file)), "\r", "");
    for (const std::string_view command : splitText(commands, '\n') | std::views::take(mostLines))
        LuaScript::getme().script(command);
}

void toggleTestLog() {
    bool& isOn = Chat::getme().openTestLog;
    isOn = !isOn;
    tellTypist(isOn ? "测试日志开启" : "测试日志关闭");
}

// The charge test prices every top-up at one yuan, so players' builds don't have it.
void toggleChargeTest() {
    if (!development::isOn) return;
    if (!SystemUtil::isAndroid()) return tellTypist("IOS请使用沙箱账号测试");
    bool& isOn = PayInterface::getme().chargetest;
    isOn = !isOn;
    tellTypist(isOn ? "测试充值模式开启:每次只充1元" : "测试充值模式关闭");
}

// @lua+opendialog+NAME+CODE`DATA passes the code and data to the dialog, as if the server had sent them.
void tellDialog(const Fields<'+'>& pieces) {
    if (pieces.size() < 4 || pieces[1] != "opendialog") return;
    if (Q8Dialog* dialog = Q8UIManager::getme().creategetmeDialog(pieces[2]))
        dialog->OnScriptMsg(ScriptCommand{"opendialog``" + pieces[3]}.message());
}

void swallow() {} // for a command that does nothing, but must not be sent

constexpr std::pair<std::string_view, void (*)()> localCommands[] = {
    {"@debug", openConsole},
    {"@fps", [] { hud::GmTools::getme().toggleStatistics(); }},
    {"@fix", runCommandFile},
    {"@appurl", [] { tellTypist(escapeMarkup(Session::getme().POSITIVEURL)); }},
    {"@log", toggleTestLog},
    {"@chargetest", toggleChargeTest},
    {"@clearchat", [] { Chat::getme().clear(); }},
    {"@childcount", [] { tellTypist("所有精灵数:" + toText(Stage::getme().getAllChildCount())); }},
    {"@checkui", auditLayouts},
    {"@stopTask", swallow},
    {"@gc", swallow},
    {"@dialog", swallow},
    {"@packmsg", swallow}};

}

bool runLocalCommand(std::string_view typed) {
    for (const auto& [name, run] : localCommands) {
        if (typed != name) continue;
        run();
        return true;
    }
    if (typed.find("@lua") == typed.npos) return false;
    tellDialog(Fields<'+'>{typed});
    return true;
}

}
