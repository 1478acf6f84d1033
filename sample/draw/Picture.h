#pragma once

#include "Canvas.h"

// A picture to be painted: the pack (a file of pictures), the picture's name in it, its size, and the function that draws it. Several source files
// may add pictures to one pack. The pack's name decides where its file is:
//
//   "ui_shop"                    assets/res_and/textures/ui_shop.vmpk
//   "itemicons"                  assets/res_and/itemicons.vmpk; likewise "runeItems" and "grounditem"
//   "icon/bloodAtlas"            assets/icon/bloodAtlas.vmpk
//   "magic/magic_2002"           assets/res_and/magic/magic_2002.vmpk; likewise for any other folder
//   "magic/magic_2002/2002"      the atlas 2002 of that pack
//
// A pack's only picture, if named like the pack, becomes a texture of its own: for pictures as large as the screen.
// A name that ends in ".png" or ".jpg" makes a loose file, and `pack` is then its folder in the world: {"assets/icon", "mail.png", …}.
struct Picture {
    std::string pack, name;
    int width, height;
    std::function<void(Canvas&)> draw;
    int detail = 2;
};
using Pictures = std::vector<Picture>;

struct Job;

// Adds a table to the painting program that its file is part of: `const Painter paintsCoins{coins};`
struct Painter {
    explicit Painter(Pictures (*table)());
    explicit Painter(std::vector<Job> (*table)()); // for pictures whose size is known only after they are drawn; see jobs.h
};
