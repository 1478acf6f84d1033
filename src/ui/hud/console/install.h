/*
 * Registers the debug dialog with the dialog manager at start-up.
 */
#pragma once

namespace hud {

void installConsole();

}
