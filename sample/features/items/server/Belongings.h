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
    i64 goldEarned = 0; // all gold that he has ever got, bound or not
    u32 money = 0;      // the premium currency
    u32 giftCoupons = 0, honour = 0;

private:
    u64 lastId;
};

void fillRune(stItem&); // a rune's tip shows only the single item's own properties: a rune without any gets some

// Each function tells the client what it changes. If it returns false, it has changed nothing.
bool give(Visitor&, stItem); // into the bag; false if that is full. Money is added to `gold`, `boundGold` or `giftCoupons`
inline bool give(Visitor& visitor, int baseId, int count = 1) { return give(visitor, {.dwBaseID = baseId, .dwCount = count}); }
bool hasRoom(Visitor&, const Rewards&);                             // in the bag, for all of them; else the player gets a notice
bool giveAll(Visitor&, const Rewards&);                             // all, or none and a notice
Rewards rewardsIn(const Fields<' '>& words, std::size_t first = 0); // ID COUNT ID COUNT…; the last COUNT may be left out
bool take(Visitor&, int baseId, int count = 1);
void take(Visitor&, stItem&, int count); // from this stack, which is removed when it is empty
bool canPay(Visitor&, i64 gold);
bool pay(Visitor&, i64 gold);        // bound gold first; a negative sum adds gold; a player who has too little gets a notice
bool payMoney(Visitor&, i64 ingots); // the same with the premium currency
void tellBaseValues(Visitor&);
void rewardRecycling(Visitor&, i64 experience);
bool isUseless(Visitor&, int baseId); // see `Hooks::considered`
void tellList(Visitor&, ContainerType);

// The sum of a player's properties: from his level, his equipment, and all that other features add.
Properties strengthOf(Visitor&);
void add(Properties& sum, const stItemEffect*); // null adds nothing

// Signals between this feature and the others.
struct Hooks {
    Signal<Visitor&, const stItemBase&, bool& /*taken*/> used; // a player uses an item; the feature that handles it sets `taken`
    // A player is about to use an item, or to buy it on a feature's page. That feature sets `useless` if he can't need it any more.
    Signal<Visitor&, int /*baseId*/, bool& /*useless*/> considered;
    Signal<Visitor&> wornChanged;                              // the equipment or a bonus has changed
    Signal<Visitor&, AvatarBaseAbilityDecoder&> baseValuesDue; // emitted by `tellBaseValues`; features add their values
    Signal<Visitor&, Properties&> strengthDue;                 // emitted by `strengthOf`; each feature adds its bonuses
    Signal<Visitor&, const Rewards&> leftOver;                 // rewards for which the bag has no room
    Signal<Visitor&, i64> experienceWon;                       // emit it to give the player experience
};

void giveFirstItems(Belongings&, const SampleRole&);

}
