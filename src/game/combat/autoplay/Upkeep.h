#pragma once

#include "game/creatures/MainPlayer.h"

namespace combat {

// Uses potions and the return scroll as the settings say, and buys missing ones if the settings allow it.
class Upkeep : public One<Upkeep, Lifetime::role> {
public:
    Upkeep();

private:
    struct Gauge {
        bool isKept;
        int now, most;
        int percent;           // a potion is due below this percentage
        int potion;            // the id to buy; the potion whose id is one less is used first
        Milliseconds interval; // the shortest time since the last potion of either kind
        bool isLow() const;
    };
    bool mayAct() const;
    void AutoRunBefore();
    void refill(const Gauge&);
    void buyPotion(int baseId);
    void AutoReturnCity();

    static constexpr Milliseconds never = -24h;
    MainPlayer& player = MainPlayer::getme();
    struct {
        Milliseconds time = never;
        int id = 0; // `Gauge::potion`
    } lastPotion;
    Milliseconds lastScroll = never, lastPurchase = never, lastGoldNotice = never; // `lastPurchase`: of a scroll
    Scope scope;
};

}
