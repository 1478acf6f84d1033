/*
 * Fits the shared rebirth page to the current hero. The control ids go to RebirthPage once, in the
 * constructor, and the overrides then supply the hero's experience and effects. Changes of level,
 * rebirth level or experience ask for a redraw, while a change of hero calls awaitCosts.
 */
#include "ui/hero/rebirth/HeroRebirthDialog.h"

#include "game/creatures/MainPlayer.h"
#include "game/hero/jobs.h"

namespace hero {

namespace {

RebirthControls rebirthControls() {
    return {.root = 9,
            .current = {.block = 243, .first = 299, .second = 301},
            .next = {.block = 302, .first = 303, .second = 305},
            .belowTop = {241},
            .topMark = 200,
            .bar = 203,
            .cultivation = 204,
            .requirement = 205,
            .currentProperties = 193,
            .nextProperties = 197,
            .rebirthButton = 198,
            .effect = 572,
            .exchangeGain = 214,
            .exchangesLeft = 215,
            .experienceCost = 235,
            .goldCost = 213,
            .exchangeButton = 230,
            .drawer = 206,
            .drawerButton = 231,
            .drawerWay = {.open = {722, 72}, .closed = {722, 632}},
            .pill = {.cell = 219, .name = 221, .currency = 220, .price = 223, .buy = 222},
            .superPill = {.cell = 225, .name = 227, .currency = 226, .price = 229, .buy = 228}};
}

}

HeroRebirthDialog::HeroRebirthDialog(Q8Dialog& frame)
    : RebirthPage(frame, {.name = "rebirth", .layout = "yx_zhuansheng", .into = 647, .deafUntilShown = true}, rebirthControls()) {
    Q8Panel& page = get<Q8Panel>(ids.root);
    // The clip ends at 633, one unit past the y of 632 that the drawer has when closed.
    page.clipRect = Rect{0, 0, page.width(), 633};
    MainPlayer& player = MainPlayer::getme();
    redraw.on(player.currentHeroLvl.changed);
    redraw.on(player.currentHeroRLvl.changed);
    redraw.on(player.heroExp.changed);
    listen(player.currentHeroJob.changed, [this](int) { awaitCosts(); });
}

i64 HeroRebirthDialog::experience() const { return MainPlayer::getme().heroExp; }

// The id passed in is the warrior's, and effectIdOfJob turns it into the one for the wearer's job
// with a stride of 1000. Without a valid hero job nothing is drawn. The qualified call is needed,
// as a plain one would call this override again.
void HeroRebirthDialog::showEffects(int warriorsEffectId) {
    constexpr int jobStride = 1000;
    const int job = wearer().job;
    if (isHeroJob(job)) RebirthPage::showEffects(effectIdOfJob(warriorsEffectId, job, jobStride));
}

}
