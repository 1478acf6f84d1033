#pragma once

namespace items {

// Call it once, at the start.
void listenToItemMessages();

}
