#pragma once

struct Realm;

namespace instances::server {

// The trial tower, whose floors are all map 4340: a few monsters against the clock, for stars and boxes.
void installTrialTower(Realm&);

void installWinPointsRanking(Realm&); // of the cross-server battlefield

// `coupons PRICE` takes so many gift coupons, or says that they are missing and ends the answer.
void installCoupons(Realm&);

}
