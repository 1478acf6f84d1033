#pragma once

namespace combat {

// Switches a skill's automatic casting. Ignores a skill without such a switch. For a summon `on` is ignored: the given summon is
// switched on, and the other one off.
void switchMagic(int skill, bool on);

// Switches on the automatic casting of a new skill, except for the fire wall and the poison.
void skillMatered(int skill);

}
