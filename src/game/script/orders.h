#pragma once

#include "engine/component/Q8UIManager.h"
#include "engine/component/doubleTap.h"
#include "engine/runtime/Window.h"
#include "engine/runtime/log.h"
#include "game/login/worldRecords.h"
#include "game/script/LuaScript.h"
#include "game/script/Questions.h"

// Questions and orders to the server. Each is either a request to a script, "name(arguments)", or a record. Arguments are not
// escaped: pass a player's text through `playerArgument`.

std::string scriptArguments(const auto&... arguments) {
    std::string joined = (std::string{} + ... + (toText(arguments) + ','));
    if (!joined.empty()) joined.pop_back();
    return joined;
}

// A question asks for data and changes nothing. It waits while the connection is lost, and is sent again if the server has
// perhaps not received it. It is dropped when its asker is destroyed or asks a newer question of the same name. Without an asker,
// it is kept until the player leaves the game.
//
//     ask(*this, "TeHuiClientOpen", gift);
void ask(const Asker& asker, std::string_view name, const auto&... arguments) {
    LuaScript::getme().ask(asker, name, scriptArguments(arguments...));
}
void ask(std::string_view name, const auto&... arguments) { ask(ThisRole::getme(), name, arguments...); }
template <wire::Message T> void ask(const Asker& asker, const T& question) { Questions::getme().ask(asker, {}, question); }
template <wire::Message T> void ask(const T& question) { ask(ThisRole::getme(), question); }

void askFor(std::string_view dialog, std::string_view name, const auto&... arguments) {
    if (const Q8Dialog* opened = Q8UIManager::getme().findDialog(dialog)) ask(*opened, name, arguments...);
}

std::string nameOfOrder(std::string_view name, const auto&...) { return std::string{name}; }
template <wire::Message T> std::string nameOfOrder(const T&) { return T::value.text(); }

std::string wordsOfOrder(std::string_view name, const auto&... arguments) {
    return std::string{name} + '(' + scriptArguments(arguments...) + ')';
}
inline std::string wordsOfOrder(const stQuestClientDataEncoder& request) { return request.str; }
template <wire::Message T> std::string wordsOfOrder(const T& record) {
    const Bytes fields = wire::encode(record);
    return T::value.text() + std::string{fields.begin(), fields.end()};
}

bool sendNow(std::string_view name, const auto&... arguments) {
    return LuaScript::getme().sendLuaPack(name, scriptArguments(arguments...));
}
template <wire::Message T> bool sendNow(const T& record) { return TcpSock::getme().send(record); }

// For an order that players repeat quickly because each one counts, such as buying one more item. Use it also if the tap itself
// closes the panel or hides the button, because nobody can repeat such a tap in haste. If the answer can change the price, count
// the offer down at the tap.
bool orderMore(const auto&... wanted) {
    const bool isOut = sendNow(wanted...);
    if (isOut) Answers::getme().ordered();
    return isOut;
}

// Like `orderMore`, for an attempt that only uses something up, such as a blessing. It can't bring what the player lacks, so even
// while it is unanswered, more may be bought, and the next attempt refused.
bool orderAttempt(const auto&... wanted) {
    const bool isOut = sendNow(wanted...);
    if (isOut) Answers::getme().ordered(false);
    return isOut;
}

bool orderOnce(std::string words, const auto& give) {
    if (!Answers::getme().isImpatient(words)) {
        if (!give()) return false;
        Answers::getme().keepWords(std::move(words));
    }
    dropSecondTap();
    return true;
}

// For an order that code gives by itself, if it may get lost: without a connection it isn't sent.
bool tryOrder(const auto&... wanted) {
    return orderOnce(wordsOfOrder(wanted...), [&] { return orderMore(wanted...); });
}

// For an order that the player gives by a tap. Without a connection it isn't sent: a notice tells the player, and this returns
// false. So change the screen only after it has returned true.
//
// If the player repeats the tap before he can see the result, nothing is sent, and this returns true.
//
// Code that reacts to a timer or to the server must call `orderAtEnd`, `ask` or `tryOrder` instead.
//
//     if (order("YeZhanLeave")) hide();
bool order(const auto&... wanted) {
    if (!Window::getme().isHearingPlayer())
        filelog("error", "an order that no finger gives must say what becomes of it", nameOfOrder(wanted...));
    return tryOrder(wanted...);
}

// For an order at the end of a countdown: without a connection it is sent later. Choose the owner `ThisMap` if a change of map
// makes the order pointless (a transfer), otherwise `ThisRole` (a reward).
//
//     if (orderAtEnd(ThisRole::getme(), "GetCrossReward")) Close();
template <wire::Message T> bool orderAtEnd(const Asker& owner, const T& record) {
    if (Window::getme().isHearingPlayer() && !TcpSock::getme().isOpen()) return order(record);
    return orderOnce(wordsOfOrder(record), [&] {
        Questions::getme().orderAtEnd(owner, record);
        return true;
    });
}
bool orderAtEnd(const Asker& owner, std::string_view name, const auto&... arguments) {
    return orderAtEnd(owner, LuaScript::getme().requestFor(name, scriptArguments(arguments...)));
}

// Asks for a window that appears only with the answer. Without a connection, a tap is refused with a notice, because the window
// would open much later.
inline void askToOpen(const Asker& asker, std::string_view name) {
    if (Window::getme().isHearingPlayer() && !TcpSock::getme().isOpen()) order(name);
    else ask(asker, name);
}
