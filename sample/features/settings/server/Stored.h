#pragma once

#include "game/settings/records.h"
#include "server/Realm.h"

namespace settings::server {

// A role's settings. One that a player made begins without a record, and its client answers with the defaults.
struct Stored {
    explicit Stored(const SampleRole&);
    stUserSettingsEndecoder record{.boNewHuman = true};
};

}
