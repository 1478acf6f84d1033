#pragma once

#include <array>
#include <string>

// Directions on the map are numbered clockwise: 0 up, 1 up-right, 2 right, … 7 up-left.
struct MapStep {
    int x, y;
};
inline constexpr std::array<MapStep, 8> directionSteps{{{0, -1}, {1, -1}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}}};

// The nearest direction from the first cell to the second. 4 if they are the same cell.
int CalcTitleDir(int x1, int y1, int x2, int y2);

// Pads the number with zeros in front.
std::string ExtInt(int value, int digits);
