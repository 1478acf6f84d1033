/*
 * Drives the rune dialog and the rune exchange dialog with taps and scripted answers, and compares
 * the exact requests that go out. The fixture wears rune 7 and puts rune 8 in the bag, and
 * `openOn` drops the requests made by opening, so that `sentSince` shows just what the following
 * steps caused. Many cases are about answers that come late, twice or for another rune, and must
 * not disturb what the player has chosen since.
 */
#include "ui/equipment/runes/RuneDialog.h"

#include "engine/component/Ink.h"
#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "game/items/tip/ItemTips.h"
#include "game/script/Questions.h"

#include <gmock/gmock.h>

namespace equipment {
namespace {

struct RuneScreens : testing::Test, items::TestItems {
    static constexpr int wood = 29101;
    enum Control { slotList = 199, bagList = 203, washButton = 25, confirmChange = 288, question = 287, rowPanel = 268 };
    enum RowControl { line = 15, activate = 283, change = 267 };
    using Sent = std::vector<std::string>;

    // The worn rune has three filled rows and the rune in the bag has none, so the two behave
    // differently when washed.
    RuneScreens() {
        subject = "RuneDialog";
        items::stItem worn = item(7, wood, items::EQUIP_RUNE_UP);
        worn.Nonpareils = {{50, 1, 9}, {31, 1, 9}, {92, 1, 9}};
        wear({worn});
        give({item(8, wood + 100, 0)});
    }

