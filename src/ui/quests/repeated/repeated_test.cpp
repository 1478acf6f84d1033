#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"
#include "game/creatures/TestCreatures.h"
#include "game/guide/guideManager.h"
#include "game/map/TestMap.h"
#include "game/quests/AutoQuest.h"
#include "game/quests/MeritReminder.h"
#include "game/settings/UserSettings.h"
#include "ui/quests/repeated/randomStarDialog.h"
#include "ui/widgets/itembox.h"

#include <gmock/gmock.h>

namespace quests {

namespace {

struct RepeatedQuest : testing::Test {
    using Ids = std::vector<int>;
    using Requests = std::vector<std::string>;
    static constexpr const char *offer = "randomStarDialog", *handIn = "randomStarOver", *elite = "JingYingQuest";
    const Requests nextOffer{"huanrenwu_dakaimianban()", "huanrenwu_huoquhuanshu(control`4)"};

    static stQuestInfo circle(int status, std::string_view goal = "") {
        return {.id = 5000, .questtype = RANDOMSTARQUEST_ID, .targetdis = goal, .queststatus = i8(status)};
    }
    Ids shownOf(std::string_view dialog, Ids ids) {
        std::erase_if(ids, [&](int id) { return !game.control(dialog, id).isOnScreen(); });
        return ids;
    }
    void open(std::string_view dialog, const Wish& wish = {}) {
        openDialog(dialog, wish);
        game.pass(400ms);
        game.server.forget();
    }
    Requests tap(std::string_view dialog, int id) {
        game.server.forget();
        game.tap(dialog, id);
        return game.requests();
    }
    void counts(const std::string& numbers) { game.script("opendialog`control`4+" + numbers); }
    void eliteState(const std::string& plane, const std::string& more = "") {
        game.script(formatText(R"(opendialog`JingYingQuest`1`{"plane": "%s", "shenyu": 2, "canBuyNum": "5"%s})", plane, more));
        game.pass(100ms);
    }
    void grantPrivilege() { player.m_BuffMap[806 + player.nJob()] = {}; }

