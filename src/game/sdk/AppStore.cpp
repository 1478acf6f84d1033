#include "game/sdk/AppStore.h"

#include "engine/runtime/Platform.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/log.h"

namespace {

NativeExtension* shop() { return SystemUtil::isIOS() ? Platform::getme().device() : nullptr; }

// The shop's events contain only a key. This asks the shop for the data of that key.
Json stored(std::string_view function, const std::string& key) {
    return key.empty() ? Json{} : askNative(shop(), function, {key});
}

IAPProduct readProduct(const Json& product) {
    return {.id = product.text("id", ""),
            .title = product.text("title", ""),
            .desc = product.text("desc", ""),
            .price = product.real("price", 0),
            .formattedPrice = product.text("formattedPrice", ""),
            .priceLocale = product.text("priceLocale", "")};
}

IAPTransaction readTransaction(const Json& transaction) {
    IAPTransaction read{.id = transaction.text("id"),
                        .productId = transaction.text("productId", ""),
                        .productQuantity = transaction.number("productQuantity", 1),
                        .date = transaction.number64("date", 0),
                        .state = transaction.number("state", IAPTransaction::purchasing),
                        .error = transaction.text("error", ""),
                        .receipt = transaction.text("receipt", ""),
                        .originalTransaction = {}};
    if (transaction.has("originalTransaction") && transaction["originalTransaction"].isObject())
        read.originalTransaction = std::make_shared<IAPTransaction>(readTransaction(transaction["originalTransaction"]));
    return read;
}

}

AppStore::AppStore() {
    if (const auto& device = Platform::getme().deviceExtension)
        scope.listen(device->status, [this](const std::string& code, const std::string& level) {
            if (const Handler handler = handlerOf(code)) (this->*handler)(level);
        });
}

AppStore::Handler AppStore::handlerOf(std::string_view statusCode) {
    constexpr std::pair<std::string_view, Handler> handlers[]{
        {"fetchProductsSuccess", &AppStore::onProducts},
        {"fetchProductsFailed", &AppStore::onNoProducts},
        {"transactionPurchased", &AppStore::onPurchased},
        {"transactionFailed", &AppStore::onFailed},
        {"transactionRestored", &AppStore::onRestored},
        {"restoreTransactionsComplete", &AppStore::onRestoreEnded},
        {"restoreTransactionsFailed", &AppStore::onRestoreFailed},
    };
    for (const auto& [code, handler] : handlers)
        if (code == statusCode) return handler;
    return nullptr;
}

bool AppStore::sends(std::string_view statusCode) { return handlerOf(statusCode) != nullptr; }

void AppStore::IAP_Init() { askNative(shop(), "IAP_init"); }
bool AppStore::IAP_canMakePayments() { return askNative(shop(), "IAP_canMakePayments").number() != 0; }

void AppStore::IAP_getProducts(const std::vector<std::string>& ids) {
    if (ids.empty() && shop()) productInformationReceived({});
    else askNative(shop(), "IAP_getProductInformation", {ids});
}

void AppStore::IAP_purchaseProduct(const std::string& productId, int quantity) {
    if (!productId.empty() && quantity > 0) askNative(shop(), "IAP_purchaseProduct", {productId, quantity});
}

void AppStore::IAP_restorePurchases() { askNative(shop(), "IAP_restoreTransactions"); }

std::vector<IAPTransaction> AppStore::IAP_getCurrentTransactions() {
    std::vector<IAPTransaction> all;
    for (const Json& transaction : askNative(shop(), "IAP_getCurrentTransactions").list())
        all.push_back(readTransaction(transaction));
    return all;
}

bool AppStore::IAP_finishTransaction(const std::string& id) {
    if (id.empty() || askNative(shop(), "IAP_finishTransaction", {id}).number() == 0) return false;
    for (Transactions* held : {&completePurchases, &failedPurchases, &restoredPurchases}) held->erase(id);
    return true;
}

void AppStore::finishAll(const Transactions& held) {
    for (const auto& [id, transaction] : Transactions{held})
        if (!IAP_finishTransaction(id)) filelog("store", "the shop refuses to finish a purchase of", transaction.productId);
}

// What the shop reports

void AppStore::onProducts(const std::string& key) {
    const Json found = stored("IAP_getStoredProductInformation", key);
    if (found.isNull()) return onNoProducts(key);
    std::vector<IAPProduct> products;
    for (const Json& product : found.list()) {
        const IAPProduct& read = products.emplace_back(readProduct(product));
        filelog("store", read.id + ' ' + read.title, read.formattedPrice);
    }
    productInformationReceived(products);
}

void AppStore::onNoProducts(const std::string&) {
    filelog("store", "the shop names no products");
    productInformationFailed();
}

std::optional<IAPTransaction> AppStore::fetch(const std::string& key, Transactions& into) {
    const Json found = stored("IAP_getStoredTransaction", key);
    if (found.isNull()) {
        filelog("store", "a transaction was reported and is not there");
        return {};
    }
    IAPTransaction transaction = readTransaction(found);
    return into[transaction.id] = std::move(transaction);
}

void AppStore::onPurchased(const std::string& key) {
    if (auto transaction = fetch(key, completePurchases)) transactionEnded({"transactionPurchased", std::move(transaction)});
}

void AppStore::onFailed(const std::string& key) {
    transactionEnded({"transactionFailed", fetch(key, failedPurchases)});
    finishAll(failedPurchases);
}

void AppStore::onRestored(const std::string& key) {
    if (auto transaction = fetch(key, restoredPurchases)) transactionEnded({"transactionRestored", std::move(transaction)});
}

void AppStore::onRestoreEnded(const std::string&) { restoreTransactionsComplete(); }
void AppStore::onRestoreFailed(const std::string& error) { restoreTransactionsFailed(error); }
