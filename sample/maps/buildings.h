#pragma once

#include "Scene.h"

// Each building stands around `at`. At 0 degrees its front is to the south. A figure is about 2.5 cells high.

namespace tint {
constexpr Vec slate = hue(0x4e5966), teal = hue(0x3c6868), ochre = hue(0xb98434);
constexpr Vec vermilion = hue(0x9c3224), wood = hue(0x6a4228), paleWood = hue(0xa07c50), granite = hue(0x92938e);
constexpr Vec firelight = hue(0xffb060);
}

inline const Finish granite{made::stone, tint::granite}, darkWood{made::timber, tint::wood};

struct House {
    float width = 6.5, depth = 4;
    int storeys = 1;
    Vec tiles = tint::slate, frame = tint::wood;
    std::string sign = {};
};

void house(Scene&, Vec at, float degrees, const House&);
void pavilion(Scene&, Vec at, float degrees);
void pagoda(Scene&, Vec at, float degrees);
void archway(Scene&, Vec at, float degrees, const std::string& name);
void gateTower(Scene&, Vec at, float degrees, const std::string& name);
void townWall(Scene&, Vec from, Vec to);
void gardenWall(Scene&, Vec from, Vec to);
// At 0 degrees a bridge runs from north to south. Bridges are almost level, because figures on them aren't drawn higher.
void stoneBridge(Scene&, Vec at, float degrees, float length);
void plankBridge(Scene&, Vec at, float degrees, float length);
void balustrade(Scene&, const Path&);
void fence(Scene&, const Path&);
void lantern(Scene&, Vec centre);
void board(Scene&, Vec centre, float width, float height, const std::string& words, Vec color);
