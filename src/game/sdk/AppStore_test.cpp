#include "game/sdk/AppStore.h"

#include "engine/runtime/TestDevice.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Shop : TestDevice {
    explicit Shop(Platform::System system = Platform::ios) {
        native.platform.system = system;
        scope.listen(store.productInformationReceived, [this](const std::vector<IAPProduct>& products) {
            heard.push_back(std::to_string(products.size()) + " products");
        });
        scope.listen(store.productInformationFailed, [this] { heard.emplace_back("no products"); });
        scope.listen(store.restoreTransactionsComplete, [this] { heard.emplace_back("restored"); });
        scope.listen(store.restoreTransactionsFailed,
                     [this](const std::string& why) { heard.push_back("not restored: " + why); });
        scope.listen(store.transactionEnded, [this](const AppStore::Outcome& outcome) {
            heard.push_back(outcome.type + ' ' + (outcome.transaction ? outcome.transaction->productId : "?"));
        });
    }
    std::vector<std::string> report(const std::string& code, const std::string& level = "k") {
        heard.clear();
        native.device.report(code, level);
        frame();
        return heard;
    }
    void hasTransaction(const std::string& id) {
        native.device.answers["IAP_getStoredTransaction"] = R"({"id": ")" + id + R"(", "productId": "ingots"})";
    }
    long finished(const std::string& id) {
        return std::ranges::count(native.device.calls, R"(IAP_finishTransaction(")" + id + "\")");
    }

    AppStore& store = AppStore::getme();
    std::vector<std::string> heard;
    Scope scope;
};

}

TEST(AppStore, TellsWhatTheShopReports) {
    Shop game;
    EXPECT_THAT(game.report("fetchProductsSuccess"), ElementsAre("no products"));
    game.native.device.answers[R"(IAP_getStoredProductInformation("k"))"] = R"([{"id": "a", "price": 6}, {"id": "b"}])";
    EXPECT_THAT(game.report("fetchProductsSuccess"), ElementsAre("2 products"));
    EXPECT_THAT(game.report("fetchProductsFailed"), ElementsAre("no products"));
    EXPECT_THAT(game.report("transactionPurchased"), IsEmpty());
    EXPECT_THAT(game.report("transactionFailed"), ElementsAre("transactionFailed ?"));
    game.hasTransaction("1");
    for (const char* code : {"transactionPurchased", "transactionFailed", "transactionRestored"})
        EXPECT_THAT(game.report(code), ElementsAre(code + std::string{" ingots"}));
    EXPECT_THAT(game.report("restoreTransactionsComplete"), ElementsAre("restored"));
    EXPECT_THAT(game.report("restoreTransactionsFailed", "why"), ElementsAre("not restored: why"));
}

TEST(AppStore, KeepsAPurchaseUntilTheShopHasFinishedIt) {
    Shop game;
    game.hasTransaction("bought");
    game.report("transactionPurchased");
    game.hasTransaction("failed");
    game.report("transactionFailed");
    EXPECT_EQ(game.finished("failed"), 1) << "unasked";
    game.store.finishCompletePurchases();
    game.native.device.answers["IAP_finishTransaction"] = "true";
    game.store.finishCompletePurchases();
    game.store.finishCompletePurchases();
    EXPECT_EQ(game.finished("bought"), 2) << "once refused, once done";
}

TEST(AppStore, IsAskedOnIOSOnly) {
    for (const Platform::System system : {Platform::desktop, Platform::android, Platform::ios}) {
        Shop game{system};
        game.native.device.answers = {{"IAP_canMakePayments", "true"},
                                      {"IAP_finishTransaction", "true"},
                                      {"IAP_getCurrentTransactions", R"([{"id": "1"}])"}};
        const bool isIOS = system == Platform::ios;
        game.store.IAP_Init();
        EXPECT_EQ(game.store.IAP_canMakePayments(), isIOS);
        game.store.IAP_getProducts({"a", "b"});
        game.store.IAP_getProducts({});
        game.store.IAP_purchaseProduct("a");
        game.store.IAP_purchaseProduct("", 1);
        game.store.IAP_purchaseProduct("a", 0);
        EXPECT_EQ(game.store.IAP_finishTransaction("1"), isIOS);
        game.store.IAP_restorePurchases();
        EXPECT_EQ(game.store.IAP_getCurrentTransactions().size(), isIOS ? 1u : 0u);
        EXPECT_EQ(game.heard.size(), isIOS ? 1u : 0u) << "an empty list is answered at once";
        if (!isIOS) EXPECT_THAT(game.native.device.calls, IsEmpty());
        else
            EXPECT_THAT(game.native.device.calls,
                        ElementsAre("IAP_init()", "IAP_canMakePayments()", R"(IAP_getProductInformation(["a","b"]))",
                                    R"(IAP_purchaseProduct("a",1))", R"(IAP_finishTransaction("1"))", "IAP_restoreTransactions()",
                                    "IAP_getCurrentTransactions()"));
    }
}
