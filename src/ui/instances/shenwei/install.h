/*
 * Declares the function that registers the ShenWei dialogs.
 */
#pragma once

namespace instances {

void installShenWei();

}
