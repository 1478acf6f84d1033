/*
 * Checks when map animations play, first through the bare rule for gates and then in a running
 * scene. The scene tests look at the children of the map's animation layer, since an animation
 * plays exactly while it is there, and compare the picture its loop shows at that moment.
 */
#include "game/scene/MapAnimations.h"
#include "game/scene/TestScene.h"

#include <gtest/gtest.h>

namespace {

const std::vector<DisplayObject*>& playing() { return MapView::getme().m_MapAnimaSprite.children(); }

// The loop is the animation's first child and is added when its atlas arrives. Before that,
// `at(0)` throws.
const Texture* pictureShownBy(const DisplayObject& animation) {
    const DisplayObject* loop = static_cast<const Container&>(animation).children().at(0);
    return static_cast<const PictureLoop*>(loop)->shown()->texture().get();
}

TEST(MapAnimations, AGatePlaysByItsMapsRule) {
    TestDevice device;
    // Holds for all the cases below: in the maze gate 7 is open and gate 8 is closed.
    GateMarks::getme().gateHash = std::set{7};
    struct Case {
        int map, scriptidx, distance;
        bool boshow, marksOn, isPlaying, plays;
    };
    // On map 1001 distance and `boshow` decide, and 20 steps are the limit. Map 1331 also needs
    // the marks on. On 4100 and 4109 gate 7 lights up by its index, while gate 8 stays lit if it
    // was playing but doesn't start.
    for (int line = 0; const Case& c : std::vector<Case>{{1001, 0, 20, true, false, false, true},
                                                         {1001, 0, 21, true, false, true, false},
                                                         {1001, 7, 1, false, true, false, false},
                                                         {1331, 0, 1, true, false, true, false},
                                                         {1331, 0, 1, true, true, false, true},
                                                         {1331, 0, 1, false, true, false, false},
                                                         {4100, 7, 1, true, false, false, true},
                                                         {4100, 7, 1, false, false, true, false},
                                                         {4109, 8, 1, true, true, false, false},
                                                         {4109, 8, 1, true, false, true, true},
                                                         {4109, 7, 21, true, false, true, false}}) {
        stMapGate gate;
        gate.srcmapid = c.map;
        gate.scriptidx = c.scriptidx;
        gate.boshow = c.boshow;
        GateMarks::getme().isShowMapGate = c.marksOn;
        // The gate's cell keeps its default, which has to be 0, 0 for the player's cell to give
        // the distance.
        EXPECT_EQ(gateShouldPlay(gate, {0, c.distance}, c.isPlaying), c.plays) << "case " << ++line;
    }
}

TEST(MapAnimations, AGateLightsUpAsThePlayerComesNear) {
    constexpr MapCell gate{47, 13};
    TestScene game;
    EXPECT_TRUE(playing().empty());
    // The start is just out of the gate's sight, and three cells further up are within it.
    game.controller().goTo({TestMap::town, game.start + MapCell{0, -3}});
    game.pass(3s);
    ASSERT_EQ(playing().size(), 1u);
    // The shift applies to gates of the event map, so here the animation sits in the middle of its
    // cell.
    EXPECT_EQ(playing()[0]->position(), centreOfCell(gate));
    EXPECT_EQ(pictureShownBy(*playing()[0])->framewidth, 200);

    game.controller().goTo({TestMap::town, game.start});
    game.pass(3s);
    EXPECT_TRUE(playing().empty());
}

TEST(MapAnimations, AGroundAnimationLoopsOnceStartedAndEndsWithItsMap) {
    TestScene game;
    MapAnimations::getme().setMapAni(game.start, "jizhan2_", 8);
    EXPECT_TRUE(playing().empty());
    MapAnimations::getme().addMapAnima();
    // Being in the layer isn't enough to compare pictures, as the loop comes with the atlas.
    game.passUntil([] { return !static_cast<Container*>(playing().at(0))->children().empty(); });

    const AtlasHandle atlas = AssetManager::getme().getTextureAtlas("jizhanguangquan");
    // One step of 100ms for each picture, the interval that `setMapAni` uses. The 1 at the end
    // shows that the loop begins again.
    for (const int number : {1, 2, 3, 4, 5, 6, 7, 8, 1}) {
        MapAnimations::getme().addMapAnima(); // restarts nothing
        ASSERT_EQ(playing().size(), 1u);
        EXPECT_EQ(pictureShownBy(*playing()[0]), atlas.texture("jizhan2_" + std::to_string(number)).get());
        game.pass(100ms);
    }
    // The new map gets its own MapAnimations, whose list of ground animations starts empty.
    game.enter(TestMap::cave, {10, 27});
    EXPECT_TRUE(MapAnimations::getme().MapAnimaArr().empty());
}

}
