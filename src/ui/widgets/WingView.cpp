/*
 * Fills a wing page with the standing of the worn wing, or with the state without one. A tap on
 * the activation button only sends the request and remembers that it went out. The next `show`
 * then emits `activated` and plays the sound. `show` and `showNoWing` both begin with `showParts`,
 * which swaps the controls of the two states.
 */
#include "ui/widgets/WingView.h"

#include "engine/component/Q8Label.h"
#include "game/creatures/sounds.h"
#include "game/script/orders.h"
#include "ui/widgets/attributeSheet.h"

WingView::WingView(Q8Dialog& dialog, WingControls controls, std::string activationRequest)
    : dialog(dialog), ids(std::move(controls)) {
    bar.setValue(0, 100);
    control(ids.activate).onTap([this, name = std::move(activationRequest)] { isJustActivated = order(name); });
}

void WingView::showParts(bool hasWing) {
    control(ids.activate).setVisible(!hasWing);
    control(ids.rows).setVisible(hasWing);
    for (const auto& [group, isShown] : {std::pair{&ids.withoutWing, !hasWing}, {&ids.withWing, hasWing}})
        for (const int id : *group)
            if (Q8Component* part = dialog.find(id)) part->setVisible(isShown);
}

void WingView::showNoWing() {
    showParts(false);
    showTier(dialog, ids.current.numeral, ids.current.word, 0);
}

void WingView::show(const items::stItem& wing, const WingStanding& is, const items::PropList& listed, int job) {
    showParts(true);
    // The exchange clears the mark, so later updates of the same wing don't announce it again.
    if (std::exchange(isJustActivated, false)) {
        activated();
        playActiveSound();
    }

    showStars(dialog, ids.firstStar, is.grade.stars);
    // A wing of level 0 gets tier 0, as `showNoWing` does.
    showTier(dialog, ids.current.numeral, ids.current.word, wing.dwLevel > 0 ? is.grade.tier : 0);
    preview.setLook(is.look);
    power.setText(is.now ? toText(items::getFightPower(*is.now, job)) : "");
    // Null means that no next level is passed for comparison, as for a hero's wing of level 91.
    properties.show(listed, is.now, is.showsGains ? is.nextLevel : nullptr);
    dialog.get<Q8Label>(ids.experience).setText(fractionText(wing.curExp, wing.maxExp));
    bar.setValue(wing.curExp, wing.maxExp);

    showTier(dialog, ids.next.numeral, ids.next.word, is.showsNextTier ? is.grade.tier + 1 : 0);
    nextPreview.setLook(is.nextLook);
    // `nextPower` keeps its last number when there is no next tier, so its control must be hidden
    // then.
    control(ids.next.power).setVisible(is.showsNextTier && is.nextTier);
    if (is.nextTier) nextPower.setNumber(items::getFightPower(*is.nextTier, job));
}
