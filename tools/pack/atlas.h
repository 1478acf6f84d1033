#pragma once

#include "engine/display/Pack.h"

#include <string>
#include <vector>

// A picture as it was drawn: red, green, blue and alpha, premultiplied.
struct Drawing {
    std::string name;
    int width = 0, height = 0;
    Bytes pixels;
};

struct Atlas {
    int width = 0, height = 0;
    Bytes pixels;
    std::vector<PackedPicture> pictures;
};

// Trims the drawings and lays them out on the smallest texture that holds them. Each gets a border in which its edge is repeated, and
// no block of the compressed texture is shared by two, so neither sampling nor compression mixes neighbours. Throws when they don't fit.
Atlas makeAtlas(const std::vector<Drawing>&);
