/*
 * Keeps what a character owns, items and currencies, and reports each change to his client. All
 * items lie in one list, whatever their container, and an item's location says where it is. The
 * free functions fetch this state from the visitor's role, change it and send the matching
 * message. A gift is tried as a currency first, then on a stack, then in a free slot. Other
 * features join in through Hooks, adding to the base values and the strength before these go out.
 */
#include "features/items/server/Belongings.h"

#include "game/combat/state/records.h"
#include "game/creatures/records.h"

namespace items::server {

namespace {

auto lyingIn(ContainerType container) {
    return [container](const stItem& item) { return item.location.btLocation == container; };
}

void tellCount(Visitor& visitor, const stItem& stack) {
    visitor.send(stCretItemCountChanged{i8(stack.location.btLocation), stack.i64ItemID, u32(stack.dwCount)});
}

// A negative sum spends bound gold. goldEarned then grows by 0, so spending doesn't lower it. The
// caller keeps the balance from going below zero, as pay does with its clamp.
void earnBoundGold(Visitor& visitor, i64 sum) {
    i64& gold = visitor.role.state<Belongings>().boundGold;
    gold += sum;
    visitor.role.state<Belongings>().goldEarned += std::max(sum, i64{0});
    visitor.send(stCretBindGoldChangeCmd{.dwBindGold = u32(gold), .nChanged = i32(sum)});
}

// The stack must have room for the whole count, since a gift is not spread over several stacks.
// With 99 to a stack, one of 60 takes 39 more, but for 40 this stack is passed over.
stItem* stackFor(Belongings& own, const stItem& item) {
    const auto found = std::ranges::find_if(own.all, [&item](const stItem& stack) {
        return lyingIn(TYPE_BAG)(stack) && stack.dwBaseID == item.dwBaseID && stack.btBinding == item.btBinding &&
               item.dwCount <= item.row().maxcount - stack.dwCount;
    });
    return found == own.all.end() ? nullptr : &*found;
}

// False for money and experience, which have item ids too.
bool goesIntoBag(const Reward& reward) {
    return std::ranges::count(std::array{GOLD_ID, BINGGOLD_ID, LIJIN_ID, EXP_ID}, reward.id) == 0;
}

// True means that the item was a currency and is booked, so give needs no slot. Gold goes through
// pay as a negative price.
bool earnMoney(Visitor& visitor, const stItem& item) {
    u32& coupons = visitor.role.state<Belongings>().giftCoupons;
    switch (item.dwBaseID) {
    case GOLD_ID: pay(visitor, -item.dwCount); return true;
    case BINGGOLD_ID: earnBoundGold(visitor, item.dwCount); return true;
    case LIJIN_ID:
        coupons += u32(item.dwCount);
        visitor.send(OriginalBindCoinChangeDecoder{.dwGiftZhuGold = i32(coupons), .nChanged = i32(item.dwCount)});
        return true;
    default: return false;
    }
}

}

// Item ids are unique among all characters.
Belongings::Belongings(const SampleRole& role) : lastId(role.info.dwUserOnlyId.bits * 1'000'000) {
    // This adds items and so needs lastId, which is set by now. A role with the id 7 gets item ids
    // from 7000001 on.
    giveFirstItems(*this, role);
    // The first gold is written straight to the field, not through pay, so it is counted as earned
    // here.
    goldEarned = gold;
}

stItem* Belongings::find(Id64 id, ContainerType container) {
    const auto found = std::ranges::find(all, id, &stItem::i64ItemID);
    return found != all.end() && lyingIn(container)(*found) ? &*found : nullptr;
}

stItem* Belongings::at(ContainerType container, int slot) {
    const auto found =
        std::ranges::find_if(all, [&](const stItem& item) { return lyingIn(container)(item) && item.slot() == slot; });
    return found == all.end() ? nullptr : &*found;
}

int Belongings::count(int baseId) const {
    int sum = 0;
    for (const stItem& item : all)
        if (lyingIn(TYPE_BAG)(item) && item.dwBaseID == baseId) sum += item.dwCount;
    return sum;
}

int Belongings::freeSlot(ContainerType container) const {
    // Meant for the bag and the warehouse, as anything but the bag is measured as the warehouse.
    // With slots 0, 1 and 3 taken, the result is 2.
    std::vector<bool> taken(container == TYPE_BAG ? bagSlots : warehouseSlots);
    for (const stItem& item : all)
        if (lyingIn(container)(item)) taken.at(item.location.btIndex) = true;
    const auto free = std::find(taken.begin(), taken.end(), false);
    return free == taken.end() ? -1 : int(free - taken.begin());
}

// Makes a new entry without merging stacks, checking the slot or telling the client; all that is
// left to the caller. The returned reference stays valid while other items come and go, because a
// std::list doesn't move its elements.
stItem& Belongings::add(stItem item, ContainerType container, int slot) {
    constexpr int experienceJade = 398, jadeCapacity = 2000;
    if (item.dwBaseID == experienceJade && item.maxExp == 0) { // a new one is full: on this server, kills don't fill it
        item.maxExp = jadeCapacity;
        item.curExp = jadeCapacity;
    }
    fillRune(item);
    item.i64ItemID = {++lastId};
    item.location = {u8(container), 0, u8(slot)};
    return all.emplace_back(std::move(item));
}

void fillRune(stItem& item) {
    if (!isRune(item.row()) || !item.Nonpareils.empty()) return;
    // The first number is ten times the grade, plus the line.
    item.Nonpareils = {{10, PROP_INDEX_HP, 30},
                       {11, PROP_INDEX_MINAC, 1},
                       {11, PROP_INDEX_MAXAC, 3},
                       {12, PROP_INDEX_MINMAC, 0},
                       {12, PROP_INDEX_MAXMAC, 2}};
}

bool give(Visitor& visitor, stItem item) {
    if (!item.ItemBase() || item.dwCount < 1) return false;
    if (earnMoney(visitor, item)) return true;
    Belongings& own = visitor.role.state<Belongings>();
    if (stItem* stack = stackFor(own, item)) {
        stack->dwCount += item.dwCount;
        tellCount(visitor, *stack);
        return true;
    }
    const int slot = own.freeSlot(TYPE_BAG);
    if (slot >= 0) visitor.send(BagItemUpdateDecoder{TYPE_BAG, own.add(std::move(item), TYPE_BAG, slot).record()});
    return slot >= 0;
}

bool hasRoom(Visitor& visitor, const Rewards& goods) {
    Belongings& own = visitor.role.state<Belongings>();
    // Each reward is judged alone against the bag as it is now. With 118 slots filled, two goods
    // that need a slot still pass, as 118 + 2 = 120; a third brings the notice.
    const auto needsSlot = [&own](const Reward& each) { return goesIntoBag(each) && !stackFor(own, each.item()); };
    if (std::ranges::count_if(own.all, lyingIn(TYPE_BAG)) + std::ranges::count_if(goods, needsSlot) <= Belongings::bagSlots)
        return true;
    visitor.notice("背包空间不足");
    return false;
}

bool giveAll(Visitor& visitor, const Rewards& goods) {
    // Room is checked before the first gift, because give tells the client at once and nothing
    // here takes a gift back.
    if (!hasRoom(visitor, goods)) return false;
    for (const Reward& each : goods) give(visitor, each.item());
    return true;
}

Rewards rewardsIn(const Fields<' '>& words, std::size_t first) {
    Rewards rewards;
    // Walks in pairs: "617 3 200" becomes three of 617 and one of 200.
    for (std::size_t i = first; i < words.size(); i += 2)
        rewards.push_back({words.number(i), i + 1 < words.size() ? words.number(i + 1) : 1});
    return rewards;
}

void take(Visitor& visitor, stItem& stack, int count) {
    stack.dwCount -= count;
    if (stack.dwCount > 0) return tellCount(visitor, stack);
    // The id is copied because the removal destroys the stack it comes from. Callers must not use
    // their reference after a take that empties the stack.
    const Id64 id = stack.i64ItemID;
    visitor.send(BagItemDeleteDecoder{stack.location.btLocation, id});
    visitor.role.state<Belongings>().all.remove_if([id](const stItem& item) { return item.i64ItemID == id; });
}

bool take(Visitor& visitor, int baseId, int count) {
    Belongings& own = visitor.role.state<Belongings>();
    // Checking the total first makes this all or nothing, and it ensures that the search below
    // finds a stack as long as count is above 0. Taking 4 from stacks of 3 and 5 removes the first
    // and leaves 4 in the second.
    if (own.count(baseId) < count) return false;
    while (count > 0) {
        stItem& stack = *std::ranges::find_if(
            own.all, [&](const stItem& item) { return lyingIn(TYPE_BAG)(item) && item.dwBaseID == baseId; });
        const int taken = int(std::min<i64>(count, stack.dwCount));
        take(visitor, stack, taken);
        count -= taken;
    }
    return true;
}

bool canPay(Visitor& visitor, i64 price) {
    const Belongings& own = visitor.role.state<Belongings>();
    return own.gold + own.boundGold >= price;
}

bool pay(Visitor& visitor, i64 price) {
    if (!canPay(visitor, price)) {
        visitor.notice("金币不足");
        return false;
    }
    Belongings& own = visitor.role.state<Belongings>();
    // With 30 bound gold, a price of 100 takes those 30, then 70 from gold, and nChanged is -70. A
    // price of -50 is clamped to 0 here, so gold rises by 50, which also counts as earned.
    const i64 bound = std::clamp(price, i64{0}, own.boundGold);
    if (bound > 0) earnBoundGold(visitor, -bound);
    if (bound == price) return true;
    own.gold -= price - bound;
    own.goldEarned += std::max(-price, i64{0});
    visitor.send(GoldChangeDecoder{.nGold = i32(own.gold), .nChanged = i32(bound - price)});
    return true;
}

bool payMoney(Visitor& visitor, i64 ingots) {
    u32& money = visitor.role.state<Belongings>().money;
    // Compared as i64, so a sum above the balance is caught before the u32 could wrap around.
    if (money < ingots) {
        visitor.notice("元宝不足");
        return false;
    }
    money = u32(money - ingots);
    tellBaseValues(visitor);
    return true;
}

void tellBaseValues(Visitor& visitor) {
    const Belongings& own = visitor.role.state<Belongings>();
    const auto& looks = std::get<PlayerIntoViewDecoder>(visitor.self.looks);
    AvatarBaseAbilityDecoder values{.dwLevel = visitor.role.info.nlevel,
                                    .nNowHp = i32(looks.nNowHp),
                                    .nNowMp = i32(looks.nNowMp),
                                    .dwGold = i32(own.gold),
                                    .dwBindGold = u32(own.boundGold),
                                    .dwZhuGold = own.money,
                                    .dwGiftsGold = own.giftCoupons,
                                    .dwHonorNum = own.honour};
    visitor.realm.state<Hooks>().baseValuesDue(visitor, values);
    visitor.send(values);
}

void rewardRecycling(Visitor& visitor, i64 experience) {
    visitor.realm.state<Hooks>().experienceWon(visitor, experience);
    visitor.script(formatText(R"(opendialog`RecyleTip`1`{"playerexp": %d, "heroexp": 0})", experience));
}

bool isUseless(Visitor& visitor, int baseId) {
    bool useless = false;
    visitor.realm.state<Hooks>().considered(visitor, baseId, useless);
    return useless;
}

Properties strengthOf(Visitor& visitor) {
    Properties sum{};
    for (const stItem& item : visitor.role.state<Belongings>().all) {
        // Heroes' equipment lies in the same container but must not strengthen the player.
        if (!lyingIn(TYPE_EQUIP)(item) || isHeroEquipPos(item.slot())) continue;
        // An effect id of the item's own replaces the effect that follows from its row and the
        // player's job.
        add(sum, item.dwEffId != 0 ? getItemEffect(item.dwEffId) : effectFor(item.row(), visitor.role.info.Feature.job));
        for (const stNpProperty& extra : item.Nonpareils) sum.at(std::size_t(extra.btNpType)) += extra.dwNpNum;
    }
    visitor.realm.state<Hooks>().strengthDue(visitor, sum);
    return sum;
}

void add(Properties& sum, const stItemEffect* effect) {
    std::ranges::transform(sum, propertiesOf(effect), sum.begin(), std::plus{});
}

void tellList(Visitor& visitor, ContainerType container) {
    BagItemListDecoder list{.btType = BagItemListDecoder::whole, .btPosition = u8(container)};
    for (const stItem& item : visitor.role.state<Belongings>().all)
        if (lyingIn(container)(item)) list.items.push_back(item.record());
    visitor.send(list);
}

}
