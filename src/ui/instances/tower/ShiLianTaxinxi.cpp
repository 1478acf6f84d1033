/*
 * Shows the state of the current floor and counts its time down. Code 1 loads new data and
 * restarts the clock; code 2 ends the floor. Data whose count already reaches the total also end
 * in finish(), after which leaving needs no confirmation.
 */
#include "ui/instances/tower/ShiLianTaxinxi.h"

#include "game/instances/trialTower.h"

namespace instances {

ShiLianTaxinxi::ShiLianTaxinxi() : Q8Dialog("shiliantaxinxi") {
    finishedMark.hide();
    onCode(0, [this] { show(); });
    onCode(1, &ShiLianTaxinxi::fill);
    onCode(2, &ShiLianTaxinxi::finish);
}

void ShiLianTaxinxi::fill(const Json& floor) {
    const int seconds = std::max(floor.number("sec"), 0), done = floor.number("curcnt"), needed = floor.number("totalcnt");
    leave.asks = true;
    finishedMark.hide();
    rewards.show(items::readRewards(floor["item"], "binding"));
    get<Q8Label>(7).setText(floor.text("tiaojian") + formatText("(%d/%d)", done, needed));
    timeBar.setMaxValue(floor.number("totalsec"));
    writeTime(seconds);
    // writeTime() has already run, so a cleared floor shows its time without passing through
    // tick(), which could darken stars.
    if (done >= needed) return finish();
    tick(seconds);
    clock.start(seconds, [this](int left) { tick(left); });
}

void ShiLianTaxinxi::writeTime(int seconds) {
    timeBar.setValue(seconds);
    get<Q8Label>(38).setText(tower::timeText(seconds));
}

// A star that is lost stays lost, even if the server grants more time.
void ShiLianTaxinxi::tick(int seconds) {
    // With 100 seconds left no star is lost yet; at 99 panel 41 goes dark, at 59 panel 40, at 1
    // panel 39.
    constexpr struct { int panel, lostBelow; } stars[] = {{41, 100}, {40, 60}, {39, 2}};
    writeTime(seconds);
    for (const auto& star : stars)
        if (seconds < star.lostBelow) get<Q8Panel>(star.panel).setBgImage("xxxd", "1");
}

void ShiLianTaxinxi::finish() {
    const auto guidesAfterAFloor = {78, 79};
    leave.asks = false;
    finishedMark.show();
    clock.stop();
    tower::resumeGuide(guidesAfterAFloor);
}

}
