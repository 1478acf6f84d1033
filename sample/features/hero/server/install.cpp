/*
 * Answers the client's requests about heroes and moves each hero from locked through ready to
 * active. A countdown begins in `awaitFurtherHeroes`, ends in `tellStates`, and `activate` then
 * lets the player choose the hero; the first hero skips this and becomes active at once. Both
 * `makeFirstHero` and `change` end in `sendOut`, which sets the fighting job before it sends the
 * messages that read it. `install` connects all this to the realm and also installs the followers,
 * growth, wing, meridians and talents.
 */
#include "features/combat/server/Fighter.h"
#include "features/hero/server/Companions.h"
#include "features/items/server/Belongings.h"
#include "features/quests/server/talk.h"
#include "game/combat/state/records.h"
#include "game/hud/heroRecords.h"

namespace hero::server {

namespace {

using Arguments = Fields<','>;

// The first hero is offered once after each arrival on a map, until the player has one.
struct FirstHeroOffer {
    // Starts as true, so nothing is offered before the first arrival clears it.
    bool isMade = true;
};

// Rounds up, so a single millisecond left still counts as 1 and 0 means that the time has come. A
// time in the past also gives 0.
int secondsUntil(const Visitor& visitor, Milliseconds time) {
    return std::max(int(std::chrono::ceil<std::chrono::seconds>(time - visitor.realm.now).count()), 0);
}

// Starts the countdown of each further hero as soon as the player has a first one and the level for it.
void awaitFurtherHeroes(Visitor& visitor) {
    constexpr Milliseconds comesAfter = 5min;
    Companions& own = companionsOf(visitor);
    if (own.job == 0) return;
    const auto order = heroOrder(visitor.role.info.Feature.job);
    // Place 0 in the order belongs to the first hero, who has no countdown.
    for (const auto& [place, level] : {std::pair{1u, HERO_OPEN_SECOND}, {2u, HERO_OPEN_THIRD}}) {
        Companions::Hero& hero = own.of(order[place]);
        // A countdown that already runs is not started again, however often this is called.
        const bool waits = hero.state == Companions::locked && !hero.readyAt;
        if (waits && visitor.role.info.nlevel >= level) hero.readyAt = visitor.realm.now + comesAfter;
    }
}

// Does more than report: a hero whose countdown is over becomes ready here. No timer does it, so
// the change happens when the states are next told.
void tellStates(Visitor& visitor) {
    awaitFurtherHeroes(visitor);
    Companions& own = companionsOf(visitor);
    std::string entries;
    for (int job = 1; job <= jobCount; ++job) {
        Companions::Hero& hero = own.of(job);
        const int left = hero.readyAt ? secondsUntil(visitor, *hero.readyAt) : 0;
        // Replaces the whole hero, which also clears `readyAt`. If the time stayed, a later call
        // would turn a hero who is already active back to ready.
        if (hero.readyAt && left == 0) hero = {Companions::ready};
        entries += formatText(R"(%s{"JOB": %d, "STATE": %d, "DJS": %d})", job > 1 ? ", " : "", job, int{hero.state}, left);
    }
    visitor.script("opendialog`HeroDialog`30`[" + entries + "]");
}

void tellBaseInfo(Visitor& visitor) {
    const Companions& own = companionsOf(visitor);
    visitor.script(formatText("opendialog`HeroDialog`1+0+%d+%d+0", own.experience, secondsUntil(visitor, own.switchableAt)));
    tellStates(visitor);
}

// Sends the maxima of the hero who fights now, and nothing when there is none.
void tellHealth(Visitor& visitor) {
    const int job = companionsOf(visitor).job;
    if (job == 0) return;
    const stARpgAbility ability = abilityOf(visitor, job);
    visitor.script(formatText("opendialog`HeroDialog`2+%d+%d", ability.nMaxHP, ability.nMaxMP));
}

void sendOut(Visitor& visitor, int job) {
    // Comes first, as the summary, the health and the base values below are read for the hero who
    // fights now.
    companionsOf(visitor).job = job;
    tellSummary(visitor);
    tellAbility(visitor, job);
    tellHealth(visitor);
    tellBaseInfo(visitor);
}

// Ignores a player who already has a hero or is below the level, so a repeated request changes
// nothing.
void makeFirstHero(Visitor& visitor, const Arguments&) {
    Companions& own = companionsOf(visitor);
    if (own.job != 0 || visitor.role.info.nlevel < HERO_OPEN_FIRST) return;
    const auto order = heroOrder(visitor.role.info.Feature.job);
    own.level = HERO_OPEN_FIRST;
    own.of(order[0]).state = Companions::active;
    sendOut(visitor, order[0]);
    // The experience needed depends on the level, which has just been set, so the client needs the
    // base values again.
    items::server::tellBaseValues(visitor);
}

// The request HeroJiHuo2and3(N) activates the player's Nth hero.
void activate(Visitor& visitor, const Arguments& arguments) {
    const int order = arguments.number(0);
    // Order 1 is refused because the first hero is made by `makeFirstHero`. The order counts from
    // 1, the list of jobs from 0.
    if (order < 2 || order > jobCount) return;
    const int job = heroOrder(visitor.role.info.Feature.job)[std::size_t(order - 1)];
    Companions::State& state = companionsOf(visitor).of(job).state;
    // Only `tellStates` makes a hero ready, so a locked or already active one is turned away here.
    if (state != Companions::ready) return;
    state = Companions::active;
    tellStates(visitor);
    visitor.script(formatText("opendialog`HeroOpenDialog`1`%d,1", job));
}

// The request ChangeHero(INDEX)
void change(Visitor& visitor, const Arguments& arguments) {
    constexpr Milliseconds cooldown = 30s;
    Companions& own = companionsOf(visitor);
    const int job = jobOfIndex(std::min(arguments.number(0), jobCount));
    // The job is tested before `of` is called, because `of` throws when the index lies outside the
    // array.
    if (!isHeroJob(job) || own.of(job).state != Companions::active || visitor.realm.now < own.switchableAt) return;
    // Set before `sendOut`, whose base info tells the client how many seconds of the cooldown are
    // left.
    own.switchableAt = visitor.realm.now + cooldown;
    sendOut(visitor, job);
}

// Raises a player who has at least level 30 to the level that the first hero needs.
void visitMentor(Visitor& visitor, const Arguments&) {
    constexpr int mentor = 39, leastLevel = 30;
    const int level = visitor.role.info.nlevel;
    if (companionsOf(visitor).job != 0) visitor.script("opendialog`HeroDialog`200");
    else if (level >= HERO_OPEN_FIRST) tellSummary(visitor);
    else if (level >= leastLevel) combat::server::setLevel(visitor, HERO_OPEN_FIRST);
    else quests::server::talk(visitor, mentor, "到了30级再来找我，我为你引见一位英雄。", "");
}

// The client offers the first hero when it gets a summary without a hero.
void offerFirstHeroes(Realm& realm) {
    for (Visitor* visitor : realm.visitors) {
        // A player below the level is passed over with his offer still open, so he gets it on the
        // same map once he reaches the level.
        if (companionsOf(*visitor).job != 0 || visitor->role.info.nlevel < HERO_OPEN_FIRST) continue;
        // Reads the mark and sets it in one step, so the ticks that follow send nothing more.
        if (!std::exchange(visitor->role.state<FirstHeroOffer>().isMade, true)) tellSummary(*visitor);
    }
}

}

void install(Realm& realm) {
    realm.listen(realm.arrived, [](Visitor& visitor) { visitor.role.state<FirstHeroOffer>().isMade = false; });
    realm.listen(realm.ticked, [&realm] { offerFirstHeroes(realm); });
    realm.on([](Visitor& visitor, const HeroAbilityRequest& asked) { tellAbility(visitor, jobOfIndex(asked.btJob)); });
    realm.on([](Visitor& visitor, const stHeroState& asked) { visitor.send(asked); });

    auto& hooks = realm.state<items::server::Hooks>();
    // Anything that changes a hero's values reports it through this hook, be it equipment,
    // imprint, meridians or talents. Abilities go out for each job, health only for the hero who
    // fights.
    realm.listen(hooks.wornChanged, [](Visitor& visitor) {
        for (int job = 1; job <= jobCount; ++job) tellAbility(visitor, job);
        tellHealth(visitor);
    });
    realm.listen(hooks.baseValuesDue, [](Visitor& visitor, AvatarBaseAbilityDecoder& values) {
        values.i64MaxHeroExp = companionsOf(visitor).experienceNeeded();
    });

    ScriptAnswers& answers = realm.answers;
    answers.onRequest("HeroBaseInfo", [](Visitor& visitor, const Arguments&) { tellBaseInfo(visitor); });
    answers.onRequest("CurHeroHpAndMp", [](Visitor& visitor, const Arguments&) { tellHealth(visitor); });
    answers.onRequest("Hero_VisitMentor", visitMentor);
    answers.onRequest("firstGenHero", makeFirstHero);
    answers.onRequest("HeroJiHuo2and3", activate);
    answers.onRequest("ChangeHero", change);
    answers.addWord("heroexperience", 1, [](Visitor& visitor, const Fields<' '>& words) {
        winExperience(visitor, words.number64(0));
        return true;
    });
    // Takes a job and a number of seconds and locks that hero again. With 0 seconds the call to
    // `tellStates` makes him ready at once.
    answers.addWord("herolocked", 2, [](Visitor& visitor, const Fields<' '>& words) {
        companionsOf(visitor).of(words.number(0)) = {Companions::locked,
                                                     visitor.realm.now + std::chrono::seconds{words.number(1)}};
        tellStates(visitor);
        return true;
    });
    installFollowers(realm);
    installGrowth(realm);
    installWing(realm);
    installMeridians(realm);
    installTalents(realm);
}

}
