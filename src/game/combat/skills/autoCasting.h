#pragma once

namespace combat {

// Switches a skill's automatic casting, in the settings and, if the server repeats the skill, on the server. A skill without such
// a switch is ignored. Of the two summons one is always on: naming one chooses it, whatever `on` says.
void switchMagic(int skill, bool on);

// Switches on the automatic casting of a new skill, except for the fire wall and the poison.
void skillMatered(int skill);

}
