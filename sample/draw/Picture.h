#pragma once

#include "Canvas.h"

// A picture to be painted. `pack` names the file that will contain it:
//
//   "ui_shop"                    assets/res_and/textures/ui_shop.vmpk
//   "itemicons"                  assets/res_and/itemicons.vmpk; likewise "runeItems" and "grounditem"
//   "icon/bloodAtlas"            assets/icon/bloodAtlas.vmpk
//   "magic/magic_2002"           assets/res_and/magic/magic_2002.vmpk; likewise for any other folder
//   "magic/magic_2002/2002"      the atlas 2002 of that pack
//   "map/ani/mapani"             assets/res_and/map/ani/mapani.vmpk; here the folder is "map/ani"
//
// For a picture as large as the screen, make a pack with this one picture, and give both the same name.
// If `name` ends in ".png" or ".jpg", the picture is a single file, and `pack` is its folder: {"assets/icon", "mail.png", …}.
struct Picture {
    std::string pack, name;
    int width, height;
    std::function<void(Canvas&)> draw;
    int detail = 2;
};
using Pictures = std::vector<Picture>;

struct Job;

// Adds a table of pictures to the painting program: `const Painter paintsCoins{coins};`
struct Painter {
    explicit Painter(Pictures (*table)());
    explicit Painter(std::vector<Job> (*table)()); // for pictures whose size is known only after they are drawn; see jobs.h
};
