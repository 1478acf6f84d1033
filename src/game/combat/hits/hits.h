#pragma once

namespace combat {

// Call it once, at the start. Hits and changes of health then show numbers, and the player is told of a refused attack.
void listenToHits();

}
