#include "game/script/LuaScript.h"

#include "engine/component/Q8UIManager.h"
#include "engine/network/MsgProc.h"
#include "engine/runtime/Window.h"
#include "engine/runtime/log.h"
#include "game/script/DialogCommands.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/script/teleport.h"

namespace {

constexpr Milliseconds repeatTime = 16ms;
constexpr Milliseconds answerTime = 3s;   // what the server sends so long after a tap isn't taken for its answer
constexpr Milliseconds betweenPages = 2s; // so that no script can open many web pages in a row
enum ClientType : u32 { returnedText, namedRequest };

std::string callOf(std::string_view name, std::string_view arguments) {
    return std::string{name} + '(' + std::string{arguments} + ')';
}

// Scripts that keep numbers as floats write large ones as "1.5e+15". The plus sign would separate two fields. A text without a
// point stays as it is: "1e+14" may be a player called "1e", and his level.
std::string withoutExponents(std::string text) {
    for (std::size_t e = 0; (e = text.find("e+1", e + 1)) != text.npos;) {
        const std::size_t begin = text.find_last_not_of("0123456789.", e - 1) + 1;
        const std::size_t end = std::min(text.find_first_not_of("0123456789", e + 2), text.size());
        const bool isNumber = begin + 2 < e && text[begin + 1] == '.' && end == e + 4;
        if (isNumber) text.replace(begin, end - begin, toText(leadingReal(text.substr(begin, end - begin))));
    }
    return text;
}

void returnText(const ScriptCommand& command) {
    TcpSock::getme().send(stQuestClientDataEncoder{returnedText, 0, 0, std::string{command[1]}});
}

// Handles ShowBtnTips`DIALOG`CONTROL,TEXT.
void showButtonTip(const ScriptCommand& command) {
    Q8Dialog* dialog = DialogCommands::dialogFor(command[1], {});
    if (!dialog) dialog = Q8UIManager::getme().findWindow(command[1]);
    if (!dialog) return;
    const Fields<','> tip{command[2]};
    const Q8Component* control = dialog->find(tip.number(0));
    setServerGlobalStringMsg(tip[1], NoticePlace::usual, (control ? *control : *dialog).centreOnStage());
}

}

LuaScript::LuaScript() {
    onVerb("opendialog", [&commands = DialogCommands::getme()](const ScriptCommand& c) { commands.arrive(c); });
    onOrder("sendluapack", [](const ScriptCommand& c) { return tryOrder(c[1], c.from(2)); });
    onVerb("returnstr", returnText);
    onVerb("openurl", [this](const ScriptCommand& c) { openPage(std::string{c[1]}); });
    onVerb("ShowBtnTips", showButtonTip);
    onVerb("expcopy", [](const ScriptCommand&) { tryOrder("JingYanFuBen_DaKai"); });
    // Servers send these too. They have no effect.
    for (const char* verb : {"newdialog", "gettop", "loopprice", "favorites", "guildboss", "sp", "buyitem", "buymallitem",
                             "openworldmap", "userinternal", "controlnotice", "tipmsg"})
        onVerb(verb, [](const ScriptCommand&) {});

    scope.listen(DialogCommands::getme().unknown, [](const ScriptCommand& c) {
        if (Q8UIManager::getme().entry(c[1])) logOnce("script", formatText("unknown code %s`%s", c[1], c[2]));
        else logOnce("script", formatText("unknown dialog %s", c[1]));
    });
    MsgProc::getme().on(scope, [this](const stQuestScriptDataDecoder& m) {
        Answers::getme().told();
        const std::string text = withoutExponents(m.str);
        run(ScriptCommand{text, Answers::getme().mayAnswerTapSince(Clock::getme().now() - answerTime)});
    });
}

void LuaScript::openPage(const std::string& address) {
    const Milliseconds now = Clock::getme().now();
    if (now >= nextPage && Window::getme().browse(address)) nextPage = now + betweenPages;
}

bool LuaScript::sendLuaPack(std::string_view name, std::string_view arguments, bool boAllSend) {
    if (name == "ChatMoveTo" || name == "xfxmove") {
        if (name == "xfxmove") return teleport({std::string{arguments}});
        TravelRequests::getme().ChatMoveTo(arguments);
        return true;
    }
    std::string text = boAllSend ? std::string{name} : callOf(name, arguments);
    TcpSock& connection = TcpSock::getme();
    return (connection.isOpen() && isRepeat(text)) || connection.send(recordOf(std::move(text)));
}

bool LuaScript::ask(const Asker& asker, std::string_view name, std::string_view arguments) {
    std::string text = callOf(name, arguments);
    if (isRepeat(text)) return false;
    Questions::getme().ask(asker, std::string{name}, recordOf(std::move(text)));
    return true;
}

stQuestClientDataEncoder LuaScript::requestFor(std::string_view name, std::string_view arguments) {
    return recordOf(callOf(name, arguments));
}

stQuestClientDataEncoder LuaScript::recordOf(std::string text) {
    const bool placed = answerAt.x > 0 && answerAt.y > 0;
    const Point at = placed ? std::exchange(answerAt, {}) : Point{};
    return {namedRequest, i32(at.x), i32(at.y), std::move(text)};
}

std::optional<std::string> playerArgument(std::string_view text) {
    if (text.find_first_of(",()[]{}'\"`") != text.npos) return std::nullopt;
    return std::string{text};
}

bool LuaScript::isRepeat(std::string text) {
    const Milliseconds now = Clock::getme().now();
    std::erase_if(justSent, [&](const auto& sent) { return now - sent.second >= repeatTime; });
    if (std::ranges::any_of(justSent, [&](const auto& sent) { return sent.first == text; })) return true;
    justSent.emplace_back(std::move(text), now);
    return false;
}

void LuaScript::onVerb(std::string verb, std::function<void(const ScriptCommand&)> handler) {
    onOrder(std::move(verb), [handler = std::move(handler)](const ScriptCommand& command) {
        handler(command);
        return true;
    });
}

void LuaScript::onOrder(std::string verb, std::function<bool(const ScriptCommand&)> handler) {
    if (!verbs.try_emplace(verb, std::move(handler)).second) throw std::logic_error("the verb " + verb + " is registered twice");
}

bool LuaScript::script(std::string_view text) { return run(ScriptCommand{text}); }

bool LuaScript::run(const ScriptCommand& command) {
    const auto verb = verbs.find(command[0]);
    if (verb != verbs.end()) return verb->second(command);
    if (!command[0].empty()) logOnce("script", formatText("unknown verb %s", command[0]));
    return true;
}
