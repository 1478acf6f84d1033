#pragma once

#include "engine/runtime/types.h"

#include <span>
#include <vector>

// Bonuses that depend on all of a wearer's equipment. Each step of a chain requires more. Job 0 means the main player's job.
namespace items {

struct ChainStep {
    int lvl = 0;  // the required level of each piece, or of all soul stones together
    int rlvl = 0; // required rebirths, in place of a level
    int effId = 0;
};
using Chain = std::vector<ChainStep>;

Chain strengthenChain(int job = 0);
Chain soulStoneChain(int job = 0);
Chain getLvlEffect(int job = 0);

// Both return an index into the chain, which must not be empty. If no step is reached, it is 0.
std::size_t getStrenSoulChainCfg(const Chain&, std::span<const int, 10> levels); // the next step, or the last one
// The last step with `lvl` <= `total`; if `wantsNext`, the first one with `lvl` >= `total`.
std::size_t getStoneSoulEffect(const Chain&, int total, bool wantsNext = false);

i64 getBaseStrenEffectId(int job, int position);
double getFightSoulFactor(int level); // 0 for a level that has no factor

}
