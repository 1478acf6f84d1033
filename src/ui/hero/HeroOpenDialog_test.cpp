/*
 * Drives the hero presentation through a simulated client and checks what the player sees and what
 * the server is asked. It is opened in two ways: by a hero record without a job once the player's
 * level suffices, or by a script that names a job and whether the hero is a further one. The tests
 * then pass time, tap or press back, and count requests and the signals that follow the end.
 */
#include "ui/hero/HeroOpenDialog.h"

#include "game/combat/autoplay/AutoPlay.h"
#include "game/guide/guideManager.h"
#include "game/hero/Heroes.h"
#include "game/hud/Hud.h"
#include "ui/hero/TestHeroes.h"

#include <gmock/gmock.h>

namespace hero {
namespace {

struct HeroPresentation : testing::Test, TestHeroes {
    HeroPresentation() {
        // These listeners write to the fields below. `scope` is declared after those fields and so
        // is destroyed before them.
        scope.listen(hud::Hud::getme().jointAttackGained, [this](int job) { iconsFlown.push_back(job); });
        scope.listen(guide::guideManager::getme().functionPresented, [this] { ++questsResumed; });
    }
    auto heroesAskedFor() const { return std::ranges::count(requests(), "firstGenHero()"); }
    static bool shows() { return dialogIsShown("HeroOpenDialog"); }

    std::vector<int> iconsFlown;
    int questsResumed = 0;
    Scope scope;
};

TEST_F(HeroPresentation, AsksForTheFirstHeroOnceAtItsEnd) {
    me().setLevel(38);
    summary(0);
    EXPECT_FALSE(shows());

    me().setLevel(39);
    summary(0);
    pass(2s);
    summary(0); // restarts the presentation
    tap("HeroOpenDialog", 15);
    key(Key::back);
    EXPECT_FALSE(alertdialogmanager::getme().shown());
    // Only 2.8 s have passed since the restart, but 4.8 s since the first record, so a
    // presentation that had not restarted would be over by now.
    pass(2800ms);
    EXPECT_TRUE(combat::AutoPlay::getme().isHeld());
    EXPECT_EQ(heroesAskedFor(), 0);

    pass(2s);
    EXPECT_FALSE(shows());
    EXPECT_FALSE(combat::AutoPlay::getme().isHeld());
    EXPECT_EQ(heroesAskedFor(), 1);
    EXPECT_EQ(iconsFlown, std::vector{3});
    EXPECT_EQ(questsResumed, 1);

    EXPECT_TRUE(me().isJustActiveHero);
    bringHeroInSight();
    passUntil([] { return !me().isJustActiveHero; });
}

// The level may arrive before the hero record or only after the map has loaded, and the hero must
// be presented in both orders.
TEST(FirstHero, ComesThoughItIsDueBeforeTheFirstMapAndThePlayerLeavesIt) {
    for (const bool isLevelKnown : {true, false}) {
        SCOPED_TRACE(isLevelKnown);
        TestClient game{PROG_LOADMAP};
        const AvatarBaseAbilityDecoder values{.dwLevel = 39};
        if (isLevelKnown) game.server.push(values);
        game.server.push(HeroInfoDecoder{});
        game.goOnTo(PROG_GAME);
        if (!isLevelKnown) game.server.push(values);
        EXPECT_TRUE(dialogIsShown("HeroOpenDialog"));
        game.pass(1s);
        game.server.push(TestMap::record(TestMap::field));
        game.pass(5s);
        EXPECT_EQ(std::ranges::count(game.requests(), "firstGenHero()"), 1);
    }
}

TEST_F(HeroPresentation, LastsThreeSecondsAlsoWithFewFrames) {
    open();
    script("opendialog`HeroOpenDialog`1`2,1");
    // 32 frames of 100 ms make 3.2 s, just over the three seconds. The progress must therefore
    // follow the clock and not the number of frames.
    for (int frames = 0; frames < 32; ++frames) clock.pass(100ms), frame();
    EXPECT_FALSE(shows());
}

TEST_F(HeroPresentation, AFurtherHeroIsNeverAskedFor) {
    open();
    // Job 0 names no hero, so nothing opens.
    script("opendialog`HeroOpenDialog`1`0,0");
    EXPECT_FALSE(shows());
    script("opendialog`HeroOpenDialog`1`2,1");
    EXPECT_FALSE(dialogIsShown("HeroDialog"));
    pass(4s);
    EXPECT_FALSE(shows());
    EXPECT_EQ(iconsFlown, std::vector{2});
    EXPECT_EQ(questsResumed, 1);

    // Left alone, the window just closes. A tap or the back key leads on to the hero's page, with
    // the presented job chosen.
    const std::function<void()> waysOn[] = {[&] { tap("HeroOpenDialog", 15); }, [&] { key(Key::back); }};
    for (const auto& goOn : waysOn) {
        script("opendialog`HeroOpenDialog`1`2,1");
        goOn();
        pass(4s);
        EXPECT_TRUE(dialogIsShown("HeroDialog", "hero"));
        EXPECT_EQ(Heroes::getme().displayedJob.get(), 2);
    }
    EXPECT_FALSE(guide::guideManager::getme().isGuiding_newfun);
    EXPECT_EQ(heroesAskedFor(), 0);
    EXPECT_FALSE(me().isJustActiveHero);
}

}
}
