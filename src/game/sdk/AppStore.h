#pragma once

#include "engine/runtime/Json.h"
#include "engine/runtime/Scope.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct IAPProduct {
    std::string id, title, desc;
    double price;
    std::string formattedPrice, priceLocale;
};

struct IAPTransaction {
    enum State { purchasing, purchased, failed, restored };

    std::string id, productId;
    int productQuantity;
    i64 date; // milliseconds since 1970
    int state;
    std::string error;                                         // empty: none
    std::string receipt;                                       // never log it
    std::shared_ptr<const IAPTransaction> originalTransaction; // only of a restored one
};

// The phone system's own shop. Only iOS has it; elsewhere its calls do nothing. The game only lists the shop's products, and
// sells through the channel (PayInterface).
class AppStore : public One<AppStore, Lifetime::run> {
public:
    AppStore();
    static bool sends(std::string_view statusCode); // whether the shop sends this event of the device extension

    void IAP_Init();
    bool IAP_canMakePayments();
    void IAP_getProducts(const std::vector<std::string>& ids); // one of the next two signals follows
    Signal<const std::vector<IAPProduct>&> productInformationReceived;
    Signal<> productInformationFailed;

    void IAP_purchaseProduct(const std::string& productId, int quantity = 1);
    void IAP_restorePurchases();
    Signal<> restoreTransactionsComplete;
    Signal<const std::string& /*error*/> restoreTransactionsFailed;
    std::vector<IAPTransaction> IAP_getCurrentTransactions();

    // `type` is the status event's code. After a failure, `transaction` may be missing.
    struct Outcome {
        std::string type;
        std::optional<IAPTransaction> transaction;
    };
    Signal<const Outcome&> transactionEnded;

    // The shop reports a transaction again and again until this is called. Failed transactions are finished automatically.
    bool IAP_finishTransaction(const std::string& id); // false: the shop refuses
    void finishCompletePurchases() { finishAll(completePurchases); }
    void finishRestoredPurchases() { finishAll(restoredPurchases); }

private:
    using Transactions = std::map<std::string, IAPTransaction>; // by id

    void onProducts(const std::string& key);
    void onNoProducts(const std::string&);
    void onPurchased(const std::string& key);
    void onFailed(const std::string& key);
    void onRestored(const std::string& key);
    void onRestoreEnded(const std::string&);
    void onRestoreFailed(const std::string& error);
    using Handler = void (AppStore::*)(const std::string& level);
    static Handler handlerOf(std::string_view statusCode);

    std::optional<IAPTransaction> fetch(const std::string& key, Transactions& into);
    void finishAll(const Transactions&);

    Transactions completePurchases, failedPurchases, restoredPurchases;
    Scope scope;
};
