#include "game/items/BagState.h"

namespace items {

BagState::BagState() {
    onRelogin(scope, [this] { hintsChanged(); });
}

void BagState::processIconTip(const std::vector<HintEntry>& entries) {
    hintsCame = true;
    ofStall.reset();
    for (const HintEntry& entry : entries) {
        if (entry.t2 != "tw") continue;
        const bool isHint = entry.st == HintEntry::dot || (entry.st == HintEntry::number && entry.co != 0);
        ofStall = isHint ? std::optional{entry} : std::nullopt;
        if (entry.st != HintEntry::dot) twcnt = entry.st == HintEntry::number ? entry.co : 0;
    }
    hintsChanged();
}

}
