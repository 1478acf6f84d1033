/*
 * Declares the call that registers the popups for newly opened functions.
 */
#pragma once

namespace hud {

void installNewFunctions();

}
