#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/NPC.h"
#include "game/creatures/TestCreatures.h"
#include "game/guide/guideManager.h"
#include "game/hud/GameData.h"
#include "game/hud/Hud.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"
#include "game/quests/TestQuests.h"
#include "game/quests/Worship.h"
#include "game/quests/links.h"
#include "game/quests/strongerGuide.h"
#include "game/script/orders.h"
#include "game/settings/UserSettings.h"
#include "game/travel/Travel.h"

#include <gmock/gmock.h>

#include <fstream>

namespace quests {

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
std::vector<int> typesOf(const std::vector<taskVO>& rows) {
    std::vector<int> types;
    for (const taskVO& row : rows) types.push_back(row.type);
    return types;
}

Tracked tracked(int id, int type, int status) {
    return {.id = id, .status = status, .quest = TestQuests::quest(id, type, status)};
}
}

TEST(Quests, ALoginListComesWholeOrNotAtAll) {
    TestQuests game;
    stQuestLogin list{3, {}};
    list.infos.push_back(game.quest(7, MAINQUEST_ID, QUESTDOING));
    list.infos.push_back(game.quest(8, RANDOMSTARQUEST_ID, QUESTCANADD));
    game.server.push(list);
    EXPECT_FALSE(Quests::getme().getQuestInfo(7));

    list.infocount = 2;
    game.server.push(list);
    EXPECT_EQ(Quests::getme().MainquestID(), 7);
    EXPECT_EQ(Quests::getme().cur_HuanTaskStatus(), QUESTCANADD);
}

TEST(Quests, EveryMainUpdateButTheFirstRunsTheLinkWhichOutlastsTheHandIn) {
    TestQuests game;
    game.give(game.quest(7, MAINQUEST_ID, QUESTNEW));
    EXPECT_EQ(game.asked(), "");
    game.change(7, QUESTDOING);
    EXPECT_EQ(game.asked(), "Go()");
    game.change(7, QUESTCOMPLETED, game.link("Back`1"));
    EXPECT_EQ(game.asked(), "Back(1)");

    game.server.push(stQuestFinish{7, QUESTFINISH});
    EXPECT_EQ(game.asked(), "");
    EXPECT_EQ(Quests::getme().MainquestID(), 7);
    EXPECT_TRUE(trackerRows().empty());
    AutoQuest::getme().useRunticText();
    EXPECT_EQ(game.asked(), "Back(1)");

    game.give(game.quest(790, MAINQUEST_ID, QUESTCOMPLETED));
    game.server.push(stQuestFinish{790, QUESTFINISH});
    EXPECT_EQ(Quests::getme().MainquestID(), 0);
}

TEST(TrackerRows, StandInTheOrderThatTheMainQuestAsksFor) {
    TestQuests game;
    constexpr int plain = 7, levelUp = 760, collecting = 783;
    const struct {
        int main, mainStatus, loopStatus, circlesDone;
        std::vector<int> order;
    } cases[] = {
        {plain, QUESTDOING, QUESTDOING, 1, {0, 5, 103, 101, 11}},
        {plain, QUESTDOING, QUESTCOMPLETED, 1, {5, 0, 103, 101, 11}},
        {plain, QUESTNEW, QUESTFINISH, 1, {0, 5, 103, 101, 11}},
        {plain, QUESTNEW, QUESTCANADD, 1, {0, 103, 101, 11, 5}},
        {levelUp, QUESTDOING, QUESTNEW, 1, {5, 103, 0, 11, 101}},
        {levelUp, QUESTDOING, QUESTFINISH, 3, {0, 103, 11, 101}},
        {levelUp, QUESTDOING, QUESTDOING, 3, {5, 0, 103, 11, 101}},
        {levelUp, QUESTDOING, QUESTDOING, 4, {0, 103, 11, 101}},
        {collecting, QUESTCOMPLETED, QUESTCANADD, 1, {0, 5, 103, 101, 11}},
    };
    for (const auto& c : cases) {
        QuestState state{.main = tracked(c.main, MAINQUEST_ID, c.mainStatus),
                         .loop = tracked(8, RANDOMSTARQUEST_ID, c.loopStatus),
                         .loopCountIsKnown = true};
        state.loop.countedSince = state.elite.countedSince = true;
        Day day{.level = 50, .table = dailyRowsOf("1`a`a``0`101+51`b`b``1`10+50`c`c``2`103+1`d`d``3`104")};
        day.counts.fill({0, 3});
        day[hud::Daily::climbingTrial].done = 3;
        day[hud::Daily::loopQuest].done = c.circlesDone;
        EXPECT_EQ(typesOf(trackerRows(state, day)), c.order) << "case " << &c - cases;
    }
}

TEST(TrackerRows, AHandedInQuestKeepsItsRowUntilTheNextCount) {
    TestQuests game;
    game.give(game.quest(8, RANDOMSTARQUEST_ID, QUESTDOING));
    game.give(game.quest(9, WEIWANGTASK_ID, QUESTDOING));
    for (const int id : {8, 9}) game.server.push(stQuestFinish{id, QUESTFINISH});
    EXPECT_THAT(typesOf(trackerRows()), ElementsAre(5, 9));

    game.script("opendialog`control`4+1+3+0+2+0+0");
    ASSERT_THAT(typesOf(trackerRows()), ElementsAre(5));
    EXPECT_THAT(trackerRows()[0].body, HasSubstr("(1/3)"));
    game.script("opendialog`control`4+3+3+0+2+0+0");
    EXPECT_TRUE(trackerRows().empty());
}

