#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/types.h"

#include <string>

// One way to top up.
struct ChargeOffer {
    static constexpr int ingotsPerYuan = 100;
    int type = 0;
    int rmb = 0;   // the price, in yuan
    i64 yb = 0;    // the ingots that it buys
    int index = 0; // offers are listed by this
    int status = 0;
    double per = 0; // ingots on top; 0 or less for none
};

// The seam to whoever takes the player's money. As it stands it is the desktop's, which can't, and says so. A phone build hands the
// client one that overrides `init` and `placeOrder`. The ingots always come from the game server.
class PayInterface : public One<PayInterface, Lifetime::run> {
public:
    virtual ~PayInterface() = default;

    virtual void init() {}        // called whenever the top-up dialog is built
    void pay(const ChargeOffer&); // on the payment page if there is one, else through the channel

    std::string PAYURLSTATIC; // the payment page's address, a start parameter; empty: there is none
    std::string appKey;       // the nine digits that the channel "ios_quillon" has issued

    // For the subclass to emit; the top-up dialog listens.
    Signal<bool /*locked*/> lockCell;           // an order is under way, or no longer
    Signal<int /*result*/> UpdatedTransactions; // a store's purchase has ended; 0 is success

protected:
    virtual void placeOrder(i64 fen);

private:
    void requestPay(const ChargeOffer&) const;
};

// What the payment page is told of the player.
struct Payer {
    std::string channelLabel, userId, token, appKey;
    std::string roleName, zoneId, trueZoneId;
    int level = 0, rebirths = 0;
};
// Empty for a channel that has no payment page, or that needs a token and has none. The address may hold that token: don't log it.
std::string paymentAddress(std::string_view page, const Payer&, int yuan);
