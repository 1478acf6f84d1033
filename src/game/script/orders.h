#pragma once

#include "engine/component/Q8UIManager.h"
#include "engine/component/doubleTap.h"
#include "engine/runtime/Window.h"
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
void ask(const Scope& asker, std::string_view name, const auto&... arguments) {
    LuaScript::getme().ask(asker, name, scriptArguments(arguments...));
}
void ask(std::string_view name, const auto&... arguments) { ask(ThisRole::getme(), name, arguments...); }
template <wire::Message T> void ask(const Scope& asker, const T& question) { Questions::getme().ask(asker, {}, question); }
template <wire::Message T> void ask(const T& question) { ask(ThisRole::getme(), question); }

// The data of another feature's dialog that has just been opened.
//
//     if (openDialog("vipDialog")) askFor("vipDialog", "VIP_OpenPlane");
void askFor(std::string_view dialog, std::string_view name, const auto&... arguments) {
    if (const Q8Dialog* opened = Q8UIManager::getme().findDialog(dialog)) ask(*opened, name, arguments...);
}

// An order that a double tap gives twice: what players tap many times in a row, such as one more ware from a shelf, or one more attempt at the
// forge. Such a record goes to `TcpSock::send` itself.
bool orderMore(std::string_view name, const auto&... arguments) {
    return LuaScript::getme().sendLuaPack(name, scriptArguments(arguments...));
}

// An order: what the player wants done. It goes out now or never. While the connection is lost, a notice tells the player that it was refused,
// and the answer is false: so nothing on the screen may say that it was done before it has gone out. A double tap orders once.
//
//     if (order("YeZhanLeave")) hide();
bool order(std::string_view name, const auto&... arguments) {
    const bool isOut = orderMore(name, arguments...);
    if (isOut) dropSecondTap();
    return isOut;
}
template <wire::Message T> bool order(const T& record) {
    const bool isOut = TcpSock::getme().send(record);
    if (isOut) dropSecondTap();
    return isOut;
}

// What a count orders at its end goes out later if it can't now. `ThisMap` owns what means something only there, such as a transfer, and
// `ThisRole` what the next map must not lose, such as a reward. The player may give the same order before the end, and his is refused like
// any other.
//
//     if (orderAtEnd(ThisRole::getme(), "GetCrossReward")) Close();
bool orderAtEnd(const Scope& owner, std::string_view name, const auto&... arguments) {
    if (Window::getme().isHearingPlayer()) return order(name, arguments...);
    LuaScript::getme().orderAtEnd(owner, name, scriptArguments(arguments...));
    return true;
}
