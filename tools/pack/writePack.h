#pragma once

#include "pack/atlas.h"

// A texture for a pack: an atlas, or one drawing alone, which then has neither border nor description.
struct PackSource {
    std::string name;
    std::vector<Drawing> drawings;
    bool alone = false;
};

Bytes writePack(const std::vector<PackSource>&);
