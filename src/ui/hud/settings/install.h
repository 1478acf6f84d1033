/*
 * Offers the registration of the settings dialog without exposing its class.
 */
#pragma once

namespace hud {

void installSettings();

}