TEST(QuestLinks, AreClassedByWhatTheyContain) {
    TestQuests game;
    const struct {
        std::string text, walking, flying;
    } cases[] = {
        {game.link("sendluapack`A`1`2") + "<a href=\"EVENT:Buy`3`4\">", "A(1`2) Buy(3)", "A(1`2)"},
        {game.link("findnpc`NA"), "findnpc(NA)", ""},
        {game.link("findpoint`1001`40`36"), "", "fly:findpoint`1001`40`36"},
        {game.link("quest_fb_jinru`758"), "quest_fb_jinru(758)", ""},
    };
    for (const auto& c : cases) {
        flyTicTest(Giver::player, c.text);
        EXPECT_EQ(game.asked(), c.flying) << c.text;
        analyticText(Giver::player, c.text);
        EXPECT_EQ(game.asked(), c.walking) << c.text;
        stopAutoRoad();
        game.pass(1s);
    }
}

TEST(QuestLinks, ALinkLabelPaysForOneTeleportOnly) {
    TestQuests game;
    followLink("findpoint`1002`14`35");
    EXPECT_EQ(game.asked(), "fly:findpoint`1002`14`35");
    EXPECT_FALSE(Worship::getme().m_bNpcMsg_7002);
    followLink(Worship::spot);
    EXPECT_EQ(game.asked(), "fly:"s + Worship::spot);
    EXPECT_TRUE(Worship::getme().m_bNpcMsg_7002);
    followLink("opendialog`QiFuDialog");
    EXPECT_EQ(game.asked(), "QiFuClientOpen()");

    const stNpcGen& statue = *mydb_gamecfg::getme().npc.find(NPC::statueId);
    for (const auto& [distance, request] : {std::pair{6, "fly:"s + Worship::spot}, {5, ""}}) {
        TestMap::enter(game, Worship::map, {statue.mapx, statue.mapy + distance});
        game.server.push(AvaterStageReadyEncoder{});
        game.asked();
        followLink(Worship::spot);
        EXPECT_EQ(game.asked(), request) << "the statue isn't in sight yet";
    }
}

TEST(RowTaps, SendWhatTheRowsTypeAndStatusAskFor) {
    const std::string hunt = "findpoint`1002`14`35", toLoopNpc = "fly:findnpc`5`27`27";
    const struct {
        int type, status;
        bool counted, hasRing;
        std::string request;
        bool walks = false;
    } cases[] = {
        {MAINQUEST_ID, QUESTDOING, false, true, "", true},
        {BRANCHTASK_ID, QUESTDOING, false, true, ""},
        {RANDOMSTARQUEST_ID, QUESTDOING, true, false, "", true},
        {RANDOMSTARQUEST_ID, QUESTDOING, true, true, "fly:" + hunt},
        {RANDOMSTARQUEST_ID, QUESTCOMPLETED, true, false, toLoopNpc},
        {RANDOMSTARQUEST_ID, QUESTNEW, false, true, "fly:" + hunt},
        {RANDOMSTARQUEST_ID, QUESTNEW, true, true, "fly:" + hunt},
        {RANDOMSTARQUEST_ID, QUESTFINISH, false, true, ""},
        {RANDOMSTARQUEST_ID, QUESTFINISH, true, false, toLoopNpc},
        {JINGYING_ID, QUESTCANADD, false, false, "fly:" + hunt},
        {JINGYING_ID, QUESTNEW, false, false, "fly:" + hunt},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        TestQuests game;
        hud::GameData::getme().hasActiveTransRing = c.hasRing;
        game.give(game.quest(7, c.type, c.status, game.link(hunt)));
        if (c.counted) game.script("opendialog`control`4+1+3+0+2+0+0");
        game.asked();

        RowTaps::getme().clickdistribut(c.type);
        EXPECT_EQ(game.asked(), c.request);
        EXPECT_EQ(combat::AutoPlay::getme().destination().has_value(), c.walks);
        const bool goesHunting = c.walks || c.request == "fly:" + hunt;
        EXPECT_EQ(combat::AutoPlay::getme().m_boAutoTarget(), c.type == RANDOMSTARQUEST_ID && goesHunting);
    }
}

TEST(RowTaps, EndTheHuntUnlessTheyAreRefused) {
    for (const int type : {MAINQUEST_ID, RANDOMSTARQUEST_ID, JINGYING_ID, WEIWANGTASK_ID})
        for (const bool isLineLost : {false, true}) {
            TestQuests game;
            hud::GameData::getme().hasActiveTransRing = true;
            const std::string way = type == MAINQUEST_ID ? "Enter`7" : "findpoint`1002`14`35";
            game.give(game.quest(7, type, QUESTDOING, game.link(way)));
            combat::AutoPlay::getme().SetAutoAttack(true);
            if (isLineLost) game.server.close();
            RowTaps::getme().clickdistribut(type);
            EXPECT_EQ(combat::AutoPlay::getme().m_boAutoHoot(), isLineLost) << type;
        }
}

