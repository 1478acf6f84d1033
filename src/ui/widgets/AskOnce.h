#pragma once

#include "engine/component/doubleTap.h"
#include "game/script/LuaScript.h"

// A request that costs the player something, or that the server answers with what the next one needs. Until its answer has come, further
// taps do nothing; without one, they do again after some seconds. An answer may come between the two taps of a double tap, so nothing else
// is asked before that is over.
//
//     AskOnce purchase{*this};
//     get<Q8Button>(10).onTap([this] { purchase.request("ZGTQ_Buy"); });
//     void ZunGuiTeQuan::onCard(const Json& card) { purchase.answered(); … }
class AskOnce {
public:
    explicit AskOnce(const Scope& owner) : owner(owner) {}
    AskOnce(const AskOnce&) = delete;

    void request(std::string_view name, const auto&... arguments) {
        constexpr Milliseconds patience = 5s;
        if (isAsking() || !tryRequest(name, arguments...)) return;
        wait = owner.after(patience, [] {});
        pause = owner.after(doubleTapTime, [] {});
    }
    void answered() { wait.stop(); }
    bool isAsking() const { return wait.running() || pause.running(); }

private:
    const Scope& owner;
    Timer wait, pause;
};
