/*
 * Runs two timed bars that the server starts by message, one for worship and one for idling. Both
 * start only in a safe zone, while a message to close is obeyed anywhere. A worship fills its bar
 * in ten seconds and counts its experience into a running total; `endWorship` resets that total.
 * An idle run takes two seconds and hides its own panel.
 */
#include "ui/hud/frame/IdleBars.h"

#include "game/creatures/roleModels.h"
#include "game/map/gamemap.h"

namespace hud {

IdleBars::IdleBars(Q8Dialog& frame) : HudPage(frame) {
    frame.addChild(idlePanel);
    idlePanel.setBgImage("equipexpbg", "#42,12,42,12");
    idlePanel.setSize(483, 29);
    idlePanel.setPosition(442, 573);
    idlePanel.addChild(idleBar);
    idleBar.setBgImage("equipexp", "#24,8,24,8");
    idleBar.setSize(429, 19);
    idleBar.setPosition(27, 5);
    for (Q8Panel* panel : {&worshipPanel, &idlePanel}) {
        panel->hide();
        panel->touchable = false;
    }
    onCode(60, &IdleBars::onIdling);
    onCode(62, &IdleBars::onWorship);
    onRelogin(*this, [this] { endWorship(); }); // after a re-login, the server doesn't report the worship's end
}

bool IdleBars::isSafe() const { return gamemap::getme().inSafeZone(player.cell()); }

void IdleBars::onWorship(const Json& data) {
    constexpr float fullWidth = 450, countsFrom = 0.85f, countsFor = 0.1f;
    constexpr i64 mostExperience = 1'000'000'000'000'000; // so that the total can't overflow
    if (data.text("stata", "") == "close") return endWorship();
    if (!isSafe()) return;
    // Earlier worships are counted at the present one's experience: the third at 500 starts from
    // 1000 and ends at 1500.
    const i64 experience = std::clamp(data.number64("exps", 0), i64{0}, mostExperience), before = worships++ * experience;
    const auto step = [this, experience, before](float share) {
        worshipBar.setWidth(experience > 0 ? fullWidth * share : 0);
        worshipBar.setVisible(worshipBar.width() > 0);
        // The total rises while the share goes from 0.85 to 0.95; at 0.9, half of the experience
        // has been added.
        worshipTotal.setNumber(before + i64(double(experience) * std::clamp((share - countsFrom) / countsFor, 0.f, 1.f)));
    };
    // Resets the width and the total before the panel shows, so that the last run's values don't
    // appear.
    step(0);
    worship.start(*this, 10s, ease::linear, step);
    worshipPanel.show();
}

void IdleBars::endWorship() {
    worship.stop();
    worships = 0;
    worshipPanel.hide();
}

void IdleBars::onIdling(const Json& data) {
    if (data.text("stata", "") == "close") {
        idling.stop();
        return idlePanel.hide();
    }
    // A message during a run is dropped, so the bar doesn't jump back to the start.
    if (!isSafe() || idling.running()) return;
    idleBar.setRatio(0);
    idlePanel.show();
    idling.start(
        *this, 2s, ease::linear, [this](float share) { idleBar.setRatio(share); }, [this] { idlePanel.hide(); });
}

}
