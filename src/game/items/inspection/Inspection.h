#pragma once

#include "game/items/Wearer.h"
#include "game/items/inspection/records.h"

namespace items {

// Another player or its hero, as the server describes it.
struct Inspected {
    std::string playerName, clanName; // plain texts, not mark-up
    int titleId = 0;
    Wearer wearer;
    std::vector<stItem> items; // may hold both the player's and its heroes'
};

// Asks what another player wears. It keeps nothing: the reply goes to the signal of the request's origin.
//
//     Inspection::getme().requestOtherInfo(name); // the reply opens the equipment viewer
class Inspection : public One<Inspection, Lifetime::run> {
public:
    using Origin = GetOtherPlayerInfoEncoder::Origin;
    Inspection();

    // `heroJob` 0 asks about the player itself. An empty name sends nothing.
    void requestOtherInfo(const std::string& playerName, int heroJob = 0, Origin = Origin::REQUEST_ORIGIN_LOOK);

    Signal<> lookRequested;
    Signal<const Inspected&> lookReplied, fameReplied, worshipReplied;

private:
    void onReply(const GetOtherPlayerInfoDecoder&);

    Scope scope;
};

}
