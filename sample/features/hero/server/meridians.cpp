/*
 * Raises the level of the meridians for spirit and gold, and turns that level into properties and
 * skills for the heroes. Spirit comes from exchanges, pills and a store that can be emptied once
 * filled; each of these ends in `gainSpirit`, which shows the new values. A new level is announced
 * through the hook for changed equipment, and `addMeridians` then supplies its properties. Skills
 * are taught as part of `tellMeridians`, not at the moment the level rises.
 */
#include "features/combat/server/Fighter.h"
#include "features/hero/server/Companions.h"
#include "features/items/server/Belongings.h"

namespace hero::server {

namespace {

constexpr int lastMeridianLevel = 30, firstMeridianEffect = 260000, goldOfAnActivation = 500, spiritStoreSize = 2'000;
constexpr int spiritOfExchange = 500, goldOfSpiritExchange = 10'000;
constexpr int spiritPill = 20054, superSpiritPill = 20055;

constexpr int levelsOfASkill = 10; // after this many levels of the meridians each hero learns another skill
// One row for each job, in learning order. Level 0 gives the first skill and level 30 the fourth,
// so the rows are just long enough; a last level of 40 would need a fifth entry in each.
constexpr std::array<int, 4> skillsByJob[] = {
    {21001, 21002, 21003, 21004}, {22002, 22004, 22005, 22008}, {23002, 23001, 23004, 23005}};

struct Meridians {
    // A role that starts at level 16 has two skills for each job, since 16 / 10 + 1 is 2.
    explicit Meridians(const SampleRole& role) : level(role.given == 1 ? 16 : 0) {}

    int level;
    int spirit = 1'500, stored = 1'200, exchangesLeft = 3;
    // Ids of the skills that are off; a skill that is not in the set is on.
    std::set<int> switchedOff;

