#include "game/script/dialogCommands.h"

#include "engine/component/Q8UIManager.h"
#include "engine/runtime/log.h"
#include "game/script/notice.h"

#include <span>

namespace {

// What a command does that has a name and no code.
enum Bare { goesOn, ends };

// Which commands get past while their dialog isn't live.
struct Gate {
    std::string_view name;
    Codes opening = noCode;
    Bare whenLive = goesOn;
};

// A command that shows a dialog before it goes on, and makes it if need be. Many names here are no dialog's own.
struct Shortcut {
    std::string_view name;
    std::optional<std::string_view> code; // empty: the command has none; absent: any
    std::string_view shows;
    std::string_view thenAsks = {};
};

// clang-format off
const Gate earlyGates[] = {
    {"HeQuHuoDong",          {"0"}},
    {"HeroDialog",           {"200", "201", "202", "203"}, ends},
    {"characterDialog",      {"203", "204", "205", "206"}},
    {"EquipDialog",          {"200", "201", "202", "555"}},
    {"treasure2dialog"},
    {"AchievementDialog",    {"200", "201"}},
    {"WonderfulActDialog",   {"0", "102"}},
    {"RuneDialog"},
    {"treasureSystemDialog", {"200", "201", "202", "203"}},
    {"bag"},
};

const Gate lateGates[] = {
    {"activeDialog"},
    {"KaiFuHuoDong",         {"0", "555"}},
    {"malldialog",           {""}},
    {"YunRewardHallDialog",  {""}},
    {"BossJiZhan",           {"", "20"}},
    {"SpecialRingDialog",    {"0"}, ends},
};

constexpr Shortcut shortcuts[] = {
    {"ui_activeDialog",     "",   "activeDialog"},
    {"ui_guild2_into",      {},   "guild2Dialog"},
    {"ui_treasure",         "",   "treasuredialog"},
    {"ui_yunexplvl",        "",   "yunexplvlDialog"},
    {"malldialog",          "",   "malldialog"},
    {"YunRewardHallDialog", "",   "YunRewardHallDialog", "huodong_mianban"},
    {"ChongZhiDialog",      "",   "ChargeDialog"},
    {"BossJiZhan",          "",   "BossJiZhan"},
    {"BossJiZhan",          "20", "BossJiZhan"},
    {"yunexplvlDialog",     "",   "yunexplvlDialog"},
    {"CompoundDialog",      "",   "CompoundDialog"},
    {"activeDialog",        "",   "activeDialog"},
    {"npcdialog",           "2",  "EquipDialog"},
    {"npcdialog",           "3",  "characterDialog"},
    {"npcdialog",           "4",  "YunRewardHallDialog", "huodong_mianban"},
    {"QiFuDialog",          {},   "QiFuDialog"},
};
// clang-format on

bool passes(std::span<const Gate> gates, const ScriptCommand& command) {
    const auto gate = std::ranges::find(gates, command[1], &Gate::name);
    if (gate == gates.end()) return true;
    if (!Q8UIManager::getme().findDialog(gate->name)) return gate->opening.contain(command[2]);
    return command.size() > 2 || gate->whenLive == goesOn;
}

void takeShortcut(const ScriptCommand& command) {
    for (const Shortcut& shortcut : shortcuts) {
        if (shortcut.name != command[1] || (shortcut.code && *shortcut.code != command[2])) continue;
        Q8Dialog* dialog = Q8UIManager::getme().creategetmeDialog(shortcut.shows);
        if (!dialog) return;
        dialog->show();
        if (!shortcut.thenAsks.empty()) request(shortcut.thenAsks);
    }
}

}

bool passesEarlyRules(const ScriptCommand& command) { return passes(earlyGates, command); }

Q8Dialog* dialogForServer(std::string_view name, std::string_view code) {
    const DialogEntry* entry = Q8UIManager::getme().entry(name);
    if (!entry) return nullptr;
    return entry->rules.createdBy.contain(code) ? &entry->getme() : entry->live();
}

void deliverToDialog(const ScriptCommand& command) {
    const std::string_view name = command[1], code = command[2];
    if (!passes(lateGates, command)) return;
    takeShortcut(command);
    if (name == "newdialog") return notice(std::string{command[4]});

    // Nothing is made only to be hidden.
    Q8Dialog* dialog = code == "hide" ? Q8UIManager::getme().findDialog(name) : dialogForServer(name, code);
    if (!dialog || command.size() < 3) return;
    if (code == "hide") return dialog->hide();
    if (code == "show") dialog->show();

    ScriptMsg message{std::string{code}};
    for (std::size_t i = 3; i < command.size(); ++i) message.data.emplace_back(command[i]);
    try {
        if (!dialog->closed()) dialog->OnScriptMsg(message);
    } catch (const std::exception& error) { filelog("error", command.text, error.what()); }
}
