/*
 * Serves the requests to list, donate, exchange and recycle stored items and to donate to the
 * guild's funds. The stores belong to the realm and are found by guild id, while the points belong
 * to a single role. An item or a payment given to the guild raises the points, and taking an item
 * out lowers them by its donatevalue. The handlers check first and answer with a refusal, and then
 * move the item before they settle the points. After construction, points change through
 * changePoints, which also informs the client.
 */
#include "features/guild/server/Guilds.h"
#include "features/items/server/Belongings.h"
#include "game/combat/state/records.h"
#include "game/guild/GuildStore.h"

// The guilds' storehouses, donations to their funds, and the points that a member earns by both.
namespace guild::server {

namespace {

using items::stItem;

struct GuildPoints {
    explicit GuildPoints(const SampleRole& role) : points(role.given ? 300 : 0) {}
    int points;
};

struct Storehouses {
    static constexpr std::size_t places = 120;

    explicit Storehouses(Realm& realm) {
        constexpr int firstPiece = 4301, kinds = 8, pieces = 18;
        // Steps of 3 reach all 8 kinds, as 3 and 8 have no common divisor: the offsets run 0, 3,
        // 6, 1, 4, 7, 2, 5 and then repeat.
        for (int i = 0; i < pieces; ++i)
            add(realm.state<Guilds>().ofTravellers(), {.dwBaseID = firstPiece + i * 3 % kinds, .dwCount = 1});
    }
    void add(const SampleGuild& guild, stItem item) {
        // The stored copy gets a fresh id, unique across all guilds, in place of the one it had in
        // the bag.
        item.i64ItemID = {++lastId};
        byGuild[guild.id].push_back(std::move(item));
    }

