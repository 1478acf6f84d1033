/*
 * Declares the call that registers the trial tower's dialogs.
 */
#pragma once

namespace instances {

void installTrialTower();

}