TEST(RowTaps, AQuestsChoicesGoWithIt) {
    constexpr int questWithTwoWays = 4;
    TestQuests game;
    RowTaps& taps = RowTaps::getme();
    game.give(game.quest(questWithTwoWays, MAINQUEST_ID, QUESTDOING));
    taps.clickdistribut(MAINQUEST_ID);
    EXPECT_EQ(taps.choices.get().size(), 2u);
    game.change(questWithTwoWays, QUESTCOMPLETED);
    EXPECT_TRUE(taps.choices.get().empty());
}

TEST(RowTaps, AQuestsChoicesGiveWayToTheNextRow) {
    constexpr int questWithTwoWays = 4;
    TestQuests game;
    RowTaps& taps = RowTaps::getme();
    game.give(game.quest(7, MAINQUEST_ID, QUESTDOING));
    game.give(game.quest(questWithTwoWays, BRANCHTASK_ID, QUESTDOING));
    for (int tap = 0; tap < 2; ++tap) {
        taps.clickdistribut(BRANCHTASK_ID);
        EXPECT_EQ(taps.choices.get().size(), 2u);
    }
    game.asked();
    taps.clickdistribut(MAINQUEST_ID);
    EXPECT_TRUE(taps.choices.get().empty());
    EXPECT_EQ(game.asked(), "Go()");
}

// The HUD offers to teleport by `cur_AutoRoadStr`, so it must belong to the current walk.
TEST(QuestLinks, TheRoadIsTheTextThatBeganTheWalk) {
    const std::string walk = TestQuests::link("findpoint`1001`40`36"), both = walk + TestQuests::link("sendluapack`Go");
    TestQuests game;
    const std::string& road = travel::Travel::getme().cur_AutoRoadStr.get();
    analyticText(Giver::player, both);
    EXPECT_EQ(road, both);
    game.give(game.quest(8, BRANCHTASK_ID, QUESTDOING, game.link("findpoint`1002`14`35")));
    analyticText(Giver::player, game.link("sendluapack`Go"));
    EXPECT_EQ(road, both);
    game.script("findnpc`1`0`0`");
    EXPECT_EQ(road, "findnpc`1`0`0`");
    flyTicTest(Giver::player, walk, true);
    EXPECT_EQ(road, walk);
    stopAutoRoad();
    EXPECT_EQ(road, "");
}

TEST(AutoQuest, TheStepLeadsALowLevelPlayerUnlessATalkHandsInOrTheMaskIsUp) {
    enum Hindrance { nothing, level48, mask, talk, questing, row, visit };
    for (const Hindrance hindrance : {nothing, level48, mask, talk, questing, row, visit}) {
        TestQuests game{hindrance == level48 ? 48 : 47};
        game.give(game.quest(7, MAINQUEST_ID, QUESTCOMPLETED));
        game.give(game.quest(8, BRANCHTASK_ID, QUESTDOING));
        Scope dialog;
        dialog.listen(AutoQuest::getme().autoTaskUpdate, [](bool& handedIn) { handedIn = true; });
        AutoQuest::getme().AutoTask_npccheck = hindrance == talk;
        hud::Hud::getme().showBGPanel = hindrance == mask;
        game.pass(20ms); // or he would count as led before a lost connection
        combat::AutoPlay::getme().setGiver(Giver::mainQuest);
        if (hindrance == questing) combat::AutoPlay::getme().setAttacking(true);
        AutoQuest::getme().postponeStep();

        game.pass(9s);
        EXPECT_EQ(game.asked(), "");
        if (hindrance == questing) PlayerActions::getme().struck();
        if (hindrance == row) RowTaps::getme().clickdistribut(BRANCHTASK_ID);
        if (hindrance == visit) PlayerActions::getme().sendclicknpc(1, {});
        game.pass(2s);
        EXPECT_EQ(game.asked(), hindrance == nothing ? "Go()" : "") << hindrance;
    }
}

TEST(AutoQuest, TheStepLeadsOnForTheQuestThatHeWasToldLastThenForTheOthers) {
    const struct {
        bool loop, elite, tellsHimElse, tapsEliteRow;
        std::string request;
        int status = QUESTDOING; // of the loop and the elite quest
        bool tapsMainRow = false, mainLeads = true;
    } cases[] = {{false, false, false, false, "Main()"},
                 {true, false, false, false, "Loop()"},
                 {true, true, false, false, "Elite()"},
                 {false, true, false, false, "Elite()"},
                 {true, true, true, false, "Main()"},
                 {true, true, true, true, "Main()"},
                 {true, false, false, false, "Loop()", QUESTCANADD},
                 {false, true, false, false, "Elite()", QUESTNEW},
                 {true, true, false, false, "Main()", QUESTDOING, true},
                 {false, true, true, false, "Elite()", QUESTDOING, false, false},
                 {true, false, true, false, "Loop()", QUESTDOING, true, false}};
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        TestQuests game{47};
        const auto accept = [&](int id, int type, const char* command) {
            game.give(game.quest(id, type, QUESTNEW, game.link(command)));
            game.change(id, type == MAINQUEST_ID ? QUESTDOING : c.status);
        };
        accept(7, MAINQUEST_ID, "sendluapack`Main");
        if (c.loop) accept(8, RANDOMSTARQUEST_ID, "sendluapack`Loop");
        if (c.elite) accept(9, JINGYING_ID, "sendluapack`Elite");
        if (!c.mainLeads) game.change(7, QUESTDOING, "升到四十级");
        AutoQuest::getme().postponeStep();
        game.pass(5s);
        if (c.tapsMainRow) RowTaps::getme().clickdistribut(MAINQUEST_ID);
        if (c.tellsHimElse) {
            PlayerController::getme().takeOver(PlayerController::TakeOver::order);
            if (c.tapsEliteRow) RowTaps::getme().clickdistribut(JINGYING_ID);
            PlayerController::getme().goTo({TestMap::cave, {27, 24}});
        } else {
            game.script("findpoint`1003`27`24");
        }
        game.asked();
        game.pass(6s);
        EXPECT_EQ(game.asked(), "") << "he is on his way";
        game.pass(25s);
        EXPECT_THAT(game.asked(), testing::StartsWith(c.request));
    }
}

