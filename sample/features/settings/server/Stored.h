#pragma once

#include "game/settings/records.h"
#include "server/Realm.h"

namespace settings::server {

// A role's settings. For a role that a player has made, the first record holds only `boNewHuman`, and the client replies with the defaults.
struct Stored {
    explicit Stored(const SampleRole&);
    stUserSettingsEndecoder record{.boNewHuman = true};
};

}
