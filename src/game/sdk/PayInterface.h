#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/types.h"

#include <string>
#include <vector>

struct ChargeOffer {
    static constexpr int ingotsPerYuan = 100;
    int type = 0;
    int rmb = 0;   // the price, in yuan
    i64 yb = 0;    // the ingots that it buys
    int index = 0; // offers are sorted by it
    int status = 0;
    double per = 0; // a number of extra ingots; 0 or less for none
};

// Takes the player's money, on a payment page if there is one, else through the channel (the app shop that has delivered the
// game). The game server then adds the ingots.
class PayInterface : public One<PayInterface, Lifetime::run> {
public:
    PayInterface();

    void init();                  // call it whenever the top-up dialog is created
    void pay(const ChargeOffer&); // ignored while an order through the channel is under way

    // Call it when the player gains ingots. It reports the order of that amount as paid.
    void checkFinishPay(i64 moneyValue);

    std::string PAYURLSTATIC; // the payment page's address, a start parameter; empty: there is none
    bool chargetest = false;  // every order through the channel costs one yuan; development builds only

    Signal<bool /*locked*/> lockCell;           // true: an order is under way
    Signal<int /*result*/> UpdatedTransactions; // a purchase in the phone system's shop has ended; 0: success

private:
    struct PendingOrder {
        std::string orderId, userId;
        i64 virtualmoney;
        Milliseconds time;
    };

    void requestPay(const ChargeOffer&) const;
    void requestOrder();
    void orderAnswered(const RequestController::Reply&);
    void startPayment(const std::string& orderId);

    bool iapInited = false;
    std::vector<PendingOrder> pending; // the newest last
    Scope scope;
};

struct Payer {
    std::string userId, token, appKey;
    std::string roleName, zoneId, trueZoneId;
    int level = 0, rebirths = 0;
};
// Empty if the channel has no payment page, or if a needed token is missing. The address may contain that token: don't log it.
std::string paymentAddress(std::string_view page, const Payer&, int yuan);
