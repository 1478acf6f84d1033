/*
 * Declares the single call that sets up the HUD.
 */
#pragma once

namespace hud {

void install();

}