    std::map<u32, std::vector<stItem>> byGuild;
    u64 lastId = 0;
};

std::vector<stItem>& storeOf(Visitor& visitor, const SampleGuild& guild) {
    // The first access for a guild creates its empty store.
    return visitor.realm.state<Storehouses>().byGuild[guild.id];
}

void changePoints(Visitor& visitor, int by) {
    int& points = visitor.role.state<GuildPoints>().points;
    points += by;
    // The client gets the new total and the difference. A change of 0 just sends the total again.
    visitor.send(AvatarguildJiFenDecoder{u32(points), by});
}

void listStore(Visitor& visitor, SampleGuild& guild, const stViewGuildPackage&) {
    using enum stViewGuildPackageRet::Segment;
    const std::vector<stItem>& stored = storeOf(visitor, guild);
    // An empty store still makes one segment, so the client gets an answer.
    const u32 segments = std::max(pagesFor(stored.size()), 1u);
    for (u32 page = 1; page <= segments; ++page) {
        // Three pages are marked first, middle and last, and a single page is marked only.
        stViewGuildPackageRet segment{.dwStoretype = page == 1 ? first : middle};
        if (page == segments) segment.dwStoretype = page == 1 ? only : last;
        for (const stItem& item : pageOf(stored, page)) segment.items.push_back(item.record());
        visitor.send(segment);
    }
}

void storeDonation(Visitor& visitor, SampleGuild& guild, const stBeginDonateEquip& asked) {
    enum Result : u8 { donated = 0, notInBag = 2, unfit = 3, bound = 4, full = 5 };
    const auto tell = [&visitor](Result result) { visitor.send(stBeginDonateEquipRet{.btError = result}); };
    stItem* item = visitor.role.state<items::server::Belongings>().find(asked.i64ItemId, items::TYPE_BAG);
    if (!item) return tell(notInBag);
    if (!canBeDonated(*item)) return tell(unfit);
    if (item->btBinding != 0) return tell(bound);
    // Equality is enough, because a store grows by one item at a time after this check.
    if (storeOf(visitor, guild).size() == Storehouses::places) return tell(full);

    // The item still lies in the donor's bag here. It must be copied, logged and valued before
    // take removes it.
    visitor.realm.state<Storehouses>().add(guild, *item);
    guild.log(SampleGuild::ofDonations, formatText("%s 向仓库捐献了+%d", nameOf(visitor), item->dwBaseID));
    changePoints(visitor, item->row().donatevalue);
    items::server::take(visitor, *item, item->dwCount);
    tell(donated);
}

void exchangeForPoints(Visitor& visitor, SampleGuild& guild, const stWantGetGuildPackageItem& asked) {
    const auto refuse = [&visitor](std::string_view reason) {
        visitor.notice(reason);
        visitor.send(stSucessGetGuildPackageItem{.btError = 1});
    };
    std::vector<stItem>& stored = storeOf(visitor, guild);
    const auto item = std::ranges::find(stored, asked.i64ItemId, &stItem::i64ItemID);
    if (item == stored.end()) return refuse("这件装备已经被人取走了");
    // Read before the erase below, which invalidates the iterator. Points are charged after the
    // item has found room in the bag.
    const int price = item->row().donatevalue;
    if (price > visitor.role.state<GuildPoints>().points) return refuse("积分不足");
    if (!items::server::give(visitor, *item)) return refuse("背包已满");
    stored.erase(item);
    changePoints(visitor, -price);
    visitor.send(stSucessGetGuildPackageItem{});
}

void recycleStored(Visitor& visitor, SampleGuild& guild, const stGuidMasterRecoverItem& asked) {
    constexpr u32 fundsPerValue = 1000;
    std::vector<stItem>& stored = storeOf(visitor, guild);
    const auto item = std::ranges::find(stored, asked.i64ItemId, &stItem::i64ItemID);
    const bool isAllowed = item != stored.end() && runsTheGuild(positionOf(visitor));
    if (isAllowed) {
        // The recycled value must be taken before the erase. A value of 5 adds 5000 to the funds.
        guild.funds += fundsPerValue * u32(RecycleChoice{{&*item, 1}, asked.itemlv}.value);
        stored.erase(item);
    }
    visitor.send(stGuidMasterRecoverItemRet{.btError = !isAllowed});
    // In a series of requests the summary follows the last one, even if that one was refused.
    if (asked.islast) tellSummary(visitor);
}

// The request HangHuiJuanXIan(CURRENCY,AMOUNT). The texts "guildMsg" must contain the same rates.
void donateToFunds(Visitor& visitor, const Fields<','>& arguments) {
    constexpr int goldCurrency = 2, goldPerPoint = 1000, fundsPerPoint = 100;
    const bool isGold = arguments.number(0) == goldCurrency;
    const i64 amount = arguments.number64(1);
    SampleGuild* guild = guildOf(visitor);
    if (!guild) return;
    // Negative amounts must stop here, since a negative payment would credit the visitor.
    if (amount <= 0) return visitor.notice("请输入捐献的数量");
    if (isGold && !items::server::pay(visitor, amount)) return;
    if (!isGold && !items::server::payMoney(visitor, amount)) return;

    // 2500 gold earns 2 points and 200 funds, while 3 of the premium currency earn 3 points and
    // 300 funds.
    const auto points = int(isGold ? amount / goldPerPoint : amount);
    guild->funds += u32(points * fundsPerPoint);
    // The member's dedication grows with the points, but an exchange in the storehouse lowers the
    // points alone.
    guild->member(nameOf(visitor))->dwGuildDedication += u32(points);
    guild->log(SampleGuild::ofDonations, formatText("%s 捐献了%d%s", nameOf(visitor), amount, isGold ? "金币" : "元宝"));
    changePoints(visitor, points);
    tellSummary(visitor);
}

}

void installStorehouse(Realm& realm) {
    realm.listen(realm.state<items::server::Hooks>().baseValuesDue, [](Visitor& visitor, AvatarBaseAbilityDecoder& values) {
        values.dwJiFenGold = u32(visitor.role.state<GuildPoints>().points);
    });
    realm.listen(realm.emptied, [](Visitor& visitor) { changePoints(visitor, 0); });
    fromMember(realm, listStore);
    fromMember(realm, storeDonation);
    fromMember(realm, exchangeForPoints);
    fromMember(realm, recycleStored);
    realm.answers.onRequest("HangHuiJuanXIan", donateToFunds);
}

}
