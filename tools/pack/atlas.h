#pragma once

#include "engine/display/Pack.h"

#include <string>
#include <vector>

// A picture before packing. Its pixels are red, green, blue and alpha, premultiplied.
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

// Trims the drawings and lays them out on one texture, with borders, so that neighbours never mix. Throws if they don't fit.
Atlas makeAtlas(const std::vector<Drawing>&);
