/*
 * Plays the server's part: sends script messages to the dialog, lets test time pass, and checks
 * the requests sent back, the notices and the controls by their ids. `Wonderful` opens the dialog
 * with a list of tabs, and `Wheel` builds on it with the wheel's tab filled. `open` empties the
 * request log through `news`, so a test sees what came after the opening.
 */
#include "app/TestClient.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Q8UIManager.h"
#include "game/creatures/MainPlayer.h"

#include <gmock/gmock.h>

namespace events {
namespace {

using testing::ElementsAre;

struct Wonderful : testing::Test, TestClient {
    static constexpr auto name = "WonderfulActDialog";

    Wonderful() { subject = name; }
    void tell(std::string_view message) {
        script(formatText("opendialog`WonderfulActDialog`%s", message));
        pass(100ms);
    }
    void open(std::string_view tabs) {
        tell("0");
        tell(formatText(R"(1`{"txt": "%s"})", tabs));
        news();
    }
    std::vector<std::string> news() { // the requests since the last call
        const std::vector<std::string> all = requests();
        // `exchange` yields the old count as the start and stores the new one: after 3 seen
        // requests and 5 in all, the last 2 come back.
        return {all.begin() + std::ptrdiff_t(std::exchange(seen, all.size())), all.end()};
    }
    std::size_t seen = 0;
};

TEST_F(Wonderful, OnlyCodes0And102CreateItAndTheLatterNeedsLevel50) {
    // These codes aren't in the early gate, so they don't even create the dialog.
    for (const auto code : {R"(1`{"txt": "1"})", "20", "101"}) tell(code);
    EXPECT_FALSE(Q8UIManager::getme().findDialog(name));
    // At level 49 code 102 is refused without a request; the single request at the end is from
    // level 50.
    for (const auto& [level, isOpen] : {std::pair{49, false}, {50, true}}) {
        MainPlayer::getme().setLevel(level);
        tell("102");
        EXPECT_EQ(dialogIsShown(name), isOpen) << level;
    }
    EXPECT_THAT(news(), ElementsAre("JingCaiSendShow()"));
}

TEST_F(Wonderful, AWantedTabIsChosenWhenTheListComes) {
    MainPlayer::getme().setLevel(50);
    open("9");
    const std::pair<std::function<void()>, std::string> ways[] = {
        {[this] { tell("20"); }, "EverydayBuyPanel()"},
        {[this] { tell("101"); }, "CZJJ_OpenPlane()"},
        {[] { openDialog(name, {.argument = "7"}); }, "RechargeOpen()"},
    };
    // Tabs 2 and 7 aren't in the list below, yet a wish has to win over its first known tab, 8.
    for (const auto& [want, asked] : ways) {
        want();
        pass(3s);
        news();
        tell(R"(1`{"txt": "99,8,1"})");
        EXPECT_EQ(news().front(), asked);
    }
    tell(R"(1`{"txt": ""})");
    EXPECT_FALSE(control(503).visible()) << "all have ended";
}

TEST_F(Wonderful, TheDailyPacksAreRenewedAtMidnightAndNotSoldMeanwhile) {
    open("1");
    // With 3 seconds left, the tap comes after about 2.3 s, when the sale is already closed, and
    // the end brings a request for new packs. With 0 the same tap buys pack 1.
    for (const int seconds : {3, 0}) {
        tell(formatText(R"(14`{"lefttime": %d, "1": {"index": 1, "leftcnt": 1, "rmb": 9}})", seconds));
        news();
        const Point buy = control(410).getComponent(411)->getComponent(412)->centreOnStage();
        pass(2200ms);
        tap(buy);
        pass(3s);
        EXPECT_EQ(news(), std::vector{seconds > 0 ? "EverydayBuyPanel()"s : "EverydayBuyPacks(1)"s});
    }
}

TEST_F(Wonderful, TheGrowthFundsHintIsAcknowledgedBeforeItsRequestOnceHintsHaveShown) {
    // Opens on tab 1, so that the growth fund is first chosen by the next list and its request is
    // the only news.
    open("1,2");
    tell(R"(1`{"txt": "2"})");
    EXPECT_THAT(news(), ElementsAre("CZJJ_OpenPlane()"));
    dialogOnScreen(name)->Close();
    script(R"(opendialog`IconTip`1`{"jchd": {"jchd": {"content": {"1": {"t2": "czjj", "st": 2, "co": 3}}}}})");
    open("1");
    tell(R"(1`{"txt": "2"})");
    EXPECT_THAT(news(), ElementsAre("TiShi_Set(jchd,jchd,czjj)", "CZJJ_OpenPlane()"));
}

TEST_F(Wonderful, AnActivityStaysWhereThePlayerLooksUntilHeTurnsToAnother) {
    std::string steps;
    for (int step = 1; step <= 20; ++step) steps += formatText(R"(, "%d": {"state": 0, "order": %d})", step, step);
    const auto tellSteps = [&] { tell(R"(15`{"lefttime": 9)" + steps + '}'); };
    open("10,12");
    tellSteps();
    auto& sheet = control<Q8TouchSheet>(465);
    sheet.ScrollToEnd();
    const Point end = sheet.offset();
    tellSteps();
    EXPECT_EQ(sheet.offset(), end);
    // Tabs are 72 apart, so y 108 is the middle of the second button.
    tap(control(11).toGlobal({100, 72 + 36})); // the second tab, which shares the panel
    tellSteps();
    EXPECT_EQ(sheet.offset().y, 0);
}

TEST_F(Wonderful, OneRankingPageServesIngotsAndResources) {
    constexpr auto data =
        R"({"introduce": "", "achieve": "5", "yuanbao": 7, "leftsec": 0, "rank": [{"name": "<b>"}], "item": {"1": {"needyuanbao": 9}}})";
    // The resource comes first, so the ingot case also proves that the shared page undoes the
    // hidden labels and the moved name.
    const struct {
        const char* tab;
        int code;
        bool isOfIngots;
        float nameAt;
    } cases[] = {{"16", 16, false, 490}, {"7", 6, true, 398}};
    for (const auto& one : cases) {
        open(one.tab);
        tell(formatText("%d`%s", one.code, data));
        for (const int label : {425, 426, 428}) EXPECT_EQ(control(label).visible(), one.isOfIngots) << label;
        for (const int label : {472, 473}) EXPECT_EQ(control(label).visible(), !one.isOfIngots) << label;
        Q8Component* first = nullptr;
        control(437).eachControl([&](Q8Component& row) { first = first ? first : &row; });
        const auto& player = static_cast<const Q8Label&>(*first->getComponent(434));
        EXPECT_EQ(player.text(), escapeMarkup("<b>"));
        EXPECT_EQ(player.x(), one.nameAt);
        EXPECT_EQ(first->getComponent(435)->visible(), one.isOfIngots);
    }
    // Code 5 belongs to tab 4 while tab 7 is chosen, so the 8 must not replace the 7.
    tell(R"(5`{"yuanbao": 8, "rank": []})");
    EXPECT_EQ(textOf(426), "7") << "late, and what was spent, not topped up";
}

struct Wheel : Wonderful {
    Wheel() { openWheel(); }
    void openWheel() {
        open("8");
        // Sector 1 has no `num` and counts as one item; 5000 is just enough to open the wheel.
        tell(
            R"(10`{"ljyuanbao": 5000, "djs": 9, "All": {"1": {"item": {"index": 200}}, "2": {"item": {"index": 617, "num": 5}}}})");
    }
    bool isAtRest() { return control(357).touchable; }
};

TEST_F(Wheel, TakesAsLongAtAnyFrameRate) {
    constexpr auto stepsToTheSecondSector = 281;
    for (const Milliseconds frameLength : {4ms, 20ms, 300ms}) {
        tell("12`2");
        // Sent without `tell`, whose 100 ms would be missing from `taken`. The spin lasts 281 * 16
        // = 4496 ms, so frames of 300 ms see its end at 4500.
        script("opendialog`WonderfulActDialog`13");
        Milliseconds taken{};
        for (; !isAtRest() && taken < 10s; taken += frameLength) {
            clock.pass(frameLength);
            frame();
        }
        EXPECT_GE(taken, stepsToTheSecondSector * 16ms);
        EXPECT_LE(taken, stepsToTheSecondSector * 16ms + frameLength);
        dialogOnScreen(name)->Close();
        openWheel();
    }
}

TEST_F(Wheel, APrizeIsAnnouncedOnceWithTheListAfterItsSpin) {
    // The second group lacks its count, so one row is expected.
    constexpr auto winners = "11`[12区]<b>+617+5+a+617+";
    tell("12`2");
    tell(winners);
    EXPECT_EQ(shownNotice(), "");
    tell("13");
    pass(5s);
    EXPECT_THAT(news(), ElementsAre("ZYZP_Plane0414()"));

    tell(winners);
    EXPECT_EQ(shownNotice(), "恭喜您获得5传送石");
    const auto rowTexts = [this] {
        std::vector<std::string> texts;
        control(321).eachControl([&](Q8Component& row) {
            row.eachControl([&](Q8Component& label) { texts.push_back(static_cast<Q8Label&>(label).text()); });
        });
        return texts;
    };
    EXPECT_THAT(rowTexts(), testing::UnorderedElementsAre(escapeMarkup("<b>"), "寻得:", "5传送石"));
    pass(10s);
    tell(winners);
    EXPECT_EQ(shownNotice(), "");
}

TEST_F(Wheel, SpinsToASectorThatIsToldOnlyAfterItsStart) {
    for (const auto& [sector, prize] : {std::pair{"2", "恭喜您获得5传送石"}, {"1", "恭喜您获得1黑铁矿"}}) {
        // In the first round no sector is known, so the wheel waits for it. In the second it
        // starts towards the old sector 2 and is re-aimed at 1.
        tell("13");
        tell(formatText("12`%s", sector));
        EXPECT_FALSE(isAtRest());
        pass(8s);
        EXPECT_TRUE(isAtRest());
        // The list names another prize, 1 of item 617, so the notice must come from the wheel's
        // own sector.
        tell("11`a+617+1+");
        EXPECT_EQ(shownNotice(), prize);
    }
}

TEST_F(Wheel, AsksAgainInsteadOfSpinningToNoSector) {
    for (const char* sector : {"0", "9"}) {
        tell(formatText("12`%s", sector));
        tell("13");
        EXPECT_TRUE(isAtRest());
        EXPECT_THAT(news(), ElementsAre("ZYZP_Plane0414()"));
    }
}

}
}
