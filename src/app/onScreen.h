#pragma once

#include "engine/component/Q8Dialog.h"

// What the player sees and can tap, by the names that tests and robots use.

std::vector<Q8Dialog*> dialogsOnScreen();          // of all layers, in drawing order: later ones cover earlier ones
Q8Dialog* dialogOnScreen(std::string_view name);   // null if it isn't shown; an alert box is "alertdialog"
std::vector<std::string> namesOfDialogsOnScreen(); // in the same order

bool picturesHaveArrived(); // false while an atlas or a tile of the map is loading

// The middle of a control, in stage coordinates. If several rows have this id, the first visible one counts. Throws, with the reason, if a
// finger can't reach it.
Point placeToTap(std::string_view dialog, int id);
