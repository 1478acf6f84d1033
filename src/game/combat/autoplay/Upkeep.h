#pragma once

#include "game/creatures/MainPlayer.h"

namespace combat {

// Drinks potions and reads the return scroll as the settings say, in and out of fights. What the bag lacks is bought if the
// settings allow it, but not before the server has sent the whole bag.
class Upkeep : public One<Upkeep, Lifetime::role> {
public:
    Upkeep();

private:
    struct Gauge {
        bool isKept;
        int now, most;
        int percent;           // below this share a potion is due
        int potion;            // the id to buy; the potion whose id is one less is drunk first
        Milliseconds interval; // since the last potion of either kind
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
    Milliseconds lastScroll = never, lastGoldNotice = never;
    Scope scope;
};

}
