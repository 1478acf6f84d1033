#pragma once

#include "Canvas.h"

// One line of the tables that say what is drawn: the pack, the picture's name in it, its size, and who draws it.
struct Picture {
    std::string pack, name;
    int width, height;
    std::function<void(Canvas&)> draw;
    int detail = 2;
};
using Pictures = std::vector<Picture>;

Pictures panels();
Pictures buttons();
Pictures controls();
Pictures numbers();
Pictures icons();
Pictures backgrounds();
Pictures roles();
Pictures serverScreen();
