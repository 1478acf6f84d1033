#pragma once

namespace combat {

// Call each once, at the start.
void listenToCharacterState(); // values, purses, buffs and levels
void listenToLookChanges();
void listenToWorldState(); // notices at a given place, the carried treasure box, the player's ban

}
