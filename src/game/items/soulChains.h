#pragma once

#include <span>
#include <vector>

// The bonuses that all of a wearer's equipment earns together, step by step. Job 0 stands for the main player, any other for the hero with that job.
namespace items {

struct ChainStep {
    int lvl = 0;  // what it requires: each piece's strengthening or level, or the sum of the soul stones
    int rlvl = 0; // rebirths, in place of a level
    int effId = 0;
};
using Chain = std::vector<ChainStep>;

Chain strengthenChain(int job = 0);
Chain soulStoneChain(int job = 0);
Chain getLvlEffect(int job = 0);

// Both return an index into the chain, which must not be empty.
std::size_t getStrenSoulChainCfg(const Chain&, std::span<const int, 10> levels); // the next step, or the last one
std::size_t getStoneSoulEffect(const Chain&, int total,
                               bool wantsNext = false); // the last step reached; `wantsNext`: the next, if `total` exceeds it

int getBaseStrenEffectId(int job, int position);
double getFightSoulFactor(int level); // 0 for a level that has no factor

}
