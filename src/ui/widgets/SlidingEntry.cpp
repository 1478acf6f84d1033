#include "ui/widgets/SlidingEntry.h"

#include "game/creatures/sounds.h"
#include "game/script/WindowOrder.h"

SlidingEntry::SlidingEntry(const std::string& layoutName, Manner manner)
    : SlidingDialog(layoutName, manner.exit), manner(manner) {
    if (manner.closeButton != 0) get<Q8Button>(manner.closeButton).onTap([this] { hide(); });
}

// If the player has closed it, a late answer of the server must not show it again.
void SlidingEntry::setVisible(bool on) {
    if (!on || isOpen() || !WindowOrder::getme().staysClosed(typeid(*this))) SlidingDialog::setVisible(on);
}

void SlidingEntry::onSlideIn() {
    if (manner.hidesOnWalkingAway) anchor.dropAtPlayer();
    else anchor.dropNowhere();
    if (!manner.silent) playOpenDialogSound(*this);
}