    TestClient game;
    MainPlayer& player = MainPlayer::getme();
    combat::AutoPlay& modes = combat::AutoPlay::getme();
};

}

TEST_F(RepeatedQuest, APriceIsExactAndShowsWhetherItCanBePaid) {
    player.m_dwGold = 9000;
    player.m_dwBindGold = 1000;
    player.m_dwMoney = 20;
    const std::tuple<i64, i64, const char*, Ink> cases[] = {{9999, 5, "9999金币", green},
                                                            {10000, 0, "1万金币", green},
                                                            {19999, 0, "19999金币", red},
                                                            {0, 20, "20元宝", green},
                                                            {0, 21, "21元宝", red}};
    for (const auto& [gold, ingots, words, ink] : cases) {
        EXPECT_EQ(Price::firstOf(gold, ingots)->text(), words);
        EXPECT_EQ(Price::firstOf(gold, ingots)->ink(), ink) << words;
    }
    EXPECT_FALSE(Price::firstOf(0, 0));
}

TEST_F(RepeatedQuest, TheOfferShowsTheButtonsThatTheCountsAllow) {
    struct Case {
        const char *page, *counts;
        Ids shown;
    };
    const Case cases[] = {{"", "3+10+0+2", {26, 27, 29, 52, 53, 54}},
                          {"", "3+10+2+2", {26, 27, 29, 52, 53, 54}},
                          {"", "10+10+0+2", {29, 42, 48}},
                          {"", "10+10+2+2", {48}},
                          {"continue", "3+10+0+2", {26, 29, 33, 52, 53, 54}},
                          {"continue", "10+10+0+2", {26, 29, 33, 52, 53, 54}}};
    grantPrivilege();
    for (const Case& one : cases) {
        open(offer, {.page = one.page});
        counts(one.counts + "+15000+0"s);
        EXPECT_EQ(shownOf(offer, {26, 27, 29, 33, 42, 48, 52, 53, 54}), one.shown) << one.page << one.counts;
        EXPECT_EQ(game.textOf(offer, 53), "15000金币满星三倍");
        closeDialog(offer);
    }
}

TEST_F(RepeatedQuest, OnlyThePrivilegeOfTheOwnJobOffersTheOneKey) {
    player.m_BuffMap[806 + player.nJob() + 1] = {};
    open(offer);
    counts("3+10+0+2+0+20");
    EXPECT_EQ(shownOf(offer, {52, 53, 54}), Ids{});
    EXPECT_EQ(game.control(offer, 27).x(), 135);

    grantPrivilege();
    closeDialog(offer);
    open(offer);
    for (const int early : {27, 29, 52}) EXPECT_EQ(tap(offer, early), Requests{}) << "neither stars nor price are known yet";
    game.server.push(stQuestSendQuestInfo{.info = {.questtype = RANDOMSTARQUEST_ID, .star = 10}});
    counts("3+10+0+2+0+20");
    EXPECT_EQ(game.control(offer, 27).x(), 33);
    EXPECT_EQ(tap(offer, 52), Requests{"GongXunQuest_Onekey(0)"});
    EXPECT_EQ(tap(offer, 54), Requests{}) << "the price is that of the circle that was just paid";
    game.dealWithAll();
    EXPECT_EQ(tap(offer, 54), Requests{"GongXunQuest_Onekey(1)"});
    EXPECT_EQ(tap(offer, 27), Requests{"huanrenwu_jieshourenwu()"});
}

TEST_F(RepeatedQuest, TheBuyButtonWorksAgainWhenBuysAreLeft) {
    open(offer);
    counts("10+10+2+2+0+0");
    game.script(R"(opendialog`randomStarDialog`5`{"buycnt": 1, "needrmb": "30"})");
    EXPECT_THAT(game.textOf(offer, 48), testing::HasSubstr(red("30元宝")));
    player.m_dwMoney = 30;
    EXPECT_THAT(game.textOf(offer, 48), testing::HasSubstr(green("30元宝")));
    EXPECT_EQ(tap(offer, 42), (Requests{"huanrenwu_goumai(randomStarDialog`3)", nextOffer[0], nextOffer[1]}));

    closeDialog(offer);
    game.frame();
    game.server.close();
    game.server.forget();
    game.comeBack();
    EXPECT_THAT(game.requests(), testing::Not(testing::Contains(nextOffer[0]))) << "its answer would open it again";
}

TEST_F(RepeatedQuest, ATapForASecondPurchaseDoesNotAcceptTheFirst) {
    const auto tell = [this](std::string_view dialog, bool sells) {
        if (dialog == elite) return eliteState(sells ? "goumai" : "jeishou");
        game.server.push(stQuestSendQuestInfo{.info = {.questtype = RANDOMSTARQUEST_ID, .star = 2}});
        counts(sells ? "3+3+0+2+0+0" : "3+4+1+2+0+0");
    };
    for (const auto& [dialog, accept] : {std::pair{offer, 27}, {elite, 42}}) {
        if (dialog == offer) open(offer);
        tell(dialog, true);
        const Point finger = game.control(dialog, 42).centreOnStage();
        game.tap(finger);
        game.pass(200ms);
        tell(dialog, false);
        game.server.forget();
        for (int taps = 0; taps < 3; ++taps) {
            game.pass(400ms);
            game.tap(finger);
        }
        EXPECT_EQ(game.requests(), Requests{}) << dialog;
        game.pass(700ms);
        EXPECT_EQ(tap(dialog, accept).size(), 1u) << dialog;
        closeDialog(dialog);
    }
}

TEST_F(RepeatedQuest, AnOfferThatComesWhileTheLastOneSlidesOutBeginsAfresh) {
    game.server.push(stQuestCreate{circle(QUESTDOING, "findpoint`1002`30`31")});
    open(offer, {.page = "continue"});
    game.server.push(stQuestFinish{.id = 5000, .queststatus = QUESTFINISH});
    game.pass(100ms);
    game.script(R"(opendialog`randomStarDialog`5`{"buycnt": 1})");
    game.pass(1s);
    EXPECT_EQ(shownOf(offer, {27, 33, 42}), Ids{42});
}

TEST_F(RepeatedQuest, OffersLightTheirStarsAndTheFirstTwoBelowTenAskForTheGuide) {
    game.server.push(stUserSettingsEndecoder{});
    open(offer);
    for (const auto& [type, stars, lit] : {std::tuple{5, 12, 10}, {5, 3, 3}, {0, 7, 3}, {5, -1, 0}, {5, 9, 9}}) {
        game.server.push(stQuestSendQuestInfo{.info = {.questtype = type, .star = i8(stars)}});
        const auto isLit = [&](int id) { return game.control(offer, id).getImageURL() == "char_star1"; };
        const Ids panels{15, 14, 17, 18, 16, 19, 20, 21, 22, 23};
        EXPECT_EQ(std::ranges::find_if_not(panels, isLit) - panels.begin(), lit);
        EXPECT_EQ(std::ranges::count_if(panels, isLit), lit);
        EXPECT_EQ(game.control(offer, 29).enabled(), lit < 10) << "a refresh could only lose stars";
        game.pass(100ms);
    }
    EXPECT_EQ(game.requests(), (Requests{"NewPlayerBubble(7,0,0)", "NewPlayerBubble(7,1,0)"}));
    EXPECT_EQ(game.server.sent<stUserSettingsEndecoder>().back().exploitLeadTime, 2);
}

TEST_F(RepeatedQuest, ContinueTravelsOnlyToAnotherMap) {
    game.script("opendialog`control`11");
    struct Case {
        const char* goal;
        bool travels, closes;
    };
    const Case cases[] = {{"<a href='event:findpoint`1002`30`31'>野狼</a>", true, true},
                          {"<a href='event:findpoint`1001`30`31`野狼'>野狼</a>", false, true},
                          {"<a href='event:findnpc`5'>使者</a>", false, false}};
    for (const Case& one : cases) {
        game.server.push(stQuestCreate{circle(QUESTDOING, one.goal)});
        open(offer, {.page = "continue"});
        game.pass(doubleTapTime);
        const Requests sent = tap(offer, 33);
        EXPECT_EQ(sent.size(), one.travels ? 1u : 0u) << one.goal;
        if (!sent.empty()) { EXPECT_THAT(sent[0], testing::HasSubstr("1002~30~31~\"findpoint`1002`30`31\"")); }
        EXPECT_EQ(dialogIsShown(offer), !one.closes) << one.goal;
    }
}

TEST_F(RepeatedQuest, EachMultipleSendsItsRequest) {
    struct Case {
        const char* dialog;
        int button;
        const char* request;
    };
    const Case cases[] = {{handIn, 15, "huanrenwu_wanchengrenwu(1,randomStarOver`1)"},
                          {handIn, 21, "huanrenwu_wanchengrenwu(3,randomStarOver`1)"},
                          {handIn, 31, "huanrenwu_wanchengrenwu(6,randomStarOver`1)"},
                          {"randomOverOneKey", 15, "JinYin_Onekey(1)"},
                          {"randomOverOneKey", 16, "JinYin_Onekey(2)"}};
    player.setLevel(51);
    open(handIn);
    EXPECT_EQ(shownOf(handIn, {31, 32}), Ids{});
    player.setLevel(52);
    for (const Case& one : cases) {
        open(one.dialog);
        EXPECT_EQ(tap(one.dialog, one.button), Requests{one.request});
        game.pass(400ms);
        EXPECT_EQ(tap(one.dialog, one.button), Requests{}) << "its answer is still to come";
        closeDialog(one.dialog);
    }
}

TEST_F(RepeatedQuest, TheOneKeyChoiceClosesIfNothingTellsWhetherTheServerHasHeardIt) {
    for (const bool hasChosen : {false, true}) {
        open("randomOverOneKey");
        if (hasChosen) tap("randomOverOneKey", 16);
        TestMap::relogin();
        game.pass(400ms);
        EXPECT_EQ(dialogIsShown("randomOverOneKey"), !hasChosen);
    }
}

TEST_F(RepeatedQuest, AHandInLeadsToTheNextOfferUnlessTheMainQuestWaits) {
    struct Case {
        const char *result, *counts;
        int mainStatus;
        bool stays, offers, asks;
    };
    const Case cases[] = {{"1+1", "3+10", QUESTDOING, true, false, false},
                          {"1+2", "3+10", QUESTDOING, false, true, true},
                          {"1+2", "10+10", QUESTDOING, false, false, true},
                          {"1+2", "3+10", QUESTCOMPLETED, false, false, false}};
    for (const Case& one : cases) {
        game.server.push(stQuestCreate{{.id = 900, .queststatus = i8(one.mainStatus)}});
        counts(one.counts);
        open(handIn);
        game.script("opendialog`randomStarOver`"s + one.result);
        game.pass(1s);
        EXPECT_EQ(dialogIsShown(handIn), one.stays);
        EXPECT_EQ(dialogIsShown(offer), one.offers);
        EXPECT_EQ(game.requests(), one.asks ? nextOffer : Requests{});
        closeDialog(offer);
    }
    game.script("opendialog`randomStarOver`2");
    EXPECT_FALSE(dialogIsShown(handIn)) << "no script creates it";
}

TEST_F(RepeatedQuest, ASecondTapOnARewardBuysNothingOfTheNextOffer) {
    grantPrivilege();
    player.setLevel(52);
    for (const char* left : {"2+3", "3+3"})
        for (const int multiple : {15, 16, 21, 31}) {
            counts(left);
            open(handIn);
            const Point finger = game.control(handIn, multiple).centreOnStage();
            game.tap(finger);
            game.script("opendialog`randomStarOver`1+2");
            game.pass(1s);
            if (!dialogIsShown(offer)) game.script(R"(opendialog`randomStarDialog`5`{"buycnt": 2, "needgold": 500})");
            game.server.push(stQuestSendQuestInfo{.info = {.questtype = RANDOMSTARQUEST_ID, .star = 3}});
            counts(left + "+0+2+20000+0"s);
            game.pass(1s);
            ASSERT_EQ(shownOf(offer, {42, 52}).size(), 1u);
            game.server.forget();
            game.tap(finger);
            for (const std::string& request : game.requests()) EXPECT_EQ(request, "huanrenwu_shuaxingxingji()") << multiple;
            closeDialog(offer);
        }
}

TEST_F(RepeatedQuest, TheHandInGoesWhenTheWayBackFindsItDone) {
    game.server.push(stQuestCreate{circle(QUESTCOMPLETED)});
    open(handIn);
    for (const bool isDone : {false, true}) {
        TestMap::relogin();
        game.server.push(TestMap::record(TestMap::town, player.cell(), player.id()));
        game.server.push(isDone ? stQuestLogin{} : stQuestLogin{1, {circle(QUESTCOMPLETED)}});
        game.server.push(TestCreatures::player(player.id(), player.cell(), "我"));
        game.pass(1s);
        EXPECT_EQ(dialogIsShown(handIn), !isDone);
    }
}

TEST_F(RepeatedQuest, TheHandInAsksForThePendingGuideAndForThatOfTheMultiples) {
    struct Case {
        int pending, mainQuest, level;
        Requests asked;
    };
    const Case cases[] = {{46, 900, 62, {"NewPlayerBubble(46,1,0)"}},
                          {47, 753, 62, {"NewPlayerBubble(89,1,0)"}},
                          {71, 760, 63, {"NewPlayerBubble(71,1,0)"}}};
    for (const Case& one : cases) {
        player.setLevel(one.level);
        game.server.push(stQuestCreate{{.id = one.mainQuest, .queststatus = QUESTDOING}});
        guide::guideManager::getme().SpecialGudeId = one.pending;
        game.pass(100ms);
        game.server.forget();
        openDialog(handIn);
        EXPECT_EQ(game.requests(), one.asked);
        closeDialog(handIn);
    }
}

TEST_F(RepeatedQuest, AHandInSendsOneCompletedMainQuestOnItsWay) {
    game.script("opendialog`control`11");
    player.setLevel(60);
    for (const auto& [id, status, walksOn] :
         {std::tuple{759, QUESTDOING, false}, {759, QUESTCOMPLETED, true}, {758, QUESTCOMPLETED, false}}) {
        game.server.push(
            stQuestCreate{{.id = id, .targetdis = "<a href='event:sendluapack`Go'>使者</a>", .queststatus = i8(status)}});
        open(handIn);
        game.script("opendialog`randomStarOver`1+2");
        EXPECT_EQ(game.requests(), walksOn ? Requests{"Go()"} : Requests{}) << id << ", " << status;
        closeDialog(handIn);
    }
}

TEST_F(RepeatedQuest, TheDialogsOfTheNpcsGoWhenThePlayerWalksAway) {
    const MapCell start = player.cell();
    for (const char* dialog : {offer, handIn, elite}) {
        PlayerController::getme().goTo({TestMap::town, start});
        game.pass(5s);
        if (dialog == elite) eliteState("jeishou");
        else open(dialog);
        for (const int cells : {5, 6}) {
            PlayerController::getme().goTo({TestMap::town, start + MapCell{0, cells}});
            game.pass(5s);
            EXPECT_EQ(dialogIsShown(dialog), cells == 5) << dialog;
        }
    }
}

TEST_F(RepeatedQuest, TheEliteQuestAsksForItsGuidesAndStaysAwayDuringAnother) {
    for (const char* plane : {"jeishou", "goumai", "jieshu"}) eliteState(plane);
    EXPECT_EQ(game.requests(), (Requests{"NewPlayerBubble(39,1,0)", "NewPlayerBubble(44,1,0)"}));
    closeDialog(elite);

    static stGuideStep step; // must outlive the guide
    step.id = 40;
    step.guidetype = 1;
    step.dialog = offer;
    step.compType = "button";
    step.compIndex = "27";
    guide::guideManager& guide = guide::guideManager::getme();
    guide.guidedata = {&step, 1};
    open(offer);
    guide.SetStudyByIDFromSever(step.id);
    eliteState("jeishou");
    EXPECT_FALSE(dialogIsShown(elite));
    guide.closeForceGuide();
    eliteState("jeishou");
    EXPECT_TRUE(dialogIsShown(elite));
}

TEST_F(RepeatedQuest, TheReminderStaysAwayOnceItIsTicked) {
    for (const bool reminds : {true, false}) {
        game.server.push(stQuestCreate{circle(QUESTCOMPLETED)});
        game.pass(11s);
        ASSERT_EQ(dialogIsShown("GongXunTasktips"), reminds);
        if (!reminds) break;
        game.tap("GongXunTasktips", 26);
        game.tap("GongXunTasktips", 25);
    }
}

TEST_F(RepeatedQuest, TheReminderDoesNotCoverTheRevival) {
    const auto die = [this](bool dead) {
        game.server.push(CretLifestateChangeDecoder{.dwTempID = MainPlayer::getme().id(), .curLifeState = i8(dead)});
    };
    game.server.push(stQuestCreate{circle(QUESTCOMPLETED)});
    die(true);
    game.pass(15s);
    EXPECT_FALSE(dialogIsShown("GongXunTasktips"));
    die(false);
    game.passUntil([] { return dialogIsShown("GongXunTasktips"); });
    EXPECT_EQ(tap("GongXunTasktips", 24), Requests{}) << "he was tapping a monster there";
}

TEST_F(RepeatedQuest, TheReminderWaitsForTheEndOfAVisitToABoss) {
    game.server.push(stQuestCreate{circle(QUESTCOMPLETED)});
    game.pass(9s);
    TestMap::enter(game, TestMap::field);
    game.pass(2s);
    game.script(R"(opendialog`MyBossInfo`1`{"monid": 601, "flag": 1})");
    game.pass(20s);
    closeDialog("MyBossInfo"); // some panels hide at the tap that leaves, before the server's answer
    game.pass(2s);
    EXPECT_FALSE(dialogIsShown("GongXunTasktips"));
    TestMap::enter(game, TestMap::town);
    game.pass(11s);
    EXPECT_TRUE(dialogIsShown("GongXunTasktips"));
}

TEST_F(RepeatedQuest, EachStateOfTheEliteQuestHasItsButtons) {
    struct Case {
        const char *plane, *count;
        Ids shown;
        int button;
        Requests sent;
    };
    const Case cases[] = {{"jeishou", "2", {42, 86, 87}, 42, {"JY_JieQu_Quest()"}},
                          {"unheard", "2", {42, 86, 87}, 86, {"JinYin_Onekey(3)"}},
                          {"questUnFinish", "2", {42, 86, 87}, 42, {}},
                          {"jieshu", "2", {76}, 76, {"JY_lingJiang_Quest(0)"}},
                          {"jieshu", "2", {76}, 81, {"JY_lingJiang_Quest(3)"}},
                          {"goumai", "5", {42, 88}, 42, {"JY_BuyQuestNum()"}}};
    grantPrivilege();
    for (const Case& one : cases) {
        eliteState(one.plane);
        EXPECT_EQ(shownOf(elite, {42, 76, 86, 87, 88}), one.shown) << one.plane;
        EXPECT_EQ(game.textOf(elite, 53), one.count);
        game.answer();
        EXPECT_EQ(tap(elite, one.button), one.sent);
        EXPECT_FALSE(dialogIsShown(elite));
    }
}

TEST_F(RepeatedQuest, TheEliteQuestShowsOnlyTheRewardsOfItsLastMessage) {
    const auto cellsShown = [this] {
        int shown = 0;
        for (const int panel : {62, 63, 64})
            game.control(elite, panel).eachControl([&](Q8Component& cell) { shown += cell.isOnScreen(); });
        return shown;
    };
    eliteState("jeishou", R"(, "extra": {"1": {"index": 101}, "2": {"index": 102}, "3": {"index": 103}, "4": {"index": 104}},
        "jl": "<j><i id='7' co='none'/><i id='101' co='a'/><i id='102' co='b'/><i id='103' co='c'/></j>")");
    EXPECT_EQ(cellsShown(), 3);
    EXPECT_EQ(game.textOf(elite, 12) + game.textOf(elite, 61), "ab");

    eliteState("jeishou", R"(, "extra": {"1": {"index": 101}}, "jl": "<j><i id='101' co='d'/></j>")");
    EXPECT_EQ(cellsShown(), 1);
    EXPECT_EQ(game.textOf(elite, 12) + game.textOf(elite, 61), "d");
}

}
