#pragma once

#include "engine/component/Q8Dialog.h"

std::vector<Q8Dialog*> dialogsOnScreen();          // of all layers, in drawing order: later ones cover earlier ones
Q8Dialog* dialogOnScreen(std::string_view name);   // null if it isn't shown; an alert box is "alertdialog"
std::vector<std::string> namesOfDialogsOnScreen(); // in the same order

bool picturesHaveArrived(); // false while an atlas or a part of the map is loading

// The middle of a control, in stage coordinates. If several controls have this id, as in a list's rows, the first visible one
// counts. Throws if the control isn't visible or another dialog covers it.
Point placeToTap(std::string_view dialog, int id);
