#pragma once

#include "Scene.h"

// Plants and rocks, which look a little different at each call. They block the cells that they need.

struct Leaves {
    Vec dark, light;
    bool falling = false; // some lie on the ground
};

namespace leaves {
constexpr Leaves green{hue(0x2f5a2c), hue(0x86ab48)}, deep{hue(0x1f4a34), hue(0x5c8f4c)};
constexpr Leaves blossom{hue(0xc85c84), hue(0xfcc8d4), true};
constexpr Leaves maple{hue(0x7c1c18), hue(0xd8622c), true}, ginkgo{hue(0x946418), hue(0xe0b844), true};
constexpr Leaves olive{hue(0x42562a), hue(0x9ca644)};
}

void tree(Scene&, Vec foot, float size, const Leaves&);
void pine(Scene&, Vec foot, float size);
void willow(Scene&, Vec foot, float size);
void bamboo(Scene&, Vec foot);
void bush(Scene&, Vec foot, float size, const Leaves&);
void tuft(Scene&, Vec foot, float height, Vec color);
void flowers(Scene&, Vec foot, Vec color);
void reeds(Scene&, Vec foot);
void lotus(Scene&, Vec at);
void carp(Scene&, Vec at);

void boulder(Scene&, Vec foot, Vec radii, const Finish&);
void stalagmites(Scene&, Vec foot, float height, Vec color);
void crystals(Scene&, Vec foot, float size, Vec color);
void mushrooms(Scene&, Vec foot, Vec color);
