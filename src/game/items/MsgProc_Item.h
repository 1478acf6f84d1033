#pragma once

namespace items {

// Once, at the start: the item messages reach the store, and their refusals the player.
void listenToItemMessages();

}
