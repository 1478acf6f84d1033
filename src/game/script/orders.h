#pragma once

#include "engine/component/Q8UIManager.h"
#include "engine/component/doubleTap.h"
#include "engine/runtime/Window.h"
#include "engine/runtime/log.h"
#include "game/login/worldRecords.h"
#include "game/script/LuaScript.h"
#include "game/script/Questions.h"

// What the client wants of the server is a question or an order: a request to its scripts, "name(arguments)", or a record.
// Arguments are not escaped: pass a player's text through `playerArgument`.

std::string scriptArguments(const auto&... arguments) {
    std::string joined = (std::string{} + ... + (toText(arguments) + ','));
    if (!joined.empty()) joined.pop_back();
    return joined;
}

// A question: what a screen or a model needs in order to show something. It harms nothing, and may repeat. While the connection is lost it
// waits, and what the server has perhaps not heard before the loss is asked again. It falls away with its asker, and for the asker's next
// choice. Without an asker it belongs to the role, as a model's do.
//
//     ask(*this, "TeHuiClientOpen", gift);
void ask(const Asker& asker, std::string_view name, const auto&... arguments) {
    LuaScript::getme().ask(asker, name, scriptArguments(arguments...));
}
void ask(std::string_view name, const auto&... arguments) { ask(ThisRole::getme(), name, arguments...); }
template <wire::Message T> void ask(const Asker& asker, const T& question) { Questions::getme().ask(asker, {}, question); }
template <wire::Message T> void ask(const T& question) { ask(ThisRole::getme(), question); }

// The data of another feature's dialog that has just been opened.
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

// An order that means one more each time it arrives, in any number: one more ware from a shelf, one more attempt at the forge. Players tap it many
// times in a row, and a mode that repeats by itself may give it too.
bool orderMore(const auto&... wanted) {
    const bool isOut = sendNow(wanted...);
    if (isOut) Answers::getme().ordered();
    return isOut;
}

// Gives an order unless the player has just given it, and can't know yet what came of it.
bool orderOnce(std::string words, const auto& give) {
    if (!Answers::getme().isImpatient(words)) {
        if (!give()) return false;
        Answers::getme().keepWords(std::move(words));
    }
    dropSecondTap();
    return true;
}

// An order that may fall away where no finger gives it: its giver tries again by himself, or nobody misses it.
bool tryOrder(const auto&... wanted) {
    return orderOnce(wordsOfOrder(wanted...), [&] { return orderMore(wanted...); });
}

// An order: what the player wants done. It goes out now or never. While the connection is lost, a notice tells the player that it was refused,
// and the answer is false: so nothing on the screen may say that it was done before it has gone out.
//
// One wish is one order, however often he taps: the same words don't go out again before he could see what came of them, or has ordered something
// else. That answers true, since what he wants has been ordered.
//
// Who isn't answering a finger, but a timer or the server, gets no notice, and says what is to become of it: `orderAtEnd`, `ask`, `tryOrder`.
//
//     if (order("YeZhanLeave")) hide();
bool order(const auto&... wanted) {
    if (!Window::getme().isHearingPlayer())
        filelog("error", "an order that no finger gives must say what becomes of it", nameOfOrder(wanted...));
    return tryOrder(wanted...);
}

// What a count orders at its end goes out later if it can't now. `ThisMap` owns what means something only there, such as a transfer, and
// `ThisRole` what the next map must not lose, such as a reward. The player may give the same order before the end, and his is refused like
// any other.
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

// The first question of a window that shows only once it is answered. Without a connection, a tap that wants it is refused like an order: else
// the window would open by itself later.
inline void askToOpen(const Asker& asker, std::string_view name) {
    if (Window::getme().isHearingPlayer() && !TcpSock::getme().isOpen()) order(name);
    else ask(asker, name);
}
