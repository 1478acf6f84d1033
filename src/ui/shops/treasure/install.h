/*
 * Declares the single call that sets up the treasure hunt.
 */
#pragma once

namespace shops {

void installTreasureHunt();

}
