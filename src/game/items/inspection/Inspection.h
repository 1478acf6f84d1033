#pragma once

#include "game/items/Wearer.h"
#include "game/items/inspection/records.h"

namespace items {

// Another player, or his hero.
struct Inspected {
    std::string playerName, clanName; // plain texts, not mark-up
    int titleId = 0;
    Wearer wearer;
    std::vector<stItem> items; // may hold both the player's and his heroes'
};

// Asks what another player wears. The signal for the request's origin emits the reply.
class Inspection : public One<Inspection, Lifetime::run> {
public:
    using Origin = GetOtherPlayerInfoEncoder::Origin;
    Inspection();

    // `heroJob` 0 asks about the player himself.
    void requestOtherInfo(const std::string& playerName, int heroJob = 0, Origin = Origin::REQUEST_ORIGIN_LOOK);

    Signal<> lookRequested;
    Signal<const Inspected&> lookReplied, fameReplied, worshipReplied;

private:
    void onReply(const GetOtherPlayerInfoDecoder&);

    Scope scope;
};

}
