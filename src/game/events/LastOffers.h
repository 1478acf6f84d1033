#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"

namespace events {

// What the server last offered in these dialogs, which show it at once when they open again. Null until the first offer.
struct LastOffers : One<LastOffers, Lifetime::role> {
    Json refining, prayer;
};

}
