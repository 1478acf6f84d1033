/*
 * Declares the call that registers the battlefield's dialogs.
 */
#pragma once

namespace instances {

void installBattlefield();

}
