/*
 * Tests the pictures and the lit path of a chapter for several current floors, then the order in
 * which `chapterWithAReward` picks a chapter.
 */
#include "game/instances/trialTower.h"

#include <gtest/gtest.h>

using namespace instances;

TEST(TrialTower, NodesAndPathFollowTheCurrentFloor) {
    const struct {
        int current, chapter;
        std::string nodes;
        int lit;
    } cases[] = {{0, 1, "tz2 tz1 tz1 tz1 huiboss1 ", 0}, {5, 1, "tz3 tz3 tz3 tz3 huiliangboss1 ", 4},
                 {7, 2, "tz3 tz4 tz1 tz1 huiboss2 ", 1}, {7, 1, "tz3 tz3 tz3 tz3 boss1 ", 4},
                 {7, 3, "tz1 tz1 tz1 tz1 huiboss3 ", 0}, {30, 6, "tz3 tz3 tz3 tz3 huiliangboss6 ", 4}};
    for (const auto& c : cases) {
        std::string nodes;
        // Walks through one chapter until `chapterOf` changes. The highlighted floor is at least
        // 1, so a player on floor 0 sees the first node as "tz2".
        for (int floor = tower::firstFloorOf(c.chapter); tower::chapterOf(floor) == c.chapter; ++floor)
            nodes += tower::nodePicture(floor, c.current, floor == std::max(c.current, 1)) + ' ';
        EXPECT_EQ(nodes, c.nodes);
        EXPECT_EQ(tower::litSegments(c.chapter, c.current), c.lit) << c.nodes;
    }
}

TEST(TrialTower, AFloorsBoxIsHintedBeforeAStarBox) {
    tower::Standing standing{.floors = std::vector<tower::Floor>(30), .chapters = std::vector<tower::StarBoxes>(6)};
    EXPECT_EQ(standing.chapterWithAReward(), 0);
    standing.chapters[0].lower = tower::Box::claimable;
    standing.chapters[3].upper = tower::Box::claimable;
    // Index 3 is chapter 4, which wins over chapter 1 because star boxes are searched from the
    // top.
    EXPECT_EQ(standing.chapterWithAReward(), 4);
    // Index 11 is floor 12 in chapter 3, index 27 is floor 28 in chapter 6. The lower one wins,
    // and also beats the star box of chapter 4.
    standing.floors[11].box = tower::Box::claimable;
    standing.floors[27].box = tower::Box::claimable;
    EXPECT_EQ(standing.chapterWithAReward(), 3);
}
