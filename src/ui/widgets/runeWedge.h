#pragma once

#include "engine/component/Q8Component.h"
#include "game/items/numbering.h"

// Cuts a cell to the triangle of a worn rune, for drawing and for touches. The runes form a wheel, so rectangular cells would
// overlap.
inline void clipToRuneWedge(Q8Component& cell, int position) {
    constexpr Point wedges[][3] = {{{0, 124}, {104, 124}, {52, 0}}, {{0, 0}, {104, 0}, {52, 124}},
                                   {{0, 74}, {74, 0}, {125, 126}},  {{2, 0}, {126, 52}, {54, 124}},
                                   {{1, 56}, {125, 4}, {73, 128}},  {{1, 52}, {124, 0}, {124, 104}},
                                   {{0, 0}, {124, 52}, {0, 104}},   {{1, 126}, {55, 0}, {128, 74}}};
    const auto& [a, b, c] = wedges[position - items::EQUIP_RUNE_UP];
    cell.clipTriangle = {{a, b, c}};
}
