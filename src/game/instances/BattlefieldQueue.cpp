#include "game/instances/BattlefieldQueue.h"

#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/script/orders.h"

namespace instances {

BattlefieldQueue::BattlefieldQueue() {
    scope.listen(MapLoader::getme().entered, [this](const auto&) {
        if (gamemap::getme().BoKuafuMap()) end(); // the battle has begun
    });
}

void BattlefieldQueue::signUp() {
    constexpr int longestWait = 60;
    if (!orderMore("Cross_SignUp")) return; // `order` may ignore a new attempt right after a refusal, but return true
    dropSecondTap();                        // the button that withdraws appears in the same place
    count.start(longestWait, [this](int left) {
        if (left == 0) orderAtEnd(ThisRole::getme(), "Cross_Calcel_SignUp");
        changed();
    });
    changed();
}

bool BattlefieldQueue::withdraw() {
    if (queued() && orderAtEnd(ThisRole::getme(), "Cross_Calcel_SignUp")) end();
    return !queued();
}

void BattlefieldQueue::end() {
    count.stop();
    changed();
}

}
