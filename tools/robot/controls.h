#pragma once

#include "engine/component/Q8Dialog.h"

// Finds controls by the paths that scripts use, such as `"金创药"/75#3`. README.md explains these paths.

// These throw a std::runtime_error with the reason if the dialog or the control isn't shown.
const Q8Dialog& shownDialog(std::string_view name);
const Q8Component& shownControl(std::string_view dialog, std::string_view path);

Point placeOfControl(std::string_view dialog, std::string_view path); // its middle; throws if a finger can't reach it

// All texts that are visible in the control, without mark-up, separated by blanks.
std::string shownTexts(const Q8Component&);
