#pragma once

#include "engine/display/TextField.h"

// The topmost visible text among `top` and its descendants that contains the words, even across line breaks; null if there is none. Tests
// find controls without a name by their text.
const TextField* findText(const DisplayObject& top, std::string_view words);
