#pragma once

#include "engine/component/Q8Dialog.h"

// What the player sees and can reach, in the names by which tests and robots know it.

std::vector<Q8Dialog*> dialogsOnScreen();          // of all layers, from the bottom up
Q8Dialog* dialogOnScreen(std::string_view name);   // or null; an alert box is "alertdialog"
std::vector<std::string> namesOfDialogsOnScreen(); // from the bottom up

bool picturesHaveArrived(); // no atlas and no tile of the map is on its way

// The middle of a control, on the stage; of rows that share an id, the first that shows. Throws, with the reason, where a finger
// would not get to it.
Point placeToTap(std::string_view dialog, int id);
