#pragma once

namespace combat {

// Call each once, at the start.
void listenToCharacterState(); // values, purses, buffs and levels
void listenToLookChanges();
void listenToWorldState(); // placed notices, the carried treasure, a ban

}
