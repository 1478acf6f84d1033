#pragma once

#include <span>
#include <string>

// The bonuses for a wearer's equipment as a whole.
enum class SoulChain { strengthening, level, soulStones, legend };

struct SoulChainText {
    std::string title, body; // the body is mark-up
};
// `isMain`: the player's chain, else the hero's. The legend chain is always the player's.
SoulChainText describeSoulChain(SoulChain, bool isMain);

int positionsReaching(std::span<const int> levels, int level);
int wornLegendCount();
