/*
 * Keeps each role's trial tower progress, answers a ranking of win points and adds the `coupons`
 * word for answer files. TowerProgress stores times, claimed boxes and the current run; stars,
 * score and box states are worked out from these on demand, so they can't drift apart. A challenge
 * starts in enterTower, collects kills from the arena in countTowerKill and ends there with a
 * stored time, or in watchTowerClock when the time is up. After a box is claimed, tellTower sends
 * the new state.
 */
#include "features/instances/server/trials.h"

#include "features/combat/server/Arena.h"
#include "features/instances/server/bosses.h"
#include "features/items/server/Belongings.h"
#include "game/instances/trialTower.h"
#include "game/social/rankRecords.h"

namespace instances::server {

namespace {

using tower::Box;

constexpr MapPlace towerDoor{4340, {14, 24}};
constexpr int towerFloors = tower::chapterCount * tower::floorsInAChapter, towerMonsters = 2, towerSeconds = 180;
constexpr int towerChallenges = 99;

// How far a player has come in the trial tower.
struct TowerProgress {
    // The times run from floor 1 without a gap, because nextFloor counts the entries to find how
    // far the player has come.
    explicit TowerProgress(const SampleRole& role) {
        if (!role.given) return;
        secondsTaken = {{1, 31}, {2, 48}, {3, 95}, {4, 66}, {5, 140}, {6, 102}};
        claimedFloors = {1, 3};
    }

    // Per cleared floor, 100 for a star plus the seconds left: floor 1 in 31 seconds has three
    // stars and 149 seconds left, so it adds 449.
    int score() const {
        int sum = 0;
        for (const auto& [floor, seconds] : secondsTaken) sum += 100 * stars(floor) + towerSeconds - seconds;
        return sum;
    }
    int nextFloor() const { return std::min(int(secondsTaken.size()) + 1, towerFloors); }
    // 0 for a floor not yet cleared. Otherwise 95 seconds leave 85, which passes one threshold and
    // gives two stars; 66 leave 114 and give three.
    int stars(int floor) const {
        if (!secondsTaken.contains(floor)) return 0;
        const int left = towerSeconds - secondsTaken.at(floor);
        return 1 + (left >= 60) + (left >= 100);
    }
    // Odd floors and the last floor of a chapter have a box. The claimed floors are checked first,
    // since they also have a time and would otherwise look claimable again.
    Box floorBox(int floor) const {
        if (floor % 2 == 0 && tower::positionOf(floor) != tower::floorsInAChapter) return Box::none;
        if (claimedFloors.contains(floor)) return Box::claimed;
        return secondsTaken.contains(floor) ? Box::claimable : Box::notEarned;
    }
    Box starBox(int chapter, int needed) const {
        if (claimedStarBoxes.contains({chapter, needed})) return Box::claimed;
        int earned = 0;
        for (int floor = tower::firstFloorOf(chapter); tower::chapterOf(floor) == chapter; ++floor) earned += stars(floor);
        return earned >= needed ? Box::claimable : Box::notEarned;
    }

    std::map<int, int> secondsTaken; // the shortest time for each floor
    std::set<int> claimedFloors;
    std::set<std::pair<int, int>> claimedStarBoxes;
    // counted on entry, so a failed challenge uses one up too
    int challenges = 0;

    struct Run {
        bool isWon() const { return kills == towerMonsters; }