TEST(AutoQuest, AWayThatAQuestsLinkAsksForBelongsToTheQuestEvenSoonAfterATap) {
    const auto givenBy = [](TestQuests& game) {
        game.pass(100ms);
        game.script("findpoint`1001`40`36");
        return combat::AutoPlay::getme().giver();
    };
    for (const int type : {MAINQUEST_ID, RANDOMSTARQUEST_ID, JINGYING_ID}) {
        TestQuests game;
        game.give(game.quest(7, type, QUESTDOING));
        RowTaps::getme().clickdistribut(type);
        EXPECT_EQ(givenBy(game), giverOf(type));
        order("DailyTaskGet", 1);
        EXPECT_EQ(givenBy(game), Giver::player);
        game.give(game.quest(8, MAINQUEST_ID, QUESTNEW));
        game.change(8, QUESTCOMPLETED);
        EXPECT_EQ(givenBy(game), Giver::mainQuest) << "the link ran without a tap";
    }
}

TEST(AutoQuest, TheStepLeavesAloneWhatThePlayerHasBegunAsLongAsHeActs) {
    combat::AutoPlay& (*modes)() = combat::AutoPlay::getme;
    const std::string toWolves = "findpoint`1001`40`36`野狼";
    const auto flyToWolves = [&](TestQuests& game) {
        followLink(toWolves);
        game.script("xfxreturn`" + toWolves);
    };
    const auto huntInTheQuest = [&](TestQuests&) {
        AutoQuest::getme().useRunticText();
        modes().switchByHand();
    };
    const struct {
        const char* name;
        std::function<void(TestQuests&)> begin;
        bool isLedOn, strikes = true, arrives = true;
    } cases[] = {
        {"his hunt", [&](TestQuests&) { modes().switchByHand(); }, false},
        {"his hunt while the quest leads", huntInTheQuest, false},
        {"his hunt without a monster", huntInTheQuest, true, false},
        {"a map's hunt",
         [&](TestQuests&) {
             PlayerController::getme().takeOver(PlayerController::TakeOver::order);
             modes().SetAutoAttack(true);
         },
         false},
        {"his way to monsters", [&](TestQuests& game) { game.script(toWolves); }, false, true, false},
        {"an attack after it", [&](TestQuests& game) { game.script(toWolves); }, true},
        {"an attack after his flight", flyToWolves, false},
        {"an attack to which the button has led him",
         [&](TestQuests& game) {
             PlayerController::getme().takeOver(PlayerController::TakeOver::order);
             game.script("findapath`1001`40`36");
             game.script(toWolves);
         },
         true},
    };
    for (const auto& c : cases) {
        TestQuests game{47};
        game.give(game.quest(7, MAINQUEST_ID, QUESTDOING));
        c.begin(game);
        if (c.arrives) MapRoute::getme().ClearMapRoadPoint(); // a walk to a monster ends when it is near
        game.asked();
        for (int second = 0; second < 21; ++second) {
            game.pass(1s);
            if (c.strikes) PlayerActions::getme().struck();
            else PlayerActions::getme().SetMotionState(enumCreature::STATE_MAGIC, skillIds::SKILL_SHIELD, &MainPlayer::getme());
        }
        EXPECT_EQ(std::ranges::count(game.requests(), "Go()") > 0, c.isLedOn) << c.name;
    }
}

TEST(AutoQuest, NeitherTheStepNorAPopupEndsAFightThatATapHasBegunWhereTheQuestHasLed) {
    TestQuests game{47};
    game.give(game.quest(7, MAINQUEST_ID, QUESTDOING));
    combat::AutoPlay::getme().setGiver(Giver::mainQuest);
    const MapCell beside = MainPlayer::getme().cell() + MapCell{1, 0};
    game.server.push(TestCreatures::monster(9, beside));
    PlayerController::getme().touchDown(beside, 9);
    game.asked();
    for (int second = 0; second < 21; ++second) {
        game.pass(1s);
        PlayerActions::getme().struck();
    }
    guide::guideManager::getme().functionPresented();
    EXPECT_EQ(game.asked(), "");
    game.server.push(AvaterInSightDecreationDecoder{.dwTmpId = 9});
    game.pass(21s);
    EXPECT_THAT(game.asked(), HasSubstr("Go()"));
}

TEST(AutoQuest, TheStepLeavesAPlayerAloneWhoseQuestLeadsNowhere) {
    for (const std::string& goal : {"升到四十级"s, TestQuests::link("opendialog`bag"), TestQuests::link("openChoose`7")}) {
        TestQuests game{10};
        game.give(game.quest(7, MAINQUEST_ID, QUESTDOING, goal));
        combat::AutoPlay::getme().SetAutoAttack(true);
        game.pass(11s);
        EXPECT_TRUE(combat::AutoPlay::getme().m_boAutoHoot()) << goal;
    }
}

