#include "ui/widgets/SlidingEntry.h"

#include "game/creatures/sounds.h"

SlidingEntry::SlidingEntry(const std::string& layoutName, Manner manner)
    : SlidingDialog(layoutName, manner.exit), manner(manner) {
    if (manner.closeButton != 0) get<Q8Button>(manner.closeButton).onTap([this] { hide(); });
}

void SlidingEntry::onSlideIn() {
    if (manner.hidesOnWalkingAway) anchor.dropAtPlayer();
    else anchor.dropNowhere();
    if (!manner.silent) playOpenDialogSound();
}
