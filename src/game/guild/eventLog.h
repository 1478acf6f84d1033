#pragma once

#include "game/guild/records.h"

namespace guild {

// The guild's events as mark-up, the newest first, in the device's local time.
std::string eventLogText(std::span<const stGuildEvent>);

}