TEST(AutoQuest, NewsThatLeadNowhereEndNeitherHisHuntNorHisWalk) {
    for (const int status : {QUESTNEW, QUESTCOMPLETED})
        for (const bool hunts : {true, false}) {
            TestQuests game;
            game.give(game.quest(7, MAINQUEST_ID, QUESTDOING));
            if (hunts) combat::AutoPlay::getme().switchByHand();
            else PlayerController::getme().goTo({TestMap::cave, {27, 24}});
            game.change(7, status, "升到四十级");
            EXPECT_EQ(combat::AutoPlay::getme().m_boAutoHoot(), hunts) << status;
            EXPECT_EQ(PlayerController::getme().isWalking(), !hunts) << status;
        }
}

TEST(AutoQuest, TapsTheMainQuestOnceAfterTwoMinutesWithoutAStepOrABlow) {
    for (const int id : {7, 783}) { // the second collects equipment
        TestQuests game;
        game.give(game.quest(id, MAINQUEST_ID, QUESTDOING));
        game.pass(60s);
        PlayerActions::getme().walkto(MainPlayer::getme().cell() + MapCell{0, 1});
        game.pass(60s);
        PlayerActions::getme().SetMotionState(enumCreature::STATE_FIGHT);
        game.pass(60s);
        game.clock.pass(10min); // the device sleeps
        game.pass(50s);
        EXPECT_THAT(game.asked(), testing::Not(HasSubstr("Go()")));
        game.pass(140s);
        EXPECT_EQ(std::ranges::count(game.requests(), "Go()"), id == 7 ? 1 : 0);
    }
}

TEST(AutoQuest, TheTwoMinutesBeginAnewWhileHeHasAReasonToStand) {
    const std::pair<const char*, std::function<void(TestQuests&, bool)>> reasons[] = {
        {"a dead boss",
         [](TestQuests& game, bool isThere) {
             auto golem = TestCreatures::monster(9, MainPlayer::getme().cell() + MapCell{1, 0}, 2, "石魔");
             golem.lifestate = 1;
             if (isThere) game.server.push(golem);
             else game.server.push(AvaterInSightDecreationDecoder{.dwTmpId = 9});
         }},
        {"a window", [](TestQuests&, bool isOpen) { hud::Hud::getme().showBGPanel = isOpen; }},
        {"a siege",
         [](TestQuests& game, bool isOn) { game.script(formatText(R"(opendialog`control`1001`{"state": %d})", int{isOn})); }}};
    for (const auto& [name, reason] : reasons) {
        TestQuests game;
        game.give(game.quest(7, MAINQUEST_ID, QUESTDOING));
        reason(game, true);
        game.pass(150s);
        reason(game, false);
        game.pass(100s);
        EXPECT_EQ(std::ranges::count(game.requests(), "Go()"), 0) << name;
        game.pass(40s);
        EXPECT_EQ(std::ranges::count(game.requests(), "Go()"), 1) << name;
    }

    TestQuests game;
    game.give(game.quest(7, MAINQUEST_ID, QUESTDOING, "击杀石魔" + game.link("sendluapack`Go")));
    reasons[0].second(game, true);
    game.pass(150s);
    EXPECT_EQ(std::ranges::count(game.requests(), "Go()"), 1) << "the quest's own boss is no reason";
}

TEST(AutoQuest, TheGatesOfTheMazeAndOfTheGuildsRealmAreNoWayOut) {
    const TemporaryFolder folder;
    const std::filesystem::path gates = folder.path / "gates.txt";
    std::ofstream{gates} << "id\tsrcmapid\n1\t1330\n2\t1331\n3\t1340\n4\t4100\n5\t4109\n6\t4110\n";
    TestCreatures game{[&] {
        Files::getme().assets = Files::getme().assets.with({{"assets/config/mydb_mapgate_tbl.txt", gates}});
    }};
    for (const auto& [map, isOpen] :
         {std::pair{1330, true}, {1331, false}, {1340, false}, {4100, false}, {4109, false}, {4110, true}}) {
        gamemap::getme().m_nMapID = map;
        EXPECT_EQ(mayLeadAway(TestQuests::link("sendluapack`Go")), isOpen) << map;
    }
}

TEST(AutoQuest, LeadsNobodyOffAMapWithoutGatesUnlessTheQuestIsDoneThere) {
    constexpr int island = 4711, questInstance = 4009;
    guide::guideManager& (*guides)() = guide::guideManager::getme;
    const std::pair<const char*, std::function<void(TestQuests&)>> triggers[] = {
        {"a guide's end", [&](TestQuests&) { guides().questMayGoOn(MAINQUEST_ID); }},
        {"a popup's end", [&](TestQuests&) { guides().functionPresented(); }},
        {"news", [](TestQuests& game) { game.change(7, QUESTCOMPLETED); }},
        {"the step", [](TestQuests& game) { MainPlayer::getme().setLevel(47), game.pass(11s); }},
        {"idling", [](TestQuests& game) { game.pass(245s); }},
    };
    for (const auto& [name, happens] : triggers)
        for (const int map : {int{TestMap::town}, island, questInstance}) {
            TestQuests game;
            game.give(game.quest(7, MAINQUEST_ID, QUESTDOING));
            gamemap::getme().m_nMapID = map;
            game.asked();
            happens(game);
            EXPECT_EQ(std::ranges::count(game.requests(), "Go()"), map == island ? 0 : 1) << name << " on " << map;
        }

    TestQuests game;
    gamemap::getme().m_nMapID = island;
    game.give(game.quest(7, MAINQUEST_ID, QUESTNEW));
    game.change(7, QUESTDOING, game.link("findpoint`4711`40`36"));
    EXPECT_TRUE(combat::AutoPlay::getme().destination()) << "that leads him nowhere else";
    game.give(game.quest(8, JINGYING_ID, QUESTNEW, game.link("findpoint`1002`14`35")));
    EXPECT_EQ(game.asked(), "") << "another quest";
    game.change(7, QUESTCOMPLETED, game.link("sendluapack`Go"));
    EXPECT_EQ(game.asked(), "Go()") << "it has brought him there";
}

