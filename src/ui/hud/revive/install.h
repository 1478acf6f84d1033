/*
 * Declares the call that registers the dialog for a dead player.
 */
#pragma once

namespace hud {

void installRevive();

}
