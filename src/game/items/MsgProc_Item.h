#pragma once

namespace items {

// Call it once, at the start. Item messages go to the store, refusals are shown to the player.
void listenToItemMessages();

}
