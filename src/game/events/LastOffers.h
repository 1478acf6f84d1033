#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"

namespace events {

// The server's latest offers for two dialogs, which show them when they open again. Null until the first offer.
struct LastOffers : One<LastOffers, Lifetime::role> {
    Json refining, prayer;
};

}
