#pragma once

#include <span>
#include <string>

// The four bonuses that a wearer's equipment earns as a whole, as the player reads them.
enum class SoulChain { strengthening, level, soulStones, legend };

struct SoulChainText {
    std::string title, body; // the body is mark-up
};
// The legend chain is always the player's. Without a hero, the hero's chains use the player's job.
SoulChainText describeSoulChain(SoulChain, bool isMain);

int positionsReaching(std::span<const int> levels, int level);
int wornLegendCount();