TEST(AutoQuest, GoesOnAfterALostConnectionOnlyWhereItLed) {
    combat::AutoPlay& (*modes)() = combat::AutoPlay::getme;
    const std::string first = "0/5" + TestQuests::link("sendluapack`Go"), next = "1/5" + TestQuests::link("sendluapack`Go");
    const struct {
        const char* name;
        std::function<void()> before;
        Milliseconds wait;
        bool goesOn;
    } cases[] = {
        {"he stands where he likes", [] {}, 60s, false},
        {"the quest leads", [] { AutoQuest::getme().useRunticText(); }, 1s, true},
        {"and has news", // the goal may change during the walk
         [&] {
             AutoQuest::getme().useRunticText();
             Quests::getme().changeQuest(7, QUESTDOING, next);
         },
         1s, true},
        {"another quest leads", [&] { modes().setGiver(Giver::eliteQuest); }, 1s, false},
        {"his own hunt", [&] { modes().switchByHand(); }, 130s, false}, // the check for idle players must not lead him on either
    };
    for (const auto& c : cases) {
        TestQuests game;
        game.give(game.quest(7, MAINQUEST_ID, QUESTDOING, first));
        c.before();
        game.pass(20ms); // or the same request would be dropped as a repetition
        hud::Hud::getme().showBGPanel = true;
        game.comeBack({*Quests::getme().getQuestInfo(7)});
        game.pass(1s);
        EXPECT_EQ(std::ranges::count(game.requests(), "Go()"), 0) << "over an open window";
        hud::Hud::getme().showBGPanel = false;
        game.pass(c.wait);
        EXPECT_EQ(std::ranges::count(game.requests(), "Go()") > 0, c.goesOn) << c.name;
        EXPECT_EQ(modes().m_boAutoHoot(), c.name == "his own hunt"s);
    }
}

TEST(AutoQuest, AMainQuestThatEndedAsTheLineBrokeLeadsBackOnce) {
    TestQuests game{10};
    game.give(game.quest(7, MAINQUEST_ID, QUESTCOMPLETED));
    game.comeBack({});
    for (const int visits : {1, 0}) {
        PlayerController::getme().takeOver(PlayerController::TakeOver::joystick);
        game.pass(9900ms);
        EXPECT_EQ(std::ranges::count(game.requests(), "Go()"), 0);
        game.pass(200ms);
        EXPECT_EQ(std::ranges::count(game.requests(), "Go()"), visits);
        game.server.forget();
    }
}

TEST(AutoQuest, PopupsAndTheMainQuestsProgressLeaveAloneWhatOthersHaveOrdered) {
    enum News { popup, beginning, progress };
    for (const auto& [giver, isLedOn] :
         {std::pair{Giver::nobody, true}, {Giver::player, false}, {Giver::mainQuest, true}, {Giver::loopQuest, false}})
        for (const News news : {popup, beginning, progress}) {
            TestQuests game;
            game.give(game.quest(7, MAINQUEST_ID, news == beginning ? QUESTNEW : QUESTDOING));
            game.give(game.quest(8, RANDOMSTARQUEST_ID, QUESTDOING));
            game.pass(20ms);
            combat::AutoPlay::getme().setGiver(giver);
            PlayerActions::getme().struck();
            game.asked();
            if (news == popup) guide::guideManager::getme().functionPresented();
            else game.change(7, QUESTDOING);
            EXPECT_EQ(game.asked(), isLedOn ? "Go()" : "") << int(giver);
            game.change(7, QUESTCOMPLETED);
            EXPECT_EQ(game.asked(), "Go()") << int(giver);
        }
}

