#include "ui/widgets/SlidingEntry.h"

#include "game/creatures/sounds.h"

SlidingEntry::SlidingEntry(const std::string& layoutName, Manner manner)
    : SlidingDialog(layoutName, manner.exit), silent(manner.silent) {
    if (manner.closeButton != 0) get<Q8Button>(manner.closeButton).onTap([this] { hide(); });
    if (manner.hidesOnWalkingAway) anchor.emplace(*this);
}

void SlidingEntry::onSlideIn() {
    if (anchor) anchor->dropAtPlayer();
    if (!silent) playOpenDialogSound();
}
