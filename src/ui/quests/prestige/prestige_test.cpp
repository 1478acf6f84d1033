#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"
#include "game/guide/guideManager.h"
#include "game/quests/Quests.h"
#include "ui/quests/prestige/FameTaskDialog.h"

#include <gtest/gtest.h>

namespace quests {

namespace {

struct Prestige : testing::Test {
    using Ids = std::vector<int>;
    Prestige() { game.subject = "FameTaskDialog"; }

    static std::string questtab(std::vector<std::pair<int, int>> statusByKey) {
        std::string entries;
        for (const auto& [key, status] : statusByKey)
            entries += formatText(R"(%s"%d": {"questid": %d, "score": 5, "needrmb": %d, "status": %d, "questdbname": "q"})",
                                  entries.empty() ? "" : ",", key, 18000 + key, 10 * key, status);
        return '{' + entries + '}';
    }
    void fill(const std::string& quests, const std::string& steps = "{}") {
        game.script(formatText(R"(opendialog`FameTaskDialog`1`{"questtab": %s, "statustab": %s})", quests, steps));
        game.pass(100ms);
        game.server.forget();
    }
    Ids shownOf(Ids ids) {
        std::erase_if(ids, [&](int id) { return !game.control(id).isOnScreen(); });
        return ids;
    }

    TestClient game;
};

}

TEST_F(Prestige, SelectsTheLastQuestThatIsTakenAndOffersItsActions) {
    struct Case {
        std::vector<std::pair<int, int>> quests;
        Ids shown;
        const char* request;
    };
    const Case cases[] = {{{{1, -1}, {2, 1}, {3, -1}}, {34, 35, 41}, "finishPrestigeQuestByRmb(18002)"},
                          {{{3, 2}, {1, 1}}, {35}, "finishPrestigeQuest(18003)"},
                          {{{1, -1}, {2, -1}}, {22}, "recvivePrestigeQuest(18001)"},
                          {{{1, 3}, {2, -1}}, {}, nullptr},
                          {{{2, -1}}, {}, nullptr}};
    for (const Case& one : cases) {
        fill(questtab(one.quests));
        ASSERT_EQ(shownOf({22, 33, 34, 35, 41}), one.shown) << questtab(one.quests);
        if (!one.request) continue;
        game.answer();
        game.tap(one.shown.front());
        EXPECT_EQ(game.requests(), std::vector<std::string>{one.request});
    }
}

TEST_F(Prestige, ClosesOnceTheServerLeadsHimToHisQuest) {
    constexpr auto way = "findpoint`1001`40`36`野狼";
    const auto isOpen = [] { return dialogIsShown("FameTaskDialog"); };
    fill(questtab({{1, 1}}));
    game.script(way);
    EXPECT_TRUE(isOpen()) << "something else leads him";
    for (const int status : {QUESTCOMPLETED, QUESTDOING}) {
        fill(questtab({{1, status}}));
        game.tap(35);
        game.pass(100ms);
        EXPECT_TRUE(isOpen());
        game.script(way);
        EXPECT_EQ(isOpen(), status == QUESTCOMPLETED);
        game.dealWithAll();
    }
}

TEST_F(Prestige, ShowsThePriceOfTheQuestThatIsPaidFor) {
    fill(questtab({{1, 1}, {2, 1}, {3, -1}}));
    EXPECT_EQ(game.textOf(41), "花费 20 元宝");
    game.tap(game.control(3).toGlobal({100, 40})); // the first row
    EXPECT_EQ(game.textOf(41), "花费 10 元宝");
    game.tap(34);
    game.pass(400ms);
    game.tap(34); // again, before the answer
    game.pass(400ms);
    game.tap(game.control(3).toGlobal({100, game.control(9).height() + 40}));
    game.tap(34);
    EXPECT_EQ(game.requests(), (std::vector{"finishPrestigeQuestByRmb(18001)"s, "finishPrestigeQuestByRmb(18002)"s}));
}

TEST_F(Prestige, APlayersChoiceOutlastsANewList) {
    fill(questtab({{1, 1}, {2, 1}}));
    game.tap(game.control(3).toGlobal({100, 40})); // the first row
    fill(questtab({{1, 1}, {2, 2}}));
    game.tap(34);
    EXPECT_EQ(game.requests(), std::vector{"finishPrestigeQuestByRmb(18001)"s});
}

TEST_F(Prestige, ALateListLeavesTheTopUpInFront) {
    fill(questtab({{1, 1}}));
    openDialog("ChargeDialog");
    fill(questtab({{1, 1}}));
    EXPECT_EQ(Q8UIManager::shownDialogs(Layer::dialogs).back()->DialogName(), "ChargeDialog");
}

TEST_F(Prestige, TheTutorialGoesFromTheListOverTheSelectionToTheNextList) {
    guide::guideManager& guide = guide::guideManager::getme();
    const std::string offered = questtab({{1, -1}, {4, -1}});
    const auto tapRow = [this](float y) { game.tap(game.control(3).toGlobal({100, y})); };
    fill(offered);
    EXPECT_EQ(guide.CurGuideId, -1) << "only one main quest teaches it";

    game.server.push(stQuestCreate{{.id = 785, .queststatus = QUESTDOING}});
    fill(offered);
    EXPECT_EQ(guide.CurGuideId, 73);

    guide.SpecialGudeId = 80;
    tapRow(40);
    EXPECT_EQ(guide.CurGuideId, 73);
    tapRow(game.control(9).height() + 40);
    fill(offered);
    EXPECT_EQ(guide.CurGuideId, 80);

    guide.SpecialGudeId = 81;
    fill(questtab({{1, -1}, {4, 1}}));
    EXPECT_EQ(guide.CurGuideId, 81);
}

TEST_F(Prestige, RewardsAreClaimedEvenWithoutAQuest) {
    struct Case {
        const char* steps;
        double bar;
        Ids claimedMarks;
        std::vector<std::string> sent;
    };
    const Case cases[] = {{R"({"1": 2, "2": 1, "3": 0, "4": 0})", 50, {27}, {"getRewardByPrestigeScore(2)"}},
                          {R"({"1": 2, "2": 2, "3": 2, "4": 1})", 100, {27, 28, 29}, {"getRewardByPrestigeScore(4)"}},
                          {R"({"1": 0, "2": 0, "3": 0, "4": 0})", 0, {}, {}}};
    for (const Case& one : cases) {
        fill("{}", one.steps);
        EXPECT_EQ(game.control<Q8ProgressBar>(14).value(), one.bar);
        EXPECT_EQ(shownOf({27, 28, 29, 30}), one.claimedMarks);
        for (const int chest : {23, 24, 25, 26}) game.tap(game.control(chest).centreOnStage());
        EXPECT_EQ(game.requests(), one.sent);
    }
}

}