TEST(AutoQuest, TheCompletedMainQuestWaitsOnlyForAVisitThatHeHasOrderedHimself) {
    enum Doing { walksThere, fliesThere, talks, tapsTheRowBesideHim, leaves, looksAtAWindow, hunts, wasLedThere };
    for (const int level : {47, 60})
        for (const Doing doing :
             {walksThere, fliesThere, talks, tapsTheRowBesideHim, leaves, looksAtAWindow, hunts, wasLedThere}) {
            SCOPED_TRACE(formatText("%d at level %d", int(doing), level));
            TestQuests game{level};
            game.give(game.quest(7, MAINQUEST_ID, QUESTDOING));
            game.pass(20ms);
            combat::AutoPlay::getme().setGiver(doing == wasLedThere ? Giver::mainQuest : Giver::player);
            if (doing == walksThere) PlayerController::getme().goToNpc(2);
            else if (doing != fliesThere) PlayerActions::getme().sendclicknpc(1, {});
            if (doing == tapsTheRowBesideHim) combat::AutoPlay::getme().setGiver(Giver::player); // noted after the visit
            game.pass(20ms);
            if (doing == hunts) combat::AutoPlay::getme().switchByHand();
            if (doing == looksAtAWindow) openDialog("randomStarDialog");
            game.pass(doing == looksAtAWindow ? 15s : 100ms);
            game.asked();
            if (doing == fliesThere) travel::Travel::getme().excuteScript("findnpc`3");

            const bool waits = doing != hunts && doing != wasLedThere;
            game.change(7, QUESTCOMPLETED);
            if (doing == fliesThere) {
                game.server.forget();
                game.script("xfxreturn`findnpc`3");
            }
            if (doing == leaves) PlayerController::getme().takeOver(PlayerController::TakeOver::joystick);
            game.pass(waits ? 9s : 0s);
            EXPECT_EQ(game.asked(), waits ? "" : "Go()");
            EXPECT_EQ(dialogIsShown("randomStarDialog"), doing == looksAtAWindow);
            if (doing == looksAtAWindow) game.dialog("randomStarDialog").hide();
            game.pass(waits ? 21s : 0s);
            EXPECT_EQ(std::ranges::count(game.requests(), "Go()") > 0, waits && (doing != leaves || level == 47));
        }
}

TEST(Quests, AListFromAnotherServerIsComparedWithTheLast) {
    TestQuests game;
    const stQuestInfo kept = game.quest(7, MAINQUEST_ID, QUESTDOING);
    game.give(kept);
    game.give(game.quest(8, BRANCHTASK_ID, QUESTDOING));
    Session::getme().admit();
    std::vector<int> news;
    Scope scope;
    scope.listen(Quests::getme().updated, [&](const stQuestInfo& quest, Quests::News) { news.push_back(quest.id); });
    for (int time = 0; time < 2; ++time) game.server.push(stQuestLogin{1, {kept}});
    EXPECT_THAT(news, ElementsAre(8)) << "handed in meanwhile";
    EXPECT_FALSE(Quests::getme().getQuestInfo(8));
}

TEST(Quests, AnOldQuestThatALoginListLacksLeavesTheRowToTheCurrentOne) {
    TestQuests game;
    std::vector<stQuestInfo> current;
    for (const int type : {MAINQUEST_ID, BRANCHTASK_ID, RANDOMSTARQUEST_ID, WEIWANGTASK_ID, JINGYING_ID}) {
        game.give(game.quest(100 + type, type, QUESTDOING)); // its end is never told
        game.give(current.emplace_back(game.quest(200 + type, type, QUESTDOING)));
    }
    const std::vector<taskVO> rows = trackerRows();
    game.comeBack(current);
    EXPECT_TRUE(trackerRows() == rows);
}

TEST(AutoQuest, ARepeatedQuestWhoseAcceptanceGotLostLeadsOnWithTheNextList) {
    const auto destination = [] { return combat::AutoPlay::getme().destination(); };
    for (const int type : {RANDOMSTARQUEST_ID, JINGYING_ID}) {
        TestQuests game;
        const stQuestInfo quest = game.quest(8, type, QUESTDOING, game.link("findpoint`1002`14`35"));
        game.server.push(stQuestLogin{});
        Session::getme().admit();
        gamemap::getme().boisready = false;
        game.server.push(stQuestLogin{1, {quest}});
        EXPECT_TRUE(destination()) << "on foot, since nobody flies amid a login";

        PlayerController::getme().takeOver(PlayerController::TakeOver::joystick);
        game.comeBack({}); // another server, which knows no quests
        game.comeBack({quest});
        EXPECT_FALSE(destination()) << "he has had it before";
    }
}

TEST(AutoQuest, AQuestThatIsCompletedOnADeadLineEndsItsFightAndThePrestigeQuestFliesHomeOnce) {
    for (const int type : {BRANCHTASK_ID, WEIWANGTASK_ID})
        for (const bool hasOtherPlans : {false, true}) {
            TestQuests game;
            combat::AutoPlay& modes = combat::AutoPlay::getme();
            game.give(game.quest(8, type, QUESTDOING));
            modes.SetAutoAttack(true);
            Session::getme().admit();
            gamemap::getme().boisready = false;
            game.server.push(stQuestLogin{1, {game.quest(8, type, QUESTCOMPLETED, game.link("findpoint`1002`14`35"))}});
            EXPECT_FALSE(modes.m_boAutoHoot()) << type;
            if (hasOtherPlans) modes.SetAutoAttack(true);
            gamemap::getme().boisready = true;
            game.script("opendialog`control`11");
            game.asked();
            for (const bool isFirst : {true, false}) {
                game.pass(1s);
                const bool flies = type == WEIWANGTASK_ID && !hasOtherPlans && isFirst;
                EXPECT_EQ(game.asked().starts_with("fly:findpoint"), flies) << type;
                game.script("opendialog`control`11");
            }
        }
}

