#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"
#include "game/combat/skills/autoCasting.h"
#include "game/combat/state/records.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/ItemStore.h"
#include "game/items/ItemUse.h"
#include "game/items/tip/ItemTips.h"
#include "game/settings/UserSettings.h"
#include "game/social/teamRecords.h"
#include "server/Visitor.h"

#include <gmock/gmock.h>

namespace {

using namespace skillIds;

// On a slow line, the player taps again before his last order is answered.
struct UnansweredOrder : testing::Test {
    UnansweredOrder() { delayBy(800ms); }
    void delayBy(Milliseconds delay) {
        game.realm().scenario.delay = delay;
        game.pass(5s);
    }
    void tapEach(std::string_view dialog, std::initializer_list<int> buttons) {
        for (const int button : buttons) {
            game.tap(dialog, button);
            game.pass(400ms);
        }
    }
    TestClient game{PROG_GAME, TestClient::sampleServer};
    MainPlayer& me = MainPlayer::getme();
    items::ItemStore& store = items::ItemStore::getme();
};

TEST_F(UnansweredOrder, AStanceIsWhatTheLastTapHasChosen) {
    const auto isOn = [&](int skill) { return me.m_BuffMap.contains(skill); };
    const auto isChosen = [](int skill) { return UserSettings::getme().isAutoSkill(skill); };
    for (const Milliseconds delay : {150ms, 500ms, 800ms})
        for (const int taps : {1, 2, 3, 2}) {
            delayBy(delay);
            for (int tap = 0; tap < taps; ++tap) {
                combat::switchMagic(SKILL_PIERCE, !isChosen(SKILL_PIERCE));
                game.pass(120ms);
            }
            game.pass(5s);
            EXPECT_EQ(isOn(SKILL_PIERCE), isChosen(SKILL_PIERCE)) << delay.count() << " ms, " << taps;
        }

    for (const bool isHeard : {false, true}) { // the line breaks, perhaps before the server has heard the cast
        combat::switchMagic(SKILL_SWEEP, !isChosen(SKILL_SWEEP));
        if (isHeard) game.pass(100ms);
        game.realm().scenario.gone = true;
        game.pass(1s);
        game.realm().scenario.gone = false;
        game.pass(30s);
        EXPECT_EQ(isOn(SKILL_SWEEP), isChosen(SKILL_SWEEP)) << isHeard;
    }
}

TEST_F(UnansweredOrder, TheHeroAndTheTeamObeyTheLastTap) {
    constexpr int menu = 611, follow = 447, attack = 448;
    ASSERT_EQ(me.heroState, stHeroState::HERO_STATE_FOLLOW);
    tapEach("control", {menu, attack, menu, follow});
    game.pass(5s);
    EXPECT_EQ(me.heroState, stHeroState::HERO_STATE_FOLLOW);

    openDialog("TeamDialog");
    game.pass(3s);
    game.tap("TeamDialog", 178);
    closeDialog("TeamDialog");
    game.pass(300ms);
    openDialog("TeamDialog");
    game.pass(5s);
    EXPECT_EQ(me.m_nGroupType, TEAM_MODE_REJECT);
}

TEST_F(UnansweredOrder, AnItemOnItsWayKeepsItsPlace) {
    using namespace items;
    const auto worn = [&](int position) { return store.getEquipByWearPos(position); };
    const auto perform = [&](TipAction action, stItem item) {
        ItemTips::getme().perform(action, item);
        game.pass(350ms);
    };
    for (const int hand : {EQUIP_RING_LEFT, EQUIP_RING_RIGHT}) {
        const stItem ring = *worn(hand);
        for (int tap = 0; tap < 2; ++tap) perform(TipAction::takeOff, ring);
    }
    game.pass(3s);
    EXPECT_FALSE(worn(EQUIP_RING_LEFT) || worn(EQUIP_RING_RIGHT));
    EXPECT_EQ(shownNotice(), "");

    std::vector<stItem> rings;
    for (const stItem& item : store.bag())
        if (item.dwBaseID == 2005) rings.push_back(item);
    for (const std::size_t ring : {0u, 1u, 1u}) perform(TipAction::wear, rings.at(ring));
    game.pass(3s);
    EXPECT_TRUE(worn(EQUIP_RING_LEFT) && worn(EQUIP_RING_RIGHT));
    for (int tap = 0; tap < 2; ++tap) perform(TipAction::store, rings.at(2));
    game.pass(3s);
    EXPECT_EQ(shownNotice(), "");
}

TEST_F(UnansweredOrder, APillAsksBeforeItEndsTheOneJustTaken) {
    for (const int pill : {502, 501}) {
        items::ItemUse::getme().useItem(*store.getbasestItem(pill));
        game.pass(400ms);
        EXPECT_EQ(dialogIsShown("jingyanTip"), pill == 501);
    }
}

TEST_F(UnansweredOrder, MayBringWhatHeLacks) {
    openDialog("characterDialog", {.page = "rebirth"});
    game.pass(3s);
    tapEach("characterDialog", {124, 93});
    EXPECT_THAT(game.requests(), testing::Contains("zhuanSheng(0)"));
}

}