        int floor = 0, kills = 0;
        Milliseconds began{};
    };
    // Empty before the first challenge and after a timeout. A won run stays, and isWon then keeps
    // later kills and the clock from touching it.
    std::optional<Run> run;
};

// Makes notEarned 0 for the client. The other values follow from their order in the enum, so
// reordering Box changes the messages.
int onTheWire(Box box) { return int(box) - int(Box::notEarned); }

void tellTower(Visitor& visitor) {
    const TowerProgress& own = visitor.role.state<TowerProgress>();
    visitor.role.variables["towerScore"] = toText(own.score()); // the ranking shows it
    std::string floors, chapters;
    // The items named here repeat what claimFloorBox gives; change both together.
    for (int floor = 1; floor <= towerFloors; ++floor)
        floors += formatText(
            R"({"name": "第%d层", "star": %d, "box": %d, "item": [{"index": 200, "num": 10}, {"index": 398}, {"index": 617, "num": 2}]},)",
            floor, own.stars(floor), onTheWire(own.floorBox(floor)));
    for (int chapter = 1; chapter <= tower::chapterCount; ++chapter)
        chapters += formatText(R"({"1": {"star": 9, "bj": %d}, "2": {"star": 15, "bj": %d}},)",
                               onTheWire(own.starBox(chapter, tower::lowerStarBox)),
                               onTheWire(own.starBox(chapter, tower::upperStarBox)));
    // The entries end in a comma, but JSON allows none after the last.
    floors.pop_back();
    chapters.pop_back();
    visitor.script(
        formatText(R"(opendialog`ShiLianTaDialog`1`{"ceng": %d, "curcnt": %d, "totalcnt": %d, "state": [%s], "star": [%s]})",
                   own.nextFloor(), own.challenges, towerChallenges, floors, chapters));
}

void tellTowerFloor(Visitor& visitor, const Fields<','>& asked) {
    const std::map<int, int>& times = visitor.role.state<TowerProgress>().secondsTaken;
    const auto own = times.find(asked.number(0));
    std::multimap<int, std::string> ranking{{12, "[3区]上官惊鸿"}, {19, "天下第一逍遥客"}, {65, "沈长风"}};
    int place = 0;
    // emplace puts an equal time behind those already there. With 48 seconds the player follows 12
    // and 19, so the distance is 2 and the place 3. Without a time he keeps place 0.
    if (own != times.end())
        place = 1 + int(std::distance(ranking.begin(), ranking.emplace(own->second, visitor.role.info.szName)));
    visitor.role.variables["towerPlace"] = toText(place); // the rankings show it
    std::string fastest;
    for (const auto& [seconds, name] : ranking) fastest += formatText(",%s,%d", name, seconds);
    visitor.answer(formatText("Tower_Floor(%d%s)", own == times.end() ? 0 : own->second, fastest));
}

int secondsInTower(const Visitor& visitor, const TowerProgress::Run& run) { return int((visitor.realm.now - run.began) / 1s); }

void tellTowerRun(Visitor& visitor, const TowerProgress::Run& run) {
    visitor.answer(formatText("Tower_Run(%d,%d,%d)", run.kills, towerMonsters, towerSeconds - secondsInTower(visitor, run)));
}

void enterTower(Visitor& visitor, const Fields<','>& asked) {
    constexpr int wolf = 1;
    TowerProgress& own = visitor.role.state<TowerProgress>();
    const int floor = asked.number(0);
    if (floor < 1 || floor > own.nextFloor() || own.challenges == towerChallenges) return visitor.answer("Tower_Refused");
    if (visitor.self.place.map == towerDoor.map) return visitor.answer("Tower_Refused");

    ++own.challenges;
    // Set before moveTo, because the arrival listener reports a run only if it is already there.
    own.run = TowerProgress::Run{.floor = floor, .began = visitor.realm.now};
    callUp(visitor.realm.world, towerDoor.map, wolf, towerMonsters);
    visitor.moveTo(towerDoor);
}

void countTowerKill(Visitor& visitor, int, MapPlace place) {
    TowerProgress& own = visitor.role.state<TowerProgress>();
    // Kills on other maps, after a timeout or after the win don't count, so a run stores its time
    // once.
    if (place.map != towerDoor.map || !own.run || own.run->isWon()) return;
    ++own.run->kills;
    tellTowerRun(visitor, *own.run);
    if (!own.run->isWon()) return;

    // A win within the first second would give 0, which tellTowerFloor sends for a floor without a
    // time.
    const int taken = std::max(secondsInTower(visitor, *own.run), 1);
    // Stores a first time and leaves an existing one alone; the minimum then decides. A best of 95
    // becomes 70 after a faster run, but stays after one of 120.
    int& best = own.secondsTaken.try_emplace(own.run->floor, taken).first->second;
    best = std::min(best, taken);
    visitor.answer("Tower_Cleared");
}

// Compares with the start time instead of counting ticks, so the time a player spends offline
// counts as well.
void watchTowerClock(Visitor& visitor) {
    auto& run = visitor.role.state<TowerProgress>().run;
    if (!run || run->isWon() || secondsInTower(visitor, *run) < towerSeconds) return;
    run.reset();
    if (visitor.self.place.map == towerDoor.map) visitor.answer("Tower_Failed");
}

void claimFloorBox(Visitor& visitor, const Fields<','>& asked) {
    TowerProgress& own = visitor.role.state<TowerProgress>();
    if (own.floorBox(asked.number(0)) != Box::claimable) return;
    // If this fails, the floor isn't marked and its box stays claimable.
    if (!items::server::giveAll(visitor, {{200, 10}, {398}, {617, 2}})) return;
    own.claimedFloors.insert(asked.number(0));
    tellTower(visitor);
}

void claimStarBox(Visitor& visitor, const Fields<','>& asked) {
    TowerProgress& own = visitor.role.state<TowerProgress>();
    const int chapter = std::clamp(asked.number(0), 1, tower::chapterCount), stars = asked.number(1);
    if (own.starBox(chapter, stars) != Box::claimable) return;
    if (!items::server::giveAll(visitor, {{630}, {398, 3}, {617, 10}})) return;
    own.claimedStarBoxes.insert({chapter, stars});
    tellTower(visitor);
}

// Pages count from 0 in the request and from 1 in the reply. Page 1 holds places 10 to 19, and
// place 10 has 1860 - 350 = 1510 fame.
void tellWinPoints(Visitor& visitor, const stKuaFuTopMsg& asked) {
    constexpr int placesOnAPage = 10;
    constexpr std::string_view names[] = {"[3区]上官惊鸿", "[1区]燕归来", "[12区]天下第一逍遥客"};
    stKuaFuTopMsg reply{.btRankType = asked.btRankType, .nNowPage = u8(asked.nPage + 1)};
    for (int i = 0; i < placesOnAPage; ++i) {
        const int place = asked.nPage * placesOnAPage + i;
        reply.TopInfos.push_back(
            {.szName = names[std::size_t(place) % std::size(names)], .nNowRankNum = place, .dwFame = 1860 - 35 * place});
    }
    visitor.send(reply);
}

}

void installTrialTower(Realm& realm) {
    ScriptAnswers& answers = realm.answers;
    answers.onRequest("ChuMoClientOpen", [](Visitor& visitor, const Fields<','>&) { tellTower(visitor); });
    answers.onRequest("ChuMoCengOpen", tellTowerFloor);
    answers.onRequest("ChuMoEnter", enterTower);
    answers.onRequest("ChuMoGetBoxItem", claimFloorBox);
    answers.onRequest("ChuMoGetStarBox", claimStarBox);
    realm.listen(realm.state<combat::server::Arena>().slain, countTowerKill);
    realm.listen(realm.arrived, [](Visitor& visitor) {
        const auto& run = visitor.role.state<TowerProgress>().run;
        if (run && visitor.self.place.map == towerDoor.map) tellTowerRun(visitor, *run);
    });
    realm.listen(realm.ticked, [&realm] {
        for (Visitor* visitor : realm.visitors) watchTowerClock(*visitor);
    });
}

void installWinPointsRanking(Realm& realm) { realm.on(tellWinPoints); }

void installCoupons(Realm& realm) {
    realm.answers.addWord("coupons", 1, [](Visitor& visitor, const Fields<' '>& words) {
        u32& coupons = visitor.role.state<items::server::Belongings>().giftCoupons;
        // Signed and wider than u32, so that the comparison and the subtraction work for both
        // signs: 100 coupons at a price of -50 become 150. As a u32, -50 would be a huge price and
        // be refused.
        const i64 price = words.number(0); // a negative price gives coupons
        if (coupons < price) {
            visitor.notice("礼券不足");
            return false;
        }
        coupons = u32(coupons - price);
        items::server::tellBaseValues(visitor);
        return true;
    });
}

}
