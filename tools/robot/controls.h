#pragma once

#include "engine/component/Q8Dialog.h"

// How a robot's script names a control: one or more parts with "/" between them. README.md has examples.
//
// A part is an id, a shown text in double quotes, or "*" for each control that lies directly in the one before. "#N" behind it takes the
// Nth that fits, in reading order. A later part is looked for in the control before it, then in that one's parent, and so on.

// These throw a std::runtime_error, with the reason, when no such control shows.
const Q8Dialog& shownDialog(std::string_view name);
const Q8Component& shownControl(std::string_view dialog, std::string_view path);

Point placeOfControl(std::string_view dialog, std::string_view path); // its middle; throws where a finger would not get to it

// The texts of the control and of all that it shows, without mark-up, with a blank between two.
std::string shownTexts(const Q8Component&);
