/*
 * Holds the tables of clothes and weapon colours as plain data, built afresh by two inline
 * functions that can be included from several sources. The rows combine a number with the looks
 * and costume, or the ramp, that belong to it.
 */
#pragma once

#include "Person.h"

constexpr Color fairSkin = rgb(0xfcdfc8);

// A player's clothes, for the map and for the large figure in dialogs.
struct Outfit {
    // A woman's number is that of the man's dress plus 100: 0 and 100, 1 and 101, 2 and 102.
    int dress;
    Looks looks;
    Costume costume;
};

inline std::vector<Outfit> outfits() {
    // Fields left out of a row take the defaults of their types, and named ones must follow the
    // order of declaration. Gems and armour are pointers to ramps, so the ramps must outlive the
    // list.
    return {
        {0,
         {.stern = 0.6},
         {.robe = rgb(0x3f7fd0), .hem = rgb(0x27509a), .trim = rgb(0xf2ead6), .sash = rgb(0xc8362a), .trousers = rgb(0xd9d2c2)}},
        {100,
         {.woman = true, .skin = fairSkin, .hair = rgb(0x3d2f3c), .hairdo = Hairdo::buns},
         {.robe = rgb(0xfff0ee),
          .hem = rgb(0xf0709a),
          .trim = rgb(0xd8406a),
          .sash = rgb(0xd8406a),
          .trousers = rgb(0xf4e9e2),
          .boots = rgb(0x9a2f48),
          .length = 0.68,
          .sleeves = 5,
          .gem = &material::jade}},
        {1,
         {.hairdo = Hairdo::ponytail, .stern = 1},
         {.robe = rgb(0xb02a24),
          .hem = rgb(0x7c1a18),
          .trim = rgb(0x3a2026),
          .sash = rgb(0xd23a2a),
          .armour = &material::gold,
          .cape = rgb(0xcc2f28)}},
        {101,
         {.woman = true, .skin = fairSkin, .hairdo = Hairdo::ponytail, .stern = 0.5},
         {.robe = rgb(0xf2f4fa),
          .hem = rgb(0x8f6ae0),
          .trim = rgb(0x5b3aa8),
          .sash = rgb(0x7a4ad8),
          .boots = rgb(0x4a3a78),
          .length = 0.48,
          .gem = &material::violet,
          .armour = &material::silver,
          .cape = rgb(0x7f56dc)}},
        // Dresses for the wardrobe dialog, in which players choose their looks.
        {2,
         {.hairdo = Hairdo::flowing, .stern = 0.3},
         {.robe = rgb(0xf6f8fa),
          .hem = rgb(0x6cc2b4),
          .trim = rgb(0x1f6f6a),
          .sash = rgb(0x1f6f6a),
          .length = 0.68,
          .sleeves = 7,
          .gem = &material::jade}},
        {102,
         {.woman = true, .skin = fairSkin, .hairdo = Hairdo::flowing},
         {.robe = rgb(0xf6f8fa),
          .hem = rgb(0x6cc2b4),
          .trim = rgb(0xc8362a),
          .sash = rgb(0xc8362a),
          .length = 0.95,
          .sleeves = 7,
          .shawl = rgb(0xe8566a)}},
    };
}

struct Blade {
    int weapon;
    // Being a reference, it lets a Blade be copied but not assigned, so a vector of blades cannot
    // be sorted in place.
    const Ramp& steel;
};

inline std::vector<Blade> blades() { return {{1, material::blue}, {2, material::red}}; }
