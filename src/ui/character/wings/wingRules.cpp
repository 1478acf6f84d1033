#include "ui/character/wings/wingRules.h"

#include <algorithm>

namespace character {

CultivationStep::Action CultivationStep::action() const {
    if (feathers > 0) return advance; // the server also accepts fewer than a step needs
    if (awaitsResult && !purchasePending) return advance;
    if (!autoBuy) return lacksFeathers;
    if (purchasePending || !perStep || !price) return nothing;
    return *price * countToBuy() > ingots ? lacksIngots : buy;
}

int CultivationStep::countToBuy() const {
    const int wanted = perStep.value_or(0), held = std::max(exp, 0);
    return wanted > held ? wanted - held : 1;
}

}
