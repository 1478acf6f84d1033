/*
 * Declares the call with which `hud::install` adds the map dialog.
 */
#pragma once

namespace hud {
void installMaps();
}
