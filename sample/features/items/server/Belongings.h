#pragma once

#include "game/items/Reward.h"
#include "server/Visitor.h"

namespace items::server {

// What a role owns.
struct Belongings {
    static constexpr int bagSlots = 120, warehouseSlots = 80;

    explicit Belongings(const SampleRole&);

    stItem* find(Id64, ContainerType);
    stItem* at(ContainerType, int slot);
    int count(int baseId) const;       // in the bag
    int freeSlot(ContainerType) const; // -1: none
    stItem& add(stItem, ContainerType, int slot);

    std::list<stItem> all;
    i64 gold = 0, boundGold = 0;
    i64 goldEarned = 0; // of both, with what is spent already
    u32 money = 0;      // the premium currency
    u32 giftCoupons = 0, honour = 0;

private:
    u64 lastId;
};

// For all shares. Each tells the client; one that returns false has changed nothing.
bool give(Visitor&, stItem); // into the bag, onto a like stack if there is room; money goes into the purse
inline bool give(Visitor& visitor, int baseId, int count = 1) { return give(visitor, {.dwBaseID = baseId, .dwCount = count}); }
bool hasRoom(Visitor&, const Rewards&);                             // in the bag, for all of them; else the player gets a notice
bool giveAll(Visitor&, const Rewards&);                             // or none, likewise
Rewards rewardsIn(const Fields<' '>& words, std::size_t first = 0); // ID [COUNT] ID COUNT…
bool take(Visitor&, int baseId, int count = 1);
void take(Visitor&, stItem&, int count); // from this stack, which ends at 0
bool canPay(Visitor&, i64 gold);
bool pay(Visitor&, i64 gold);        // bound gold first; a negative sum is earned; a player who has too little gets a notice
bool payMoney(Visitor&, i64 ingots); // likewise
void tellBaseValues(Visitor&);
void rewardRecycling(Visitor&, i64 experience);
void tellList(Visitor&, ContainerType);

// All that a player is strong by, in properties: its level, what it wears, and what it has made of itself.
Properties strengthOf(Visitor&);
void add(Properties& sum, const stItemEffect*); // a null one has nothing

// What other shares may add.
struct Hooks {
    Signal<Visitor&, const stItemBase&, bool& /*taken*/> used; // one is to be used; whoever has a use for it takes it
    Signal<Visitor&> wornChanged;                              // its equipment
    Signal<Visitor&, AvatarBaseAbilityDecoder&> baseValuesDue; // about to be sent, with level, life and purse filled in
    Signal<Visitor&, Properties&> strengthDue; // is being summed up; each share adds the rows that its screens show
    Signal<Visitor&, i64> experienceWon;       // by recycling
};

void giveFirstItems(Belongings&, const SampleRole&);

}
