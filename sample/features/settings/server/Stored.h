#pragma once

#include "game/settings/records.h"
#include "server/Realm.h"

namespace settings::server {

// A character's settings. For a new character only `boNewHuman` is set, and the client replies with the defaults.
struct Stored {
    explicit Stored(const SampleRole&);
    stUserSettingsEndecoder record{.boNewHuman = true};
};

}
