#pragma once

#include "game/script/LuaScript.h"

// A request that costs the player something, or that the server answers with what the next one needs. Until its answer has come, further
// taps do nothing; without one, they do again after some seconds.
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
        if (!isAsking() && tryRequest(name, arguments...)) wait = owner.after(patience, [] {});
    }
    void answered() { wait.stop(); }
    bool isAsking() const { return wait.running(); }

private:
    const Scope& owner;
    Timer wait;
};
