#pragma once

#include "pack/atlas.h"

// A texture for a pack: an atlas, or with `alone` a single drawing without a border.
struct PackSource {
    std::string name;
    std::vector<Drawing> drawings;
    bool alone = false;
};

Bytes writePack(const std::vector<PackSource>&);
