/*
 * Runs the valley for one player at a time, with the visit kept as a single ValleyRun in the
 * realm's state. Arrival on the map creates the run or resumes it, requests put guards on posts
 * and start the waves, and the realm's ticks then send wolves, move them and let guards strike.
 * The visit is over when the wolves are all slain or escaped, when time runs out or when the
 * player pays to finish. Progress goes to the client after each such change, through the player's
 * current connection.
 */
#include "features/instances/server/valley.h"

#include "engine/config/mydb_gamecfg.h"
#include "features/combat/server/Fighter.h"
#include "features/equipment/server/rules.h"
#include "features/items/server/Belongings.h"
#include "game/combat/hits/records.h"
#include "game/combat/spells/records.h"
#include "game/combat/state/records.h"
#include "game/creatures/GuardPosts.h"
#include "game/creatures/skillIds.h"
#include "game/creatures/stMotionInfo.h"
#include "game/map/gamemap.h"

namespace instances::server {

namespace {

constexpr int valleyMap = gamemap::DVG_MapId;
constexpr MapCell guardPostCells[] = {{17, 10}, {21, 10}, {24, 10}, {18, 14}, {22, 14}, {25, 14}};
constexpr CreatureId tutorialsPost = 1037; // the client's tutorial needs a post with this id
constexpr MapCell wolvesEnterAt{30, 12}, wolvesEscapeAt{13, 12};
constexpr int waveCount = 10, wolvesInAWave = 2, experienceOfAWolf = 400;
constexpr int guardReach = 4, guardBlow = 40, firstGuardItem = 20063;
constexpr Milliseconds betweenWolves = 2s, betweenBlows = 1s, valleyTime = 15min;

// One player's visit. It is deleted when he is on another map or when another player arrives.
class ValleyRun {
public:
    explicit ValleyRun(Visitor&);
    ValleyRun(const ValleyRun&) = delete;

    bool putUpGuard(int kind, CreatureId post);
    void beginWaves();
    void offerToFinish();
    void finishAtOnce(int price);
    void resume() const; // sends the progress, and `Valley_Ends` if the visit is over
    void tick();
    void clearMap() const;
    Visitor* player() const; // null: offline

    SampleRole& role;

private:
    Inhabitant& bringIn(int monster, MapCell);
    void moveWolves();
    void strike(const Inhabitant& guard);
    void end();
    void tell() const;
    void answer(std::string_view request) const;

