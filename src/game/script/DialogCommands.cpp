#include "game/script/DialogCommands.h"

#include "engine/component/Q8UIManager.h"
#include "engine/network/TcpSock.h"
#include "engine/runtime/log.h"
#include "game/login/Session.h"
#include "game/script/WindowOrder.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace {

bool covers(const Claim& claim, std::string_view name, std::string_view code) {
    if (claim.name != name) return false;
    return claim.code.empty() || (claim.code.ends_with('+') ? code.starts_with(claim.code) : code == claim.code);
}

// Only `show` is a mistake. Other codes may be refused, because they bring data for a dialog that the player has closed.
void logIfShow(const ScriptCommand& refused) {
    if (refused[2] == "show") logOnce("script", refused.text, "doesn't open the dialog: its DialogRules refuse this code");
}

bool passes(Codes DialogRules::*gate, const ScriptCommand& command) {
    const DialogEntry* entry = Q8UIManager::getme().entry(command[1]);
    if (!entry || entry->live() || (entry->rules.*gate).contain(command[2])) return true;
    logIfShow(command);
    return false;
}

// A command without data can't be an answer. The data follows the code, or is part of it as in "5+12".
bool bringsData(const ScriptCommand& command) {
    return command.size() > 3 || command[2].find_first_of(",+") != std::string_view::npos;
}

// Runs the matching shortcuts. True if one matched, or if the command's name is used only by shortcuts.
bool takeShortcuts(const ScriptCommand& command) {
    bool known = false;
    for (const DialogEntry& entry : Q8UIManager::getme().entries()) {
        for (const Shortcut& shortcut : entry.rules.shortcuts) {
            if (command[1] != (shortcut.name.empty() ? entry.name : shortcut.name)) continue;
            const bool fits = shortcut.codes.contain(command[2]);
            known |= fits || !Q8UIManager::getme().entry(command[1]);
            if (!fits || (shortcut.allow && !shortcut.allow())) continue;
            entry.getme().open(shortcut.wish);
            if (!shortcut.thenAsks.empty()) ask(entry.getme(), shortcut.thenAsks);
        }
    }
    return known;
}

}

DialogCommands::DialogCommands() {
    WindowOrder::getme();
    claim({.name = "newdialog"}, [](const ScriptMsg& message) {
        if (message.data.size() > 1) notice(message.data[1]);
    });
    // At each login the server sends everything again, so the waiting commands are dropped.
    scope.listen(Session::getme().progressChanged, [this](Progress now) {
        if (now == PROG_LOGIN) dropHeld();
    });
}

void DialogCommands::claim(Claim wanted, std::function<void(const ScriptMsg&)> handler) {
    for (const auto& [other, _] : claims)
        if (covers(other, wanted.name, wanted.code) || covers(wanted, other.name, other.code))
            throw std::logic_error(formatText("the command %s`%s is claimed twice", wanted.name, wanted.code));
    claims.emplace_back(wanted, std::move(handler));
}

void DialogCommands::arrive(const ScriptCommand& command) {
    Q8UIManager::getme().closeIdleDialogs();
    if (command.size() < 2 || claimed(command, true) || !passes(&DialogRules::earlyGate, command)) return;
    if (mustWait()) hold(command.text);
    else if (!claimed(command, false) && passes(&DialogRules::lateGate, command)) deliver(command);
}

bool DialogCommands::claimed(const ScriptCommand& command, bool early) const {
    for (const auto& [claim, handler] : claims) {
        if (claim.early != early || !covers(claim, command[1], command[2])) continue;
        if (claim.unlessLive && Q8UIManager::getme().findDialog(claim.name)) return false;
        guarded(command.text, [&call = handler, &command] { call(command.message()); });
        return true;
    }
    return false;
}

// A newer command must not overtake those that wait.
bool DialogCommands::mustWait() const { return !releasing && (!Session::getme().ClientMapchangeComplete || !held.empty()); }

// If too many commands wait, the connection is closed: none may be lost, and the server sends all again after the re-login.
void DialogCommands::hold(std::string_view command) {
    constexpr std::size_t most = 8 << 20;
    heldSize += sizeof(std::string) + command.size();
    if (heldSize <= most) {
        held.emplace_back(command);
        return;
    }
    dropHeld();
    TcpSock::getme().giveUp("too many commands wait for the map");
}

void DialogCommands::dropHeld() {
    held = {};
    heldSize = 0;
}

void DialogCommands::Do_delayUIMsg() {
    releasing = true;
    while (!held.empty()) {
        const std::string command = std::move(held.front());
        held.pop_front();
        guarded("held dialog command", [&] { arrive(ScriptCommand{command}); });
    }
    heldSize = 0;
    releasing = false;
}

Q8Dialog* DialogCommands::dialogFor(std::string_view name, std::string_view code) {
    const DialogEntry* entry = Q8UIManager::getme().entry(name);
    if (!entry) return nullptr;
    return entry->rules.createdBy.contain(code) ? &entry->getme() : entry->live();
}

void DialogCommands::deliver(const ScriptCommand& command) const {
    const ScriptMsg message = command.message();
    const DialogEntry* entry = Q8UIManager::getme().entry(command[1]);
    if (entry && !entry->live() && bringsData(command) && WindowOrder::getme().staysClosed(entry->type)) return;
    if (entry && entry->rules.allow && !entry->rules.allow(message)) return;
    const bool isShortcut = takeShortcuts(command);
    if (!entry) {
        if (!isShortcut) unknown(command);
        return;
    }

    Q8Dialog* dialog = message.code == "hide" ? entry->live() : dialogFor(entry->name, message.code);
    if (!dialog) return logIfShow(command);
    if (command.size() < 3) {
        if (!isShortcut) unknown(command);
        return;
    }
    if (message.code == "hide") return dialog->hide();
    if (message.code == "show") dialog->show();
    if (dialog->closed()) return;
    guarded(command.text, [&] {
        if (!dialog->OnScriptMsg(message) && message.code != "show" && !isShortcut) unknown(command);
    });
}
