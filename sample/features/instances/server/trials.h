#pragma once

struct Realm;

namespace instances::server {

// The trial tower. On each floor (always map 4340) the player must kill a few monsters within a time limit.
void installTrialTower(Realm&);

void installWinPointsRanking(Realm&); // of the cross-server battlefield

// In answer files, `coupons PRICE` takes PRICE gift coupons. If the player has too few, he gets a notice and the answer ends.
void installCoupons(Realm&);

}
