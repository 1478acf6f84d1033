#include "game/items/soulChains.h"

#include "engine/config/BdfManager.h"
#include "game/items/effects.h"
#include <algorithm>

namespace items {

namespace {

Chain readChain(std::string_view section, int job, std::string_view levelKey, std::string_view effectKey) {
    const Json byJob = textJson(section, 1);
    const std::string key = toText(jobOrOwn(job));
    Chain chain;
    if (!byJob.isObject() || !byJob.has(key)) return chain;
    const Json steps = byJob[key];
    const auto add = [&](const Json& step) {
        chain.push_back({step.number(levelKey, 0), step.number("rlvl", 0), step.number(effectKey, 0)});
    };
    if (!steps.isObject()) std::ranges::for_each(steps.list(), add);
    while (steps.isObject() && steps.has(toText(chain.size()))) add(steps[toText(chain.size())]);
    return chain;
}

std::size_t stepsReached(const Chain& chain, int level) {
    return std::size_t(chain.rend() -
                       std::find_if(chain.rbegin(), chain.rend(), [&](const ChainStep& step) { return step.lvl <= level; }));
}

}

Chain strengthenChain(int job) { return readChain("strenSoulChain", job, "s", "i"); }
Chain soulStoneChain(int job) { return readChain("stoneSoulChain", job, "lvl", "eid"); }
Chain getLvlEffect(int job) { return readChain("lvlSoulChain", job, "lvl", "eid"); }

std::size_t getStrenSoulChainCfg(const Chain& chain, std::span<const int, 10> levels) {
    return std::min(stepsReached(chain, std::ranges::min(levels)), chain.size() - 1);
}

std::size_t getStoneSoulEffect(const Chain& chain, int total, bool wantsNext) {
    const std::size_t reached = stepsReached(chain, total);
    if (reached == 0) return 0;
    return wantsNext && total > chain[reached - 1].lvl ? std::min(reached, chain.size() - 1) : reached - 1;
}

i64 getBaseStrenEffectId(int job, int position) { return i64{textNumber("equipStrenEffId", position)} + (job - 1) * 1000; }

double getFightSoulFactor(int level) {
    const Fields<','> factors{text("fightSoulFactor", 1)};
    return level >= 1 ? factors.real(std::size_t(level - 1)) : 0;
}

}
