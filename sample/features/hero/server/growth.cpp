// The hero's rebirth and its soul imprint.

#include "features/combat/server/Arena.h"
#include "features/combat/server/Fighter.h"
#include "features/hero/server/Companions.h"
#include "features/items/server/Belongings.h"

namespace hero::server {

namespace {

// The effect shown for a rebirth is the first one plus the number of rebirths, so it ends at
// 240015.
constexpr int lastHeroRebirth = 15, firstHeroRebirthEffect = 240000;
constexpr int pointsOfExchange = 20, priceOfExchange = 20'000;
constexpr int experiencePill = 1301, cultivationPill = 1302, experienceOfPill = 2'000;
constexpr int lastImprint = 20, percentOfImprint = 5;

// What a player has gathered for his heroes' growth. It belongs to the role and is shared by his
// heroes, whatever their job.
struct Growth {
    explicit Growth(const SampleRole& role) : imprint(role.given == 1 ? 4 : 0) {}

    // The start is 20 short of a rebirth, which a single exchange or cultivation pill makes up.
    int cultivation = 80, exchangesLeft = 3;
    // From imprint 4, the 1200 soul power pays for two more levels, 500 and 600, and leaves 100.
    int imprint, soulPower = 1'200;
};

Growth& growthOf(Visitor& visitor) { return visitor.role.state<Growth>(); }

constexpr int cultivationOfRebirth = 100, heroLevelForRebirth = 40;

// For all rebirths that are left.
bool hasEnoughCultivation(Visitor& visitor) {
    // After 13 of the 15 rebirths this asks for 200. After the last one it asks for 0, so it holds
    // for any amount that is not negative.
    return growthOf(visitor).cultivation >= cultivationOfRebirth * (lastHeroRebirth - companionsOf(visitor).rebirths);
}

// "beforelvl" is the level that a rebirth needs; "afterlvl" is the hero's level after it. After the last one the bar stays full.
void tellHeroRebirth(Visitor& visitor) {
    const Companions& own = companionsOf(visitor);
    // A rebirth does not lower the level. A hero at 35 is shown 40 as the level afterwards, since
    // he must reach it first; one at 52 is shown 52.
    visitor.script(formatText(
        R"(opendialog`HeroDialog`5`{"xw": %d, "maxxw": %d, "xwlvl": %d, "beforelvl": %d, "afterlvl": %d, "effid": %d})",
        own.rebirths < lastHeroRebirth ? growthOf(visitor).cultivation : cultivationOfRebirth, cultivationOfRebirth, own.rebirths,
        heroLevelForRebirth, std::max(own.level, heroLevelForRebirth), firstHeroRebirthEffect + own.rebirths));
}

void tellHeroExchange(Visitor& visitor) {
    visitor.script(
        formatText(R"(opendialog`HeroDialog`6`{"xw": %d, "count": %d, "exp": %d, "gold": %d, "pill": %d, "superpill": %d})",
                   pointsOfExchange, growthOf(visitor).exchangesLeft, combat::server::experienceOfExchange, priceOfExchange,
                   cultivationPill, experiencePill));
}

// Trades experience and gold for cultivation. The conditions that cost nothing to test come first
// and the payment last, so a refused exchange takes neither gold nor experience.
void exchangeForHero(Visitor& visitor) {
    Growth& growth = growthOf(visitor);
    if (hasEnoughCultivation(visitor)) return visitor.notice("英雄修为已足够，无需兑换");
    if (growth.exchangesLeft == 0) return visitor.notice("今日的兑换次数已用完");
    // A reference, as the price is later taken from the stored experience itself.
    i64& experience = companionsOf(visitor).experience;
    if (experience < combat::server::experienceOfExchange) return visitor.notice("英雄经验不足");
    if (!items::server::pay(visitor, priceOfExchange)) return;
    experience -= combat::server::experienceOfExchange;
    // This is the request that `install` answers with the hero's experience, which has just
    // dropped.
    visitor.answer("HeroBaseInfo");
    --growth.exchangesLeft;
    growth.cultivation += pointsOfExchange;
    visitor.script("opendialog`HeroDialog`7+" + toText(growth.cultivation));
    tellHeroExchange(visitor);
}

// Spends 100 cultivation on one rebirth and keeps the rest, so 130 leaves 30. The messages follow
// the change because they read the new number of rebirths.
void rebearHero(Visitor& visitor) {
    Companions& own = companionsOf(visitor);
    int& cultivation = growthOf(visitor).cultivation;
    if (own.rebirths >= lastHeroRebirth) return visitor.notice("英雄转生已圆满");
    if (own.level < heroLevelForRebirth) return visitor.notice("英雄等级不足，无法转生");
    if (cultivation < cultivationOfRebirth) return visitor.notice("英雄修为不足，无法转生");
    cultivation -= cultivationOfRebirth;
    ++own.rebirths;
    tellSummary(visitor);
    tellAbility(visitor, own.job);
    tellHeroRebirth(visitor);
}

// Claims only its own two pills, and only when a hero is out. Otherwise `taken` stays as it was,
// for another listener to decide.
void takePill(Visitor& visitor, const stItemBase& row, bool& taken) {
    if (companionsOf(visitor).job == 0 || (row.id != experiencePill && row.id != cultivationPill)) return;
    taken = true;
    if (row.id == experiencePill) winExperience(visitor, experienceOfPill);
    else growthOf(visitor).cultivation += pointsOfExchange;
}

// The next level costs 100 times its number: 500 at level 4, 2000 at level 19. The 0 at the last
// level means that there is nothing to buy, so a caller must check the limit before it charges.
int imprintCost(const Growth& growth) { return growth.imprint < lastImprint ? 100 * (growth.imprint + 1) : 0; }

// At level 4 the panel shows 20 percent now and 25 next; at level 20 the next value is 0.
void tellImprint(Visitor& visitor) {
    const Growth& growth = growthOf(visitor);
    const int percent = growth.imprint * percentOfImprint;
    visitor.script(
        formatText(R"(opendialog`HeroDialog`20`{"soulpower": %d, "consume": %d, "lvl": %d, "percent": %d, "nextpercent": %d})",
                   growth.soulPower, imprintCost(growth), growth.imprint, percent,
                   growth.imprint < lastImprint ? percent + percentOfImprint : 0));
}

void raiseImprint(Visitor& visitor) {
    Growth& growth = growthOf(visitor);
    if (growth.imprint >= lastImprint) return visitor.notice("灵魂烙印已圆满");
    if (growth.soulPower < imprintCost(growth)) return;
    // Must come before the level rises, because the cost is worked out from the level.
    growth.soulPower -= imprintCost(growth);
    ++growth.imprint;
    tellImprint(visitor);
    // The imprint changes what the equipment gives, so the listeners send the heroes' abilities
    // again.
    visitor.realm.state<items::server::Hooks>().wornChanged(visitor);
}

}

// Adds a percentage of the attack and defence of the hero's equipment. The hero's panel shows the same percentage.
void addImprint(Visitor& visitor, int job, items::Properties& sum) {
    using namespace items;
    // Summed apart from `sum`, so that the percentage is taken from the equipment alone and not
    // from what other sources have already added.
    Properties worn{};
    for (int slot = 0; slot < MAX_BASE_EQUIP_COUNT; ++slot)
        if (const stItem* item = visitor.role.state<items::server::Belongings>().at(TYPE_EQUIP, firstPositionOf(job) + slot))
            items::server::add(worn, effectFor(item->row(), job));
    // Both ends of each range grow. At level 4 the share is 20 percent, so a worn value of 50 adds
    // 10.
    for (const PropRange range : {attackRange(job), rangeOf(PROP_INDEX_MINAC), rangeOf(PROP_INDEX_MINMAC)})
        for (const int property : {range.floor, range.ceil})
            sum[std::size_t(property)] += worn[std::size_t(property)] * growthOf(visitor).imprint * percentOfImprint / 100;
}

void installGrowth(Realm& realm) {
    constexpr int soulPowerOfAKill = 10;
    realm.listen(realm.state<combat::server::Arena>().slain,
                 [](Visitor& winner, int, MapPlace) { growthOf(winner).soulPower += soulPowerOfAKill; });
    const std::pair<const char*, void (*)(Visitor&)> requests[] = {
        {"zhuanShengPanel(1)", tellHeroRebirth}, {"getXiuWeiPanel(1)", tellHeroExchange}, {"exchangeXiuWei(1)", exchangeForHero},
        {"zhuanSheng(1)", rebearHero},           {"SoulPowerPanel", tellImprint},         {"upgradeSoulPower", raiseImprint}};
    // The function pointer is copied into the listener, since the table is gone when this function
    // returns.
    for (const auto& [head, answer] : requests)
        realm.answers.onRequest(head, [call = answer](Visitor& visitor, const Fields<','>&) { call(visitor); });
    auto& hooks = realm.state<items::server::Hooks>();
    realm.listen(hooks.used, takePill);
    // Sets `useless` only for the cultivation pill and leaves the verdict on other items alone.
    realm.listen(hooks.considered, [](Visitor& visitor, int baseId, bool& useless) {
        if (baseId == cultivationPill) useless = hasEnoughCultivation(visitor);
    });
}

}
