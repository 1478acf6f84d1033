/*
 * Feeds scripted server messages to the VIP window, the card window and the card's two prompts,
 * then checks what they show and which requests they send. A test passes messages in through
 * tellPage, tellCard or script, taps controls by number, and reads texts or the recorded requests.
 * Tests that expect an exact list of requests call server.forget() first, so that earlier traffic
 * doesn't count. tellPage and tellCard let 100 ms pass, so the checks that follow see the window
 * after it has dealt with the message.
 */
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/guide/guideManager.h"
#include "game/items/TestItems.h"
#include "ui/shops/vip/ZunGuiTeQuan.h"
#include "ui/shops/vip/prompts.h"

#include <gmock/gmock.h>

namespace shops {
namespace {

struct Vip : testing::Test, items::TestItems {
    static constexpr auto card = "ZunGuiTeQuan";

    Vip() {
        // Calls of tap, control and textOf that name no window mean this one; tests of the card
        // name it in each call.
        subject = "vipDialog";
        // The card is shown from this level on: at 42, one test expects it to stay hidden.
        me().setLevel(43);
    }
    void tellPage(int page, int level, int paid = 300, int needed = 1000) {
        // The level and the paid sum travel as strings, the page and the needed sum as numbers, so
        // the window has to read both forms.
        script(formatText(
            R"(opendialog`vipDialog`1`{"page": %d, "viplv": "%d", "curcash": "%d", "nextcash": %d, "status": 1, "subtab": {}})",
            page, level, paid, needed));
        pass(100ms);
    }
    void tellCard(int flag, int state = 1, int seconds = 0) {
        script(
            formatText(R"(opendialog`ZunGuiTeQuan`1`{"flag": %d, "state": %d, "sec": %d, "itemtab": {}})", flag, state, seconds));
        pass(100ms);
    }
    // This compares only the start, so "ZGTQ_Buy" counts "ZGTQ_Buy()", "ZGTQ_Buy(3)" and
    // "ZGTQ_BuyAll()" alike. Expecting zero for the short form therefore rules out all of them.
    long timesSent(std::string_view start) const {
        return std::ranges::count_if(requests(), [&](const std::string& sent) { return sent.starts_with(start); });
    }
};

TEST_F(Vip, TheProgressStaysWithinItsBounds) {
    const struct {
        int paid;
        float width;
        // The full bar is 990 wide: 300 of 1000 gives 297 with 700 lacking, while 1500 of 1000
        // stops at 990 and at 0 lacking.
        const char* lacking;
    } cases[] = {{300, 297, "700"}, {1500, 990, "0"}, {0, 0, "1000"}};
    for (const auto& c : cases) {
        tellPage(1, 1, c.paid);
        // An empty bar may be hidden or have no width; both count as 0.
        EXPECT_EQ(control(123).visible() ? control(123).width() : 0, c.width);
        EXPECT_EQ(textOf(15), c.lacking);
    }
}

TEST_F(Vip, PagesTurnWithinTheLevelsAndTheShownOneIsClaimed) {
    tellPage(11, 12);
    server.forget();
    for (const int button : {20, 20, 24}) tap(button);
    tellPage(12, 12);
    tap(24);
    // Of the four taps, only two lead to a request: one turn from page 11 to 12, and one claim for
    // page 12.
    EXPECT_THAT(requests(), testing::ElementsAre("VIP_ChangePlane(12)", "VIP_LingQu(12)"));
    script("opendialog`vipDialog`2");
    EXPECT_FALSE(control(24).enabled());
    EXPECT_EQ(textOf(24), text("btnText", 1));
}

TEST_F(Vip, ALateAnswerDoesNotTurnThePageBack) {
    tellPage(1, 4);
    dealWithAll();
    server.forget();
    // The wait makes the next tap count as a new one and not as half of a double tap.
    const auto turnOn = [this] {
        tap(20);
        pass(doubleTapTime);
    };
    for (int taps = 0; taps < 3; ++taps) turnOn();
    // The answer for page 2 comes when page 4 has already been requested. If it reset the page,
    // the next turn would ask for 3 again instead of 5.
    tellPage(2, 4);
    turnOn();
    EXPECT_THAT(requests(),
                testing::ElementsAre("VIP_ChangePlane(2)", "VIP_ChangePlane(3)", "VIP_ChangePlane(4)", "VIP_ChangePlane(5)"));
    for (const int page : {3, 4}) tellPage(page, 4);
    dealWithAll();
    tellPage(5, 4);
    tellPage(4, 4); // a page that nobody requested
    tap(24);
    EXPECT_EQ(requests().back(), "VIP_LingQu(4)");
}

TEST_F(Vip, ALatePageLeavesTheTopUpInFront) {
    openDialog(subject);
    openDialog("ChargeDialog");
    tellPage(1, 1);
    EXPECT_EQ(Q8UIManager::shownDialogs(Layer::dialogs).back()->DialogName(), "ChargeDialog");
}

TEST_F(Vip, ATopUpRenewsItsOffersAndTheShownPage) {
    tellPage(3, 4);
    openDialog("ChargeDialog");
    // This sets the balance that later changes are compared with; the requests it causes are
    // forgotten below.
    me().m_dwMoney = 100;
    pass(100ms);
    server.forget();
    // The same balance and a lower one must send nothing. Only the rise from 50 to 64850 renews
    // the page and the offers, once each.
    for (const u32 balance : {100, 50, 64'850}) me().m_dwMoney = balance;
    EXPECT_THAT(requests(), testing::ElementsAre("VIP_ChangePlane(3)", "chongzhitubiao_jilu(ChargeDialog`1)"));
    EXPECT_TRUE(control(24).enabled()) << "its gift can still be claimed";
}

TEST_F(Vip, TheTableShowsThreeLevelsAndMarksTheOwn) {
    // The three columns stay within levels 1 to 12: level 0 starts them at 1, and levels 11 and 12
    // both start them at 10. Level 0 has no column, so nothing is marked.
    const std::pair<int, const char*> cases[] = {
        {0, "VIP1 VIP2 VIP3"}, {4, "VIP4(当前) VIP5 VIP6"}, {11, "VIP10 VIP11(当前) VIP12"}, {12, "VIP10 VIP11 VIP12(当前)"}};
    for (const auto& [level, headings] : cases) {
        tellPage(1, level);
        tap(3);
        EXPECT_EQ(textOf(56) + ' ' + textOf(57) + ' ' + textOf(59), headings);
    }
}

TEST_F(Vip, SavedCardDataShowButBuyNothing) {
    tellCard(0);
    closeDialog(card);
    // The window opens here without a new message, so its button text comes from the earlier one.
    // Until the server has spoken again, a tap must not buy.
    openDialog(card);
    pass(100ms);
    EXPECT_EQ(ZunGuiTeQuan::getme().get<Q8Button>(10).text(), "激 活");
    tap(card, 10);
    EXPECT_EQ(timesSent("ZGTQ_Buy"), 0);
    tellCard(0);
    tap(card, 10);
    EXPECT_EQ(timesSent("ZGTQ_Buy"), 0) << "the second tap at the button that has opened the window";
    pass(1s);
    tap(card, 10);
    EXPECT_EQ(timesSent("ZGTQ_Buy()"), 1);
}

TEST_F(Vip, ARenewalAsksFirst) {
    // One second short of two days, less the second that passes, leaves 172798 seconds. Whole days
    // are rounded down, so the label says 1.
    tellCard(2, 1, 2 * 86400 - 1);
    pass(1s);
    EXPECT_EQ(ZunGuiTeQuan::getme().get<Q8Label>(11).text(), "剩余1天");
    tap(card, 10);
    EXPECT_EQ(timesSent("ZGTQ_Buy"), 0);
    tap(card, 34);
    // This second round comes before the server has answered the first purchase, so the count
    // stays at 1.
    tap(card, 10);
    tap(card, 34);
    EXPECT_EQ(timesSent("ZGTQ_Buy()"), 1);
    tellCard(2, 1, 86400);
    answer();
    tap(card, 10);
    tap(card, 34);
    EXPECT_EQ(timesSent("ZGTQ_Buy()"), 2);

    answer();
    tap(card, 10);
    tellCard(1); // the player has bought it at another prompt
    EXPECT_FALSE(control(card, 34).isOnScreen());
}

TEST_F(Vip, BelowItsLevelTheCardStaysHiddenAndGuidesNobody) {
    me().setLevel(42);
    tellCard(1, -1);
    EXPECT_EQ(shownNotice(), "等级不足");
    // The window exists and has taken the message, but isn't shown.
    ASSERT_TRUE(ZunGuiTeQuan::live());
    EXPECT_FALSE(dialogIsShown(card));
    EXPECT_EQ(timesSent("NewPlayerBubble(171"), 0);

    closeDialog(card);
    pass(3s); // else the next message would count as a late answer
    me().setLevel(43);
    tellCard(1, -1);
    // The message is repeated to check that the guide bubble is requested just once.
    tellCard(1, -1);
    EXPECT_TRUE(dialogIsShown(card));
    EXPECT_EQ(timesSent("NewPlayerBubble(171"), 1);
}

TEST_F(Vip, TheTrialIsUsedOnceHoweverItsTipGoes) {
    // The tip is confirmed, closed with the back key, or left alone until its time runs out.
    const std::function<void()> ways[] = {[&] { tap("TeQuantishi", 3); }, [&] { key(Key::back); }, [] {}};
    u64 id = 0;
    for (const auto& dismiss : ways) {
        server.forget();
        // Each round brings a card with a new id, so that it counts as another card.
        ++id;
        update(items::TYPE_BAG, item(id, TeQuantishi::trialCard, int(id)));
        pass(2s);
        EXPECT_EQ(timesSent("ZGTQ_ActivityTempUse"), 0);
        dismiss();
        pass(4s);
        EXPECT_EQ(timesSent("ZGTQ_ActivityTempUse"), 1);
        EXPECT_TRUE(dialogIsShown(card));
        closeDialog(card);
        answer();
    }
}

TEST_F(Vip, ALostLineDelaysTheTrial) {
    update(items::TYPE_BAG, item(1, TeQuantishi::trialCard, 0));
    pass(2s);
    server.close();
    tap("TeQuantishi", 3);
    EXPECT_TRUE(dialogIsShown("TeQuantishi")) << "his tap was refused";
    // The time after which an ignored tip would use the card passes while the line is down; the
    // request must wait for the return.
    pass(4s);
    EXPECT_EQ(timesSent("ZGTQ_ActivityTempUse"), 0);
    comeBack();
    EXPECT_EQ(timesSent("ZGTQ_ActivityTempUse"), 1);
}

TEST_F(Vip, TheBuyTipBuysOneOrAll) {
    for (const int kind : {0, 1}) {
        script(formatText(R"(opendialog`TeQuanBuyTip`1`{"price": 10, "name": "甲", "index": 3, "kind": %d})", kind));
        answer();
        EXPECT_THAT(TeQuanBuyTip::getme().get<Q8Label>(3).text(), testing::ContainsRegex("10元宝.*甲"));
        tap("TeQuanBuyTip", 5);
        // Kind 0 buys the single offer by its index, here 3; kind 1 buys all and sends no index.
        EXPECT_EQ(requests().back(), kind == 0 ? "ZGTQ_Buy(3)" : "ZGTQ_BuyAll()");
    }
}

}
}
