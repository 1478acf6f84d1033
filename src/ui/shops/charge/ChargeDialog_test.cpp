/*
 * Drives the dialog as a server and a finger would, then compares the amounts that reached the
 * payment channel. The fixture opens the dialog with custom terms and two offers, tapCell starts a
 * purchase, and takeOrder answers the web request for the order, after which the channel gets its
 * call. `webRequests.asked` tells whether a tap has started an order at all.
 */
#include "ui/shops/charge/ChargeDialog.h"

#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"
#include "game/map/gamemap.h"

#include <gmock/gmock.h>

namespace shops {
namespace {

struct Charge : testing::Test, TestClient {
    static constexpr const char* customTerms = R"(opendialog`ChargeDialog`2`{"min": 100, "max": 5000, "per": "0.2"})";
    PayInterface& payment = PayInterface::getme();

    Charge() {
        native.platform.system = Platform::android;
        WebServices::getme().pay = "https://pay.test/";
        open();
    }
    void open() {
        script("opendialog`ChongZhiDialog");
        script(customTerms);
        // The offer of 30 comes first here but has the higher index, 10 against 9, so cell 0 is
        // the offer of 6 and cell 1 that of 30.
        script("opendialog`ChargeDialog`1+0#30#3000#10#1#0+0#6#600#9#1#0");
        pass(200ms);
    }
    std::vector<int> payments() {
        std::vector<int> amounts;
        for (const std::string& call : native.channel.calls) amounts.push_back(leadingInt(call.substr(call.find('(') + 1)));
        return amounts;
    }
    void takeOrder() {
        webRequests.answer("7");
        pass(600ms);
    }
    void tapCell(std::size_t place) {
        const auto& cells = ChargeDialog::getme().get<Q8TouchSheet>(8).getContents().children();
        // ASSERT_LT returns from this function only; the test itself goes on.
        ASSERT_LT(place, cells.size());
        tap(dynamic_cast<Row&>(*cells[place]).get<Q8Button>(14));
    }
};

TEST_F(Charge, ListsTheOffersByIndexAndThenTheCustomAmount) {
    for (const std::size_t place : {0, 1}) tapCell(place), takeOrder();
    tapCell(2);
    tap("ChargeDialog", 44);
    window.textTyped("999999");
    script(customTerms); // arrives while the player types
    pass(100ms);
    EXPECT_EQ(ChargeDialog::getme().get<Q8Label>(30).text(), "500000");
    // 999999 is over the maximum of 5000, so the first tap corrects it and the second is dropped
    // as part of a double tap. Only the tap after doubleTapTime pays.
    for (int i = 0; i < 2; ++i) tap("ChargeDialog", 38);
    EXPECT_THAT(webRequests.asked, testing::IsEmpty()) << "a double tap has only corrected the amount";
    pass(doubleTapTime);
    tap("ChargeDialog", 38);
    takeOrder();
    // In this mode the offer of 30 is charged as 100 instead of 3000.
    payment.chargetest = true;
    tapCell(1);
    takeOrder();
    EXPECT_THAT(payments(), testing::ElementsAre(600, 3000, 500'000, 100));
}

TEST_F(Charge, NoAmountIsPaidThatHasJustTakenThePlaceOfAnother) {
    script("opendialog`ChargeDialog`1+0#648#64800#10#1#0");
    // 200 ms after the list was replaced, a tap is still dropped; after another second of rest it
    // counts.
    pass(200ms);
    tapCell(0);
    EXPECT_THAT(webRequests.asked, testing::IsEmpty());
    pass(1s);
    tapCell(0);
    takeOrder();
    EXPECT_THAT(payments(), testing::ElementsAre(64'800));
}

TEST_F(Charge, TheLockEndsWithThePurchaseOrAfterEightSeconds) {
    payment.lockCell(true);
    pass(7s);
    // At 7 s the lock still holds, so no 600 appears in the result; at 8.1 s the next tap pays.
    tapCell(0);
    pass(1100ms);
    tapCell(1);
    takeOrder();
    payment.lockCell(true);
    payment.UpdatedTransactions(1);
    tapCell(1);
    takeOrder();
    EXPECT_THAT(payments(), testing::ElementsAre(3000, 3000));
}

TEST_F(Charge, ANewDialogLearnsThatAnOrderIsUnderWay) {
    tapCell(0);
    tap("ChargeDialog", 3);
    open();
    tapCell(1);
    EXPECT_TRUE(ChargeDialog::getme().get<Q8Panel>(20).visible());
    takeOrder();
    EXPECT_FALSE(ChargeDialog::getme().get<Q8Panel>(20).visible());
    EXPECT_THAT(payments(), testing::ElementsAre(600));
}

TEST_F(Charge, APaymentPageTakesThePlaceOfTheChannel) {
    payment.PAYURLSTATIC = "https://pay.test/";
    tapCell(0);
    EXPECT_THAT(window.browsed, testing::IsEmpty());
    // Until the session has its channel label and check parameters, a tap gives an alert and opens
    // no page.
    EXPECT_THAT(alertdialogmanager::getme().shown()->content, testing::HasSubstr("无法充值"));
    alertdialogmanager::getme().ok();
    Session::getme().channelLabel = "ios_main";
    Session::getme().szISPCheckParams = R"({"userId": 42})";
    tapCell(0);
    EXPECT_THAT(window.browsed, testing::ElementsAre(testing::StartsWith("https://pay.test/?user_id=42&")));
    EXPECT_THAT(webRequests.asked, testing::IsEmpty());
}

TEST_F(Charge, NobodyPaysOnAMapSharedBetweenServers) {
    gamemap::getme().m_nMapID = 4400;
    tapCell(0);
    EXPECT_EQ(shownNotice(), "跨服中不能使用该功能");
    EXPECT_THAT(webRequests.asked, testing::IsEmpty());
}

TEST_F(Charge, WhileTopUpIsOffItHidesButDoesNotShow) {
    script("opendialog`control`251`0");
    ChargeDialog::getme().hide();
    EXPECT_FALSE(dialogIsShown("ChargeDialog"));
    openDialog("ChargeDialog");
    EXPECT_FALSE(dialogIsShown("ChargeDialog"));
}

}
}