    // Rows count from 1, in the order of the panel's children; children that aren't rows are
    // skipped. A row that doesn't exist throws in `at`, but a missing control would be a null
    // dereference.
    Q8Component& inRow(int number, RowControl id) {
        std::vector<Row*> rows;
        control<Q8Panel>(rowPanel).eachControl([&](Q8Component& child) {
            if (auto* row = dynamic_cast<Row*>(&child)) rows.push_back(row);
        });
        return *rows.at(std::size_t(number - 1))->find(id);
    }
    void tapRow(int number, RowControl id) { tap(inRow(number, id).centreOnStage()); }
    void tell(int code, const std::string& data) {
        script(formatText("opendialog`RuneDialog`%d`%s", code, data));
        pass(500ms);
    }
    void tapFirstOf(Control list) { tap(control(list).toGlobal({50, 50})); }
    void tellCosts() {
        // The outer keys are the rows. The price of a change in row 2 comes as the text "60" while
        // the other rows have numbers, so both forms must be read.
        tell(2, R"({"1": {"1": 1, "2": 30, "3": 10}, "2": {"1": 2, "2": "60", "3": 20}, "3": {"1": 120, "2": 90, "3": 30}})");
    }
    void chooseFirstOf(Control list) {
        tapFirstOf(list);
        tellCosts();
    }
    // With five requests on record and three seen before, it returns the last two and sets `seen`
    // to 5. The record must not be cleared in between, or `seen` would point past its end.
    Sent sentSince() { // the requests since the previous call
        const Sent all = requests();
        return {all.begin() + std::exchange(seen, std::ssize(all)), all.end()};
    }
    void openOn(std::string page) {
        openDialog("RuneDialog", {.page = std::move(page)});
        pass(50ms);
        sentSince();
    }
    std::ptrdiff_t seen = 0;
};

TEST_F(RuneScreens, AHintChoosesThePageUnlessOneIsAskedFor) {
    // The essence alone must not create the dialog.
    tell(1, "5");
    EXPECT_FALSE(RuneDialog::live());
    // "jh" comes second in this message and its state 0 shows no dot, yet the washing page opens:
    // the order of the dialog's badges decides, not that of the message.
    script(R"(opendialog`IconTip`1`{"fw": {"fw": {"content": [{"t2": "hs", "st": 1}, {"t2": "jh", "st": 0}]}}})");
    openOn("");
    EXPECT_TRUE(dialogIsShown("RuneDialog", "wash"));
    EXPECT_FALSE(control<Q8TabButton>(2).hintPanel());
    EXPECT_TRUE(control<Q8TabButton>(6).hintPanel());
    closeDialog("RuneDialog");
    openOn("suits");
    EXPECT_TRUE(dialogIsShown("RuneDialog", "suits"));
}

TEST_F(RuneScreens, WashingSendsTheSelectedRuneAndRow) {
    openOn("wash");
    // No rune is selected yet, so this tap must leave no request.
    tap(washButton);
    chooseFirstOf(slotList);
    EXPECT_FALSE(dialogIsShown("itemshowpanel"));
    EXPECT_FALSE(inRow(4, activate).visible());
    tapRow(3, activate);
    tapRow(2, line);
    tap(washButton);
    // The arguments are the rune, 1 for worn or 0 for in the bag, the row, and 0 here where a
    // change sends 1. The row's own button names row 3, while the wash button uses the selected
    // row 2.
    EXPECT_EQ(sentSince(), (Sent{"clickRunePreperty(2)", "activeRuneExProperty(7,1,3,0)", "activeRuneExProperty(7,1,2,0)",
                                 "openActiveRunePanel()"}));
    tap(washButton); // refused until the first wash is answered
    EXPECT_EQ(sentSince(), Sent{});
    tell(5, "7");
    answer();

    chooseFirstOf(bagList); // this rune's first row is empty, so it can't be washed
    tap(washButton);
    tapRow(1, activate);
    EXPECT_EQ(sentSince(), (Sent{"clickRunePreperty(3)", "activeRuneExProperty(8,0,1,0)"}));

    // The selected rune disappears from the bag, so its rows must lose their buttons at the next
    // frame.
    give({});
    frame();
    EXPECT_FALSE(inRow(1, activate).visible());
}

TEST_F(RuneScreens, AnswersLeaveWhatThePlayerHasChosenSince) {
    openOn("wash");
    dealWithAll();
    chooseFirstOf(slotList);
    tap(washButton);
    // Rune 8 is selected when the answer about rune 7 arrives, and that answer must not bring rune
    // 7 back.
    tapFirstOf(bagList);
    tell(5, "7");
    answer();
    tapFirstOf(slotList);
    tellCosts(); // a late answer about the other rune
    EXPECT_FALSE(inRow(1, change).visible());
    dealWithAll();
    tellCosts();
    tapRow(2, line);
    tellCosts(); // the same answer again, as after a re-login
    sentSince();
    tap(washButton);
    // Row 2 is still selected although the costs came a second time.
    EXPECT_EQ(sentSince(), (Sent{"activeRuneExProperty(7,1,2,0)", "openActiveRunePanel()"}));
    tapFirstOf(bagList);
    tell(5, "7");
    answer();
    // Only the request for the rune just tapped goes out. The answer about rune 7 causes none of
    // its own.
    EXPECT_EQ(sentSince(), Sent{"clickRunePreperty(3)"});
}

TEST_F(RuneScreens, AChangeAsksWithThePriceOfItsOwnRow) {
    // The last argument, 1, marks a change; washing sends 0.
    const Sent changed{"activeRuneExProperty(7,1,2,1)"};
    const auto changeSecondRow = [this] {
        chooseFirstOf(slotList);
        tapRow(2, line);
        sentSince();
        tapRow(2, change);
    };
    openOn("wash");
    tell(1, "60"); // just enough
    changeSecondRow();
    EXPECT_NE(textOf(291).find(Ink{0x33FF00}("60")), std::string::npos);
    // Nothing may be sent before the question is confirmed.
    EXPECT_EQ(sentSince(), Sent{});

    chooseFirstOf(bagList); // the question was about the other rune
    EXPECT_FALSE(control(question).visible());

    changeSecondRow();
    // Makes later changes skip the question: the next one is sent at once. Reopening the dialog
    // brings the question back, as the last steps check.
    tap(290);
    server.close();
    tap(confirmChange);
    // Confirming without a line must keep the question open, so that the player can confirm again
    // after the return.
    EXPECT_TRUE(control(question).visible());
    pass(100ms);
    comeBack();
    sentSince();
    tap(confirmChange);
    EXPECT_FALSE(control(question).visible());
    EXPECT_EQ(sentSince(), changed);
    tell(5, "7");
    answer();
    changeSecondRow();
    EXPECT_EQ(sentSince(), changed);

    closeDialog("RuneDialog");
    openOn("wash");
    changeSecondRow();
    EXPECT_EQ(sentSince(), Sent{});
}

TEST_F(RuneScreens, AnOfferCostsItsFullPriceOnceTheBargainsAreUsedUp) {
    me().m_dwMoney = 20;
    openOn("wash");
    const auto offer = [this](int left) {
        tell(6, formatText(R"({"1": {"itemid": 29001, "huobitype": 2, "canbuycnt": %d, "need": 20, "yuanjia": 40}})", left));
        return std::pair{leadingInt(textOf(304)), control<Q8Label>(304).caption().format().colour == green};
    };
    // With money of 20 the bargain at 20 is covered and green. With no bargains left the price is
    // 40, which 20 doesn't cover.
    EXPECT_EQ(offer(1), std::pair(20, true));
    EXPECT_EQ(offer(0), std::pair(40, false));
    EXPECT_FALSE(control(307).visible());

    tap(296);
    // Two bargains are left and two purchases are made. The answer to the first says 1, but the
    // second is still under way, so 1 - 1 = 0 are left and the price is 40. Once the second is
    // refused, the 1 counts again and the price returns to 20.
    offer(2);
    for (int taps = 0; taps < 2; ++taps) {
        tap(305);
        pass(400ms);
    }
    EXPECT_EQ(offer(1), std::pair(40, false)) << "the answer to the first purchase doesn't know of the second";
    dealWithAll();
    pass(1s);
    EXPECT_EQ(textOf(304).substr(0, 2), "20") << "the second was refused";
}

TEST_F(RuneScreens, RecyclingNamesGroupsThatHaveSpareRunes) {
    openOn("recycle");
    // Rune 8 alone gives this button's group nothing to recycle. Adding rune 9 must enable it
    // after a frame.
    EXPECT_FALSE(control(80).enabled());
    give({item(8, wood + 100, 0), item(9, wood + 200, 1)});
    frame();
    for (const int button : {78, 80, 88}) tap(button);
    // The requests follow the taps: button 78 sends group 0, button 80 group 3 and button 88 sends
    // -1.
    EXPECT_EQ(sentSince(), (Sent{"runeRecycle(0)", "runeRecycle(3)", "runeRecycle(-1)"}));
}

TEST_F(RuneScreens, TheSuitsStopAtTheLastOpenOne) {
    constexpr int next = 130;
    openOn("suits");
    tell(3, "-1");
    EXPECT_TRUE(control(254).visible());
    dealWithAll();
    // Three taps from the first suit would lead to a fourth, but no request goes beyond 3, and the
    // button changes its picture.
    for (int i = 0; i < 3; ++i) {
        tap(next);
        pass(50ms);
    }
    EXPECT_EQ(control(next).getImageURL(), "rune_right2");
    EXPECT_FALSE(control(254).visible());
    for (const char* price : {"3", "4"}) { // each tap on `next` asked for a price
        tap(251);
        tell(3, price);
    }
    dealWithAll();
    tell(3, "5");
    tap(251);
    script("opendialog`control`10003`{}");
    // Of the three taps on 251 only one results in an exchange. The message 10003 afterwards makes
    // the page ask for the price again.
    EXPECT_EQ(sentSince(), (Sent{"RuneDuihuanGetNeed(2)", "RuneDuihuanGetNeed(3)", "RuneDuihuanGetNeed(3)", "RuneDuihuan(3)",
                                 "RuneDuihuanGetNeed(3)"}));
}

TEST_F(RuneScreens, ASuitsCostIsGreenFromJustEnoughEssenceOn) {
    const auto isCovered = [this] { return control<Q8Label>(249).caption().format().colour == green; };
    openOn("suits");
    // The cost of 200 is covered by 200 but not by 199. The colour must follow a change on either
    // side, so the essence and the cost are each changed alone.
    tell(1, "199");
    tell(3, "200");
    EXPECT_FALSE(isCovered());
    tell(1, "200");
    EXPECT_TRUE(isCovered());
    tell(3, "201");
    EXPECT_FALSE(isCovered());
    tap(130);
    EXPECT_EQ(textOf(249), "") << "that was the first suit's cost";
}

TEST_F(RuneScreens, AVoucherThatIsOpenedWithoutALineAsksForItsOffersLater) {
    give({item(5, 602, 0)});
    server.close();
    items::ItemTips::getme().perform(items::TipAction::use, *store().bag().find({5}));
    server.open();
    // With the line open again, the request for the offers that couldn't go out before must be
    // sent.
    Questions::getme().goOut();
    EXPECT_THAT(requests(), testing::Contains(testing::StartsWith("RuneExchangeDialog(")));
}

TEST_F(RuneScreens, ASecondListOfOffersReplacesTheFirst) {
    give({item(5, 602, 0)});
    openDialog("RuneExchangeDialog", {.argument = "5"});
    // The first list is an array and the second an object with numbered keys; both forms must be
    // accepted.
    script(R"(opendialog`RuneExchangeDialog`1`[{"id": 29101}, {"id": 29102}])");
    script(R"(opendialog`RuneExchangeDialog`1`{"1": {"id": 29203}})");
    frame();
    sentSince();
    tap("RuneExchangeDialog", 102);
    alertdialogmanager::getme().ok();
    // The arguments are the voucher and the rune. If the lists were joined, the first offer would
    // still be 29101.
    EXPECT_EQ(sentSince(), Sent{"exchangeRune(5,29203)"});
    script("opendialog`RuneExchangeDialog`2");
    EXPECT_FALSE(dialogIsShown("RuneExchangeDialog"));
}

}
}
