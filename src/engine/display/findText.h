#pragma once

#include "engine/display/TextField.h"

// The topmost text below this object that is drawn and holds the words, which may run over several lines, or null. Tests and robots
// find by it what has no name.
const TextField* findText(const DisplayObject& top, std::string_view words);