    Realm& realm;
    // The 15 minutes start on arrival, not with the first wave. The initialiser reads realm, so
    // realm must stay declared above it.
    const Milliseconds ends = realm.now + valleyTime;
    // Ids of inhabitants that are in the world. They are looked up without a null check, so an id
    // must leave its list together with its inhabitant.
    std::vector<CreatureId> posts, guards, wolves, corpses;
    int wolvesSent = 0, slain = 0, escaped = 0;
    int escapedAtOffer = 0;
    enum { waiting, running, over } phase = waiting;
    Milliseconds nextWolf{}, nextBlows{};
};

ValleyRun::ValleyRun(Visitor& visitor) : role(visitor.role), realm(visitor.realm) {
    for (const MapCell cell : guardPostCells) {
        Inhabitant& post = bringIn(GuardPosts::cretTypeId, cell);
        // Changed before it is stored, so that posts holds the final id.
        if (posts.empty()) post.id = tutorialsPost;
        posts.push_back(post.id);
    }
    tell();
}

// Compares roles, not visitors, because a returning player has a new Visitor but the same role.
Visitor* ValleyRun::player() const {
    const auto found = std::ranges::find_if(
        realm.visitors, [this](const Visitor* visitor) { return &visitor->role == &role && !visitor->isReplaced; });
    return found == realm.visitors.end() ? nullptr : *found;
}

Inhabitant& ValleyRun::bringIn(int monster, MapCell cell) {
    constexpr int life = 100;
    // The table gives name, level and looks; life is 100 for posts, guards and wolves alike.
    const stMonsterInfo& row = mydb_gamecfg::getme().monster(monster);
    const AvaterInSightCreationDecoder looks{
        .szShowName = row.showName,
        .lvl = u16(row.level),
        .nNowHp = life,
        .nMaxHp = life,
        .feature = {.common = {.btCretType = enumCreature::TYPE_MONSTER, .Feature = {.dress = u32(row.dressId)}},
                    .dwCretTypeId = monster}};
    const Milliseconds stepTime{stMotionInfo::getMotion(stMotionInfo::MONSTER_IDX + row.dressId).walk.step()};
    return realm.world.enter({.looks = looks, .place = {valleyMap, cell}, .stepTime = stepTime});
}

// Removes posts, guards, wolves and corpses. The run's id lists are stale afterwards, so the
// caller must replace or reset the run at once.
void ValleyRun::clearMap() const {
    realm.world.inhabitants().remove_if([](const Inhabitant& each) { return each.place.map == valleyMap && !each.isPlayer(); });
}

// False: the player lacks the item for such a guard.
bool ValleyRun::putUpGuard(int kind, CreatureId postId) {
    // These requests take no item and still return true, because false makes the caller report a
    // missing one.
    if (phase == over || kind < 1 || kind > 4 || !std::ranges::count(posts, postId)) return true;
    // kind 3, for example, uses up item 20065
    if (!items::server::take(*player(), firstGuardItem + kind - 1)) return false;
    // Used again after the guard has entered, so entering the world must not move other
    // inhabitants in memory.
    const Inhabitant& post = *realm.world.find(postId);
    guards.push_back(bringIn(GuardPosts::cretTypeId + kind, post.place.cell).id);
    std::erase(posts, postId);
    realm.world.leave(post);
    tell();
    return true;
}

void ValleyRun::beginWaves() {
    // A repeated request changes nothing and can't reopen a visit that is over.
    if (phase == waiting) phase = running;
}

// Offers to end the visit immediately, for a price. Wolves that escape later don't change the offer.
void ValleyRun::offerToFinish() {
    constexpr int all = waveCount * wolvesInAWave;
    escapedAtOffer = escaped;
    // Wolves still walking or not yet sent count as caught. With 3 escaped, 17 of 20 remain: 85
    // percent and 6800 experience.
    const int caught = all - escaped;
    answer(formatText("Valley_Offer(%d,%d)", 100 * caught / all, caught * experienceOfAWolf));
}

void ValleyRun::finishAtOnce(int price) {
    if (phase != running || !items::server::pay(*player(), price)) return;
    wolvesSent = waveCount * wolvesInAWave;
    // Goes back to the count at the offer: if 3 had escaped then and 5 have by now, the result is
    // still 17 slain.
    escaped = escapedAtOffer;
    slain = wolvesSent - escaped;
    end();
}

void ValleyRun::tick() {
    constexpr int wolf = 1;
    // Stands before the check for running, so that time also runs out for a player who hasn't
    // begun the waves.
    if (phase != over && realm.now >= ends) end();
    if (phase != running) return;
    if (wolvesSent < waveCount * wolvesInAWave && realm.now >= nextWolf) {
        // Counted from now, not from the time that was due, so a player who was offline doesn't
        // meet a burst of overdue wolves.
        nextWolf = realm.now + betweenWolves;
        ++wolvesSent;
        Inhabitant& next = bringIn(wolf, wolvesEnterAt);
        next.stepEnds = realm.now + next.stepTime; // so that players see the wolf before it walks
        wolves.push_back(next.id);
        tell();
    }
    moveWolves();
    if (realm.now >= nextBlows) {
        nextBlows = realm.now + betweenBlows;
        // The corpses of the last round go before the new blows fall. In the other order, a wolf
        // killed now would vanish at once.
        for (const CreatureId id : std::exchange(corpses, {})) realm.world.leave(*realm.world.find(id));
        for (const CreatureId id : guards) strike(*realm.world.find(id));
    }
    if (slain + escaped == waveCount * wolvesInAWave) end();
}

void ValleyRun::moveWolves() {
    // A copy, because the loop erases from wolves.
    for (const CreatureId id : std::vector{wolves}) {
        Inhabitant& wolf = *realm.world.find(id);
        if (realm.now < wolf.stepEnds) continue;
        // A failed step counts as an escape, like reaching the far cell, so a blocked wolf can't
        // hold up the visit until the time limit.
        if (wolf.place.cell != wolvesEscapeAt && realm.world.step(wolf, wolf.place.cell.directionTo(wolvesEscapeAt))) continue;
        std::erase(wolves, id);
        realm.world.leave(wolf);
        ++escaped;
        tell();
    }
}

void ValleyRun::strike(const Inhabitant& guard) {
    const auto isInReach = [&](CreatureId id) {
        return realm.world.find(id)->place.cell.stepsTo(guard.place.cell) <= guardReach;
    };
    // Wolves are listed in order of entry, so a guard picks the one that came first among those in
    // reach.
    const auto target = std::ranges::find_if(wolves, isInReach);
    if (target == wolves.end()) return;

    const CreatureId id = *target;
    auto& wolf = std::get<AvaterInSightCreationDecoder>(realm.world.find(id)->looks);
    // Life goes from 100 to 60, 20 and 0, so the third blow kills.
    wolf.nNowHp = std::max(wolf.nNowHp - guardBlow, 0);
    sendAround(realm, guard.id,
               AvatorMagicDecoder{.dwTempId = guard.id, .btDirect = i8(guard.dir), .nMagicId = skillIds::SKILL_PLAIN});
    sendAround(realm, id, AvaterBeatenDecoder{id, guard.id, guardBlow, 0, wolf.nNowHp, wolf.nMaxHp, skillIds::SKILL_PLAIN});
    if (wolf.nNowHp > 0) return;

    wolf.lifestate = 1;
    sendAround(realm, id, CretLifestateChangeDecoder{.dwTempID = id, .curLifeState = 1});
    // From here on the wolf neither walks nor is struck, and the next guard in this round picks
    // another. The id was copied above because this invalidates target.
    wolves.erase(target);
    corpses.push_back(id);
    ++slain;
    tell();
}

void ValleyRun::end() {
    phase = over;
    resume();
}

void ValleyRun::resume() const {
    tell();
    if (phase == over) answer("Valley_Ends");
}

void ValleyRun::tell() const {
    // Rounds up: no wolves give wave 0, one or two give 1, and the third begins wave 2.
    const int wave = (wolvesSent + wolvesInAWave - 1) / wolvesInAWave;
    const auto secondsLeft = phase == over ? 0 : std::chrono::ceil<std::chrono::seconds>(ends - realm.now).count();
    answer(formatText("Valley_Progress(%d,%d,%d,%d,%d)", guards.size(), wave, slain * experienceOfAWolf,
                      escaped * experienceOfAWolf, secondsLeft));
}

// Needs the player online. Ticks skip a run whose player is offline, and the other callers act on
// a message or arrival of his own.
void ValleyRun::answer(std::string_view request) const { player()->answer(request); }

struct Valley {
    std::optional<ValleyRun> run;
};

// Null if the current run belongs to somebody else, whose visit this visitor's requests then can't
// touch.
ValleyRun* runOf(const Visitor& visitor) {
    auto& run = visitor.realm.state<Valley>().run;
    return run && &run->role == &visitor.role ? &*run : nullptr;
}

}

void installValley(Realm& realm) {
    realm.listen(realm.arrived, [](Visitor& visitor) {
        if (visitor.self.place.map != valleyMap) return;
        if (const ValleyRun* own = runOf(visitor)) return own->resume();
        auto& run = visitor.realm.state<Valley>().run;
        // Must precede emplace, which forgets the old ids; otherwise the old creatures would stay,
        // among them the post with the fixed id.
        if (run) run->clearMap();
        run.emplace(visitor);
    });
    realm.listen(realm.ticked, [&realm] {
        auto& run = realm.state<Valley>().run;
        if (!run) return;
        const Visitor* player = run->player();
        // While he is offline the run is kept and no wolf moves, but its end time still draws
        // nearer.
        if (!player) return;
        if (player->self.place.map == valleyMap) return run->tick();
        run->clearMap();
        run.reset();
    });

    ScriptAnswers& answers = realm.answers;
    answers.onRequest("DVG_JiHuo", [](Visitor& visitor, const Fields<','>& given) {
        ValleyRun* run = runOf(visitor);
        if (run && !run->putUpGuard(given.number(0), CreatureId(given.number(1)))) visitor.answer("Valley_LacksGuard");
    });
    answers.onRequest("DVG_BEGIN_SG", [](Visitor& visitor, const Fields<','>&) {
        if (ValleyRun* run = runOf(visitor)) run->beginWaves();
    });
    answers.onRequest("DVG_FinishInfo", [](Visitor& visitor, const Fields<','>&) {
        if (ValleyRun* run = runOf(visitor)) run->offerToFinish();
    });
    // finishValley PRICE
    answers.addWord("finishValley", 1, [](Visitor& visitor, const Fields<' '>& words) {
        if (ValleyRun* run = runOf(visitor)) run->finishAtOnce(words.number(0));
        return true;
    });
    // buyGuards ITEM COUNT PRICE PURSE
    answers.addWord("buyGuards", 4, [](Visitor& visitor, const Fields<' '>& words) {
        constexpr int mostAtOnce = 99;
        const int count = std::clamp(words.number(1), 1, mostAtOnce);
        // ITEM 20063, COUNT 3, PRICE 50 and PURSE 1 become `1*150 for 20063*3`. The clamp turns a
        // count of 0 into 1.
        return equipment::server::trade(visitor,
                                        formatText("%s*%d for %d*%d", words[3], count * words.number(2), words.number(0), count));
    });
    // winValleyExperience AMOUNT TIMES
    answers.addWord("winValleyExperience", 2, [](Visitor& visitor, const Fields<' '>& words) {
        // Widened before the multiplication, whose result may not fit an int.
        combat::server::winExperience(visitor, i64{words.number(0)} * words.number(1));
        return true;
    });
}

}
