#include "ui/shops/charge/ChargeDialog.h"

#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"
#include "game/sdk/channelSdk.h"

#include <gmock/gmock.h>

namespace shops {
namespace {

struct Charge : testing::Test, TestClient {
    struct Till final : PayInterface {
        void placeOrder(i64 fen) override { orders.push_back(fen); }
        std::vector<i64> orders;
    };
    Till& till = static_cast<Till&>(Client::current().put<PayInterface>(std::make_unique<Till>()));

    Charge() {
        script("opendialog`ChongZhiDialog");
        script(R"(opendialog`ChargeDialog`2`{"min": 100, "max": 5000, "per": "0.2"})");
        script("opendialog`ChargeDialog`1+0#30#3000#10#1#0+0#6#600#9#1#0");
        pass(200ms);
    }
    void tapCell(std::size_t place) {
        const auto& cells = ChargeDialog::getme().get<Q8TouchSheet>(8).getContents().children();
        ASSERT_LT(place, cells.size());
        tap(dynamic_cast<Row&>(*cells[place]).get<Q8Button>(14));
    }
};

TEST_F(Charge, ListsTheOffersByIndexAndThenTheCustomAmount) {
    tapCell(0);
    tapCell(1);
    tapCell(2);
    tap("ChargeDialog", 44);
    window.textTyped("999999");
    pass(100ms);
    EXPECT_EQ(ChargeDialog::getme().get<Q8Label>(30).text(), "500000");
    tap("ChargeDialog", 38);
    channelSdk::getme().chargetest = true;
    tapCell(1);
    EXPECT_THAT(till.orders, testing::ElementsAre(600, 3000, 500'000, 100));
}

TEST_F(Charge, TheLockEndsWithThePurchaseOrAfterEightSeconds) {
    till.lockCell(true);
    pass(7s);
    tapCell(0);
    pass(1100ms);
    tapCell(1);
    till.lockCell(true);
    till.UpdatedTransactions(1);
    tapCell(1);
    EXPECT_THAT(till.orders, testing::ElementsAre(3000, 3000));
}

TEST_F(Charge, APaymentPageTakesThePlaceOfTheChannel) {
    till.PAYURLSTATIC = "https://pay.test/";
    tapCell(0);
    EXPECT_THAT(window.browsed, testing::IsEmpty());
    Session::getme().channelLabel = "ios_main";
    Session::getme().szISPCheckParams = R"({"userId": 42})";
    tapCell(0);
    EXPECT_THAT(window.browsed, testing::ElementsAre(testing::StartsWith("https://pay.test/?user_id=42&")));
    EXPECT_THAT(till.orders, testing::IsEmpty());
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