    // The price of leaving `level`: 260 at 16, 390 at 29, and 0 at 30, where nothing is left to
    // buy.
    static int costAt(int level) { return level < lastMeridianLevel ? 100 + 10 * level : 0; }
    int cost() const { return costAt(level); }
    bool hasEnoughSpirit() const { // for all levels that are left
        int needed = 0;
        // From level 28 this adds 380 and 390, so 770 spirit is enough. At the last level the sum
        // is 0.
        for (int next = level; next < lastMeridianLevel; ++next) needed += costAt(next);
        return spirit >= needed;
    }
};

Meridians& meridiansOf(Visitor& visitor) { return visitor.role.state<Meridians>(); }

// Adds the skills that the level allows and the player does not hold yet, for the heroes of each
// job. Calling it again is harmless, as held skills are left out.
void teachHeroSkills(Visitor& visitor) {
    std::vector<stSkillLvl>& held = visitor.role.state<combat::server::Fighter>().skills;
    const std::size_t before = held.size();
    for (const auto& skills : skillsByJob)
        for (const int skill : std::span{skills}.first(std::size_t(meridiansOf(visitor).level / levelsOfASkill + 1)))
            if (std::ranges::count(held, skill, &stSkillLvl::skillid) == 0) held.push_back({.skillid = skill, .level = 1});
    // The list only grows here, so an equal size means that there is nothing new to send.
    if (held.size() != before) visitor.send(AvatarAllSkillsDecoder{held});
}

// The part that messages 8 and 11 to `HeroDialog` have in common.
std::string meridianValues(const Meridians& own) {
    const int effect = firstMeridianEffect + own.level;
    return formatText(R"("realGas": %d, "gas": %d, "gold": %d, "effid": %d, "nextid": %d)", own.spirit, own.cost(),
                      own.level < lastMeridianLevel ? goldOfAnActivation : 0, effect,
                      own.level < lastMeridianLevel ? effect + 1 : 0);
}

void tellMeridians(Visitor& visitor) {
    // Comes first, so that skills just learnt already appear among the switches below.
    teachHeroSkills(visitor);
    const Meridians& own = meridiansOf(visitor);
    std::string switches;
    for (const stSkillLvl& skill : visitor.role.state<combat::server::Fighter>().skills)
        switches += formatText(R"(%s"%d": %d)", switches.empty() ? "" : ", ", skill.skillid,
                               int{own.switchedOff.contains(skill.skillid)});
    visitor.script(
        formatText(R"(opendialog`HeroDialog`8`{"skilltab": {%s}, "jingMaiLvl": %d, "fakeGas": %d, "maxfakegas": %d, %s})",
                   switches, own.level, own.stored, spiritStoreSize, meridianValues(own)));
}

void activateMeridian(Visitor& visitor) {
    Meridians& own = meridiansOf(visitor);
    if (own.level >= lastMeridianLevel) return visitor.notice("经脉已圆满");
    // Spirit is tested before `pay` runs, so no gold is taken from a player who lacks the spirit.
    if (own.spirit < own.cost() || !items::server::pay(visitor, goldOfAnActivation)) return;
    // Must come before the level rises, because `cost` reads the level. From 16 with 1500 spirit,
    // 260 go and 1240 stay.
    own.spirit -= own.cost();
    ++own.level;
    visitor.realm.state<items::server::Hooks>().wornChanged(visitor);
    visitor.script(formatText(R"(opendialog`HeroDialog`11`{"level": %d, %s})", own.level, meridianValues(own)));
    // At 10, 20 and 30 another skill is due, and `tellMeridians` teaches it and refreshes the
    // switches.
    if (own.level % levelsOfASkill == 0) tellMeridians(visitor);
}

void tellSpiritOffers(Visitor& visitor) {
    visitor.script(formatText(R"(opendialog`HeroDialog`9`{"gas": %d, "gold": %d, "exp": %d, "count": %d,)"
                              R"( "oneid": %d, "twoid": %d, "onermb": 20, "twormb": 90})",
                              spiritOfExchange, goldOfSpiritExchange, combat::server::experienceOfExchange,
                              meridiansOf(visitor).exchangesLeft, spiritPill, superSpiritPill));
}

void gainSpirit(Visitor& visitor, int spirit) {
    meridiansOf(visitor).spirit += spirit;
    tellMeridians(visitor);
}

void exchangeForSpirit(Visitor& visitor) {
    int& left = meridiansOf(visitor).exchangesLeft;
    if (meridiansOf(visitor).hasEnoughSpirit()) return visitor.notice("真气已足够，无需兑换");
    if (left == 0) return visitor.notice("今日的兑换次数已用完");
    // The last condition, so a player who has enough spirit or no exchanges left is not charged.
    if (!combat::server::payForExchange(visitor, goldOfSpiritExchange)) return;
    --left;
    gainSpirit(visitor, spiritOfExchange);
    tellSpiritOffers(visitor);
}

// Takes the whole store and leaves 0. With an empty store the spirit stays the same and the panel
// is only sent again.
void emptySpiritStore(Visitor& visitor) { gainSpirit(visitor, std::exchange(meridiansOf(visitor).stored, 0)); }

}

void addMeridians(Visitor& visitor, int job, items::Properties& sum) {
    constexpr int betweenJobs = 10'000;
    const int level = meridiansOf(visitor).level;
    // Adds the one effect of the current level, not those of the levels before it. Level 16 at job
    // index 1 reads effect 270016.
    items::server::add(sum, items::getItemEffect(firstMeridianEffect + betweenJobs * indexOfJob(job) + level));
}

void installMeridians(Realm& realm) {
    const std::pair<const char*, void (*)(Visitor&)> requests[] = {{"heroJingMaiPanel", tellMeridians},
                                                                   {"activeJingMai", activateMeridian},
                                                                   {"getHeroRealGasPanel", tellSpiritOffers},
                                                                   {"exchangeRealGas", exchangeForSpirit},
                                                                   {"exchangeRealGasByFakeGas", emptySpiritStore}};
    for (const auto& [head, answer] : requests)
        realm.answers.onRequest(head, [call = answer](Visitor& visitor, const Fields<','>&) { call(visitor); });
    realm.answers.onRequest("setHeroSkillSwitch", [](Visitor& visitor, const Fields<','>& arguments) {
        std::set<int>& off = meridiansOf(visitor).switchedOff;
        // A second argument of 0 turns the skill on, in keeping with the switches that
        // `tellMeridians` sends, where 1 means off.
        if (arguments.number(1) == 0) off.erase(arguments.number(0));
        else off.insert(arguments.number(0));
    });
    auto& hooks = realm.state<items::server::Hooks>();
    realm.listen(hooks.considered, [](Visitor& visitor, int baseId, bool& useless) {
        if (baseId == spiritPill || baseId == superSpiritPill) useless = meridiansOf(visitor).hasEnoughSpirit();
    });
    // Claims only the two spirit pills and leaves `taken` alone for other items.
    realm.listen(hooks.used, [](Visitor& visitor, const stItemBase& item, bool& taken) {
        if (item.id != spiritPill && item.id != superSpiritPill) return;
        taken = true;
        gainSpirit(visitor, item.id == spiritPill ? 200 : 1'000);
    });
}

}
