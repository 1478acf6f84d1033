#pragma once

struct Realm;

namespace instances::server {

// The trial tower, whose floors are all map 4340: the player kills a few monsters within a time limit, and gets stars and boxes for it.
void installTrialTower(Realm&);

void installWinPointsRanking(Realm&); // of the cross-server battlefield

// In answer files, `coupons PRICE` takes PRICE gift coupons. If the player has too few, he gets a notice and the answer ends.
void installCoupons(Realm&);

}
