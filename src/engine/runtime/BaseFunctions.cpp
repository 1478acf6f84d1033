/*
 * Turns a pair of map cells into a direction number, and a number into padded text.
 */
#include "engine/runtime/BaseFunctions.h"

#include <fmt/core.h>

#include <cmath>
#include <numbers>

int CalcTitleDir(int x1, int y1, int x2, int y2) {
    if (x1 == x2 && y1 == y2) return 4;
    // With x as the first argument, the angle runs clockwise from up: right gives π/2, which
    // becomes 2, and left gives -2, which the next line turns into 6.
    const double fromUp = std::atan2(double(x2) - x1, double(y1) - y2);
    return int(std::lround(fromUp * 4 / std::numbers::pi) + 8) % 8;
}

std::string ExtInt(int value, int digits) { return fmt::format("{:0{}}", value, digits); }
