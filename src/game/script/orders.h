#pragma once

#include "engine/component/Q8UIManager.h"
#include "engine/component/doubleTap.h"
#include "engine/runtime/Window.h"
#include "engine/runtime/log.h"
#include "game/login/worldRecords.h"
#include "game/script/LuaScript.h"
#include "game/script/Questions.h"

// Whatever the client wants from the server is a question or an order: a request to its scripts, "name(arguments)", or a record.
// Arguments are not escaped: pass a player's text through `playerArgument`.

std::string scriptArguments(const auto&... arguments) {
    std::string joined = (std::string{} + ... + (toText(arguments) + ','));
    if (!joined.empty()) joined.pop_back();
    return joined;
}

// A question: a screen or a model needs data in order to show them. It changes nothing, so it may be sent twice. While the connection is lost it
// waits, and one that the server has perhaps not received is sent again. It is dropped when its asker is destroyed or asks for another
// choice. Without an asker it belongs to the role, as the questions of models do.
//
//     ask(*this, "TeHuiClientOpen", gift);
void ask(const Asker& asker, std::string_view name, const auto&... arguments) {
    LuaScript::getme().ask(asker, name, scriptArguments(arguments...));
}
void ask(std::string_view name, const auto&... arguments) { ask(ThisRole::getme(), name, arguments...); }
template <wire::Message T> void ask(const Asker& asker, const T& question) { Questions::getme().ask(asker, {}, question); }
template <wire::Message T> void ask(const T& question) { ask(ThisRole::getme(), question); }

// Asks for the data of another feature's dialog that has just been opened.
//
//     if (openDialog("vipDialog")) askFor("vipDialog", "VIP_OpenPlane");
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

// An order that may be repeated immediately, since each brings something more: one more ware, or one more attempt at the forge. Players tap it many
// times in a row, and code that repeats it automatically may give it too.
bool orderMore(const auto&... wanted) {
    const bool isOut = sendNow(wanted...);
    if (isOut) Answers::getme().ordered();
    return isOut;
}

// Gives an order unless the player has just given the same one, and can't know its result yet.
bool orderOnce(std::string words, const auto& give) {
    if (!Answers::getme().isImpatient(words)) {
        if (!give()) return false;
        Answers::getme().keepWords(std::move(words));
    }
    dropSecondTap();
    return true;
}

// An order that is given by code, not by a tap, and may be lost: the code tries again, or the order isn't important.
bool tryOrder(const auto&... wanted) {
    return orderOnce(wordsOfOrder(wanted...), [&] { return orderMore(wanted...); });
}

// An order: what the player wants done. It is sent now or never. While the connection is lost, a notice tells the player that it was refused,
// and this returns false. So change nothing on the screen before the order was sent.
//
// If he taps several times, the same order isn't sent again before he could see its result, or has ordered something else. Such a call returns true,
// since what he wants has been ordered.
//
// Code that reacts to a timer or to the server, and not to a tap, must call `orderAtEnd`, `ask` or `tryOrder` instead. They show no notice.
//
//     if (order("YeZhanLeave")) hide();
bool order(const auto&... wanted) {
    if (!Window::getme().isHearingPlayer())
        filelog("error", "an order that no finger gives must say what becomes of it", nameOfOrder(wanted...));
    return tryOrder(wanted...);
}

// For an order at the end of a countdown: without a connection it is sent later. Its owner is `ThisMap` if it only makes sense on this map, as a
// transfer does, and `ThisRole` if the next map must not lose it, as with a reward. If the player gives the same order earlier, it is
// refused like any other.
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

// The first question of a window that only shows once it is answered. Without a connection, a tap is refused like an order, or the window would
// open later, unexpectedly.
inline void askToOpen(const Asker& asker, std::string_view name) {
    if (Window::getme().isHearingPlayer() && !TcpSock::getme().isOpen()) order(name);
    else ask(asker, name);
}
