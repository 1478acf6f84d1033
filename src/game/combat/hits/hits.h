#pragma once

namespace combat {

// Once, at the start: hits and changes of life get their numbers, and the player hears of an attack that the server refused.
void listenToHits();

}