TEST(AutoQuest, ACompletedSideQuestEndsOnlyItsOwnFightUnlessItFliesHome) {
    const struct {
        const char* name;
        Giver giver;
        bool hunts, goesOn;
        int type = BRANCHTASK_ID;
        bool isListed = false; // in the open window of the prestige quests
        int loopStatus = QUESTDOING;
    } cases[] = {{"his hunt", Giver::player, true, true},
                 {"the main quest's fight", Giver::mainQuest, false, true},
                 {"the loop quest's fight", Giver::loopQuest, false, true},
                 {"the fight after the loop quest", Giver::loopQuest, false, true, BRANCHTASK_ID, false, QUESTCOMPLETED},
                 {"its own fight", Giver::player, false, false},
                 {"his hunt during a prestige quest", Giver::player, true, false, WEIWANGTASK_ID},
                 {"his hunt behind the window", Giver::player, true, true, WEIWANGTASK_ID, true}};
    for (const auto& c : cases) {
        TestQuests game;
        combat::AutoPlay& modes = combat::AutoPlay::getme();
        game.give(game.quest(8, RANDOMSTARQUEST_ID, c.loopStatus));
        game.give(game.quest(9, c.type, QUESTDOING, game.link("findpoint`1002`14`35")));
        if (c.hunts) modes.SetAutoAttack(true);
        modes.setAttacking(true);
        modes.setGiver(c.giver);
        PlayerActions::getme().struck();
        if (c.isListed) openDialog("FameTaskDialog");
        game.asked();
        game.change(9, QUESTCOMPLETED);
        EXPECT_EQ(modes.m_boAutoAttack(), c.goesOn) << c.name;
        EXPECT_EQ(game.asked().starts_with("fly:"), c.type == WEIWANGTASK_ID && !c.isListed) << c.name;
    }
}

TEST(AutoQuest, ARepeatedQuestsFightGoesOnUntilTheMainQuestLeadsHimAway) {
    const std::string leadsOn = TestQuests::link("sendluapack`Go"), nowhere = "升到四十级";
    const struct {
        int level;
        std::string mainGoal;
        bool hunts, goesOn;
    } cases[] = {{47, leadsOn, false, false}, {47, leadsOn, true, true}, {47, nowhere, false, true}, {48, leadsOn, false, true}};
    for (const auto& c : cases)
        for (const int type : {RANDOMSTARQUEST_ID, JINGYING_ID})
            for (const bool isLineLost : {false, true}) {
                SCOPED_TRACE(&c - cases);
                TestQuests game{c.level};
                combat::AutoPlay& modes = combat::AutoPlay::getme();
                game.give(game.quest(7, MAINQUEST_ID, QUESTDOING, c.mainGoal));
                game.give(game.quest(8, type, QUESTNEW, game.link("findpoint`1001`40`36`野狼")));
                game.script("findpoint`1001`40`36`野狼");
                if (c.hunts) modes.switchByHand();
                MapRoute::getme().ClearMapRoadPoint();
                if (isLineLost) game.comeBack({*Quests::getme().getQuestInfo(7), game.quest(8, type, QUESTCOMPLETED)});
                else game.change(8, QUESTCOMPLETED);
                game.asked();
                for (int second = 0; second < 11; ++second) {
                    game.pass(1s);
                    PlayerActions::getme().struck();
                }
                EXPECT_EQ(std::ranges::count(game.requests(), "Go()") == 0, c.goesOn);
                EXPECT_EQ(modes.m_boAutoAttack(), c.goesOn);
            }
}

TEST(AutoQuest, AttacksOnArrivalWhereItsLinkHasLedToMonstersThatItDoesNotName) {
    combat::AutoPlay& (*modes)() = combat::AutoPlay::getme;
    const std::string way = "findpoint`1002`46`27";
    enum Lead { there, here, nowhere, toAnNpc };
    for (const int type : {RANDOMSTARQUEST_ID, JINGYING_ID})
        for (const Lead lead : {there, here, nowhere, toAnNpc}) {
            TestQuests game;
            game.give(game.quest(8, type, QUESTDOING, game.link(way)));
            game.asked();
            PlayerController::getme().takeOver(PlayerController::TakeOver::joystick);
            const Giver quest = type == JINGYING_ID ? Giver::eliteQuest : Giver::loopQuest;
            if (lead == there) game.script(way);
            if (lead == there || lead == toAnNpc) modes().setGiver(quest);
            if (lead == toAnNpc) game.script("findnpc`3");
            game.server.push(TestMap::record(TestMap::field, {30, 30}));
            TestMap::finishLoading(game);
            game.pass(1s);
            if (lead == here) modes().setGiver(quest), game.script(way);
            EXPECT_EQ(modes().m_boAutoAttack(), isOneOf(lead, {there, here})) << type;
        }
}

TEST(StrongerGuide, KeepsWhatItOnceOfferedAndWhatHasExpired) {
    TestQuests game;
    game.server.push(UserSettings::withDefaults({}));
    const auto linksAt = [](int level) {
        std::vector<std::size_t> counts;
        for (const Suggestions& group : suggestAt(level)) counts.push_back(group.links.size());
        return counts;
    };
    EXPECT_THAT(linksAt(1), ElementsAre(3, 2));
    game.server.forget();
    linksAt(1);
    EXPECT_TRUE(game.server.sent<stUserSettingsEndecoder>().empty());

    EXPECT_THAT(linksAt(48), ElementsAre(3, 3, 3));
    EXPECT_TRUE(game.server.sent<stUserSettingsEndecoder>().back().boStrongMainTask);
    EXPECT_THAT(linksAt(1), ElementsAre(3, 3, 3)); // after a rebirth
}

}
