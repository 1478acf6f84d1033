#pragma once

#include "game/guild/records.h"

namespace guild {

// The guild's events as one mark-up text: a line each, the newest first, with the device's local time.
std::string eventLogText(std::span<const stGuildEvent>);

}
