#pragma once

#include "game/items/Reward.h"
#include "server/Visitor.h"

namespace items::server {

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
    i64 goldEarned = 0; // all that the role ever earned, of both kinds
    u32 money = 0;      // the premium currency
    u32 giftCoupons = 0, honour = 0;

private:
    u64 lastId;
};

// Functions for the server code of all features. Each sends what it changes to the client. If it returns false, it has changed nothing.
bool give(Visitor&, stItem); // into the bag, onto a stack of the same item if there is room; money goes into the purse
inline bool give(Visitor& visitor, int baseId, int count = 1) { return give(visitor, {.dwBaseID = baseId, .dwCount = count}); }
bool hasRoom(Visitor&, const Rewards&);                             // in the bag, for all of them; else the player gets a notice
bool giveAll(Visitor&, const Rewards&);                             // all or none, with the same notice
Rewards rewardsIn(const Fields<' '>& words, std::size_t first = 0); // ID [COUNT] ID COUNT…
bool take(Visitor&, int baseId, int count = 1);
void take(Visitor&, stItem&, int count); // from this stack, which is removed when it is empty
bool canPay(Visitor&, i64 gold);
bool pay(Visitor&, i64 gold);        // bound gold first; a negative sum adds gold; a player who has too little gets a notice
bool payMoney(Visitor&, i64 ingots); // handles a negative sum and too little money as `pay` does
void tellBaseValues(Visitor&);
void rewardRecycling(Visitor&, i64 experience);
void tellList(Visitor&, ContainerType);

// The sum of a player's properties: from its level, its equipment, and all that other features add.
Properties strengthOf(Visitor&);
void add(Properties& sum, const stItemEffect*); // null adds nothing

// Signals by which other features take part.
struct Hooks {
    Signal<Visitor&, const stItemBase&, bool& /*taken*/> used; // an item is to be used; the feature that does it sets `taken`
    Signal<Visitor&> wornChanged;                              // the equipment or a bonus has changed
    Signal<Visitor&, AvatarBaseAbilityDecoder&> baseValuesDue; // emitted before sending; level, life and purse are filled in
    Signal<Visitor&, Properties&> strengthDue;                 // emitted by `strengthOf`; each feature adds its bonuses
    Signal<Visitor&, i64> experienceWon;                       // by other means than a kill
};

void giveFirstItems(Belongings&, const SampleRole&);

}
