#pragma once

#include "engine/display/TextField.h"

// The topmost visible text in `top` that contains the words, even across line breaks; null if there is none.
const TextField* findText(const DisplayObject& top, std::string_view words);
