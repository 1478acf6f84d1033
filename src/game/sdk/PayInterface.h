#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/types.h"

#include <string>
#include <vector>

// One way to top up.
struct ChargeOffer {
    static constexpr int ingotsPerYuan = 100;
    int type = 0;
    int rmb = 0;   // the price, in yuan
    i64 yb = 0;    // the ingots that it buys
    int index = 0; // offers are sorted by it
    int status = 0;
    double per = 0; // extra ingots; 0 or less for none
};

// Takes the player's money: on a payment page if there is one, else through the channel, the shop that distributes the game. The
// pay service then gives out an order number. The ingots always come from the game server. A desktop has no channel and says that it can't pay.
class PayInterface : public One<PayInterface, Lifetime::run> {
public:
    PayInterface();

    void init();                  // call it whenever the top-up dialog is created
    void pay(const ChargeOffer&); // through the channel, it starts no second order while one is under way

    // Call it with each gain of ingots. It reports the order of that amount, if there is one, as paid.
    void checkFinishPay(i64 moneyValue);

    std::string PAYURLSTATIC; // the payment page's address, a start parameter; empty: there is none
    bool chargetest = false;  // while set, every order through the channel costs one yuan; development builds only

    // The top-up dialog listens.
    Signal<bool /*locked*/> lockCell;           // true: an order is under way
    Signal<int /*result*/> UpdatedTransactions; // a purchase in the phone system's shop has ended; 0 is success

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

// What is sent to the payment page about the player.
struct Payer {
    std::string userId, token, appKey;
    std::string roleName, zoneId, trueZoneId;
    int level = 0, rebirths = 0;
};
// Empty for a channel that has no payment page, or that needs a token and has none. The address may hold that token: don't log it.
std::string paymentAddress(std::string_view page, const Payer&, int yuan);
