#include "ui/items/bag/RecyleTip.h"

namespace items {

namespace {
constexpr DigitStyle largeDigits{
    .pattern = "jyshuzi%s_1", .pitch = 24, .align = DigitStyle::centred, .at = {0, 2}, .zero = "10", .room = 190};
}

RecyleTip::Column::Column(Q8Dialog& dialog, Controls ids)
    : glow(dialog.get<Q8Animation>(ids.glow)), home(glow.position()), caption(dialog.get<Q8Panel>(ids.caption)),
      privilegeCaption(dialog.get<Q8Panel>(ids.privilegeCaption)), gainDigits(dialog.get<Q8Panel>(ids.gain), largeDigits),
      privilegeDigits(dialog.get<Q8Panel>(ids.privilege), largeDigits) {
    stop();
}

void RecyleTip::Column::start(i64 gain, i64 privilege, Point goalOnStage, std::function<void()> arrived) {
    constexpr Point glowCentre{70.5f, 68};
    running = true;
    caption.show();
    if (gain > 0) gainDigits.setNumber(gain);
    privilegeCaption.setVisible(privilege > 0);
    if (privilege > 0) privilegeDigits.setNumber(privilege);
    glow.setBgImage(resting.name, resting.star);
    glow.setPosition(home);
    glow.start();

    takeOff = glow.after(2s, [=, this] {
        hideWords();
        glow.setBgImage("guangxiao2", "4");
        glow.start();
        const Point goal = glow.parent()->toLocal(goalOnStage) - glowCentre;
        flight.emplace(glow).moveto(goal.x, goal.y, 1s, arrived);
    });
}

void RecyleTip::Column::stop() {
    running = false;
    takeOff.stop();
    if (flight) flight->stop();
    glow.hide();
    hideWords();
}

void RecyleTip::Column::hideWords() {
    caption.hide();
    privilegeCaption.hide();
    gainDigits.setText("");
    privilegeDigits.setText("");
}

RecyleTip::RecyleTip() : Q8Dialog("huishoutishi") {
    onBack([this] { Close(); });
    touchable = false;
    setLocation(centred);
    onCode(1, &RecyleTip::celebrate);
}

void RecyleTip::celebrate(const Json& gains) {
    constexpr Point portraitCentre{33, 33};
    const i64 playerexp = gains.number64("playerexp", 0), heroexp = gains.number64("heroexp", 0);
    pMyExp = gains.number64("t_playerexp", pMyExp);
    pHeroExp = gains.number64("t_heroexp", pHeroExp);
    filling.stop();
    player.stop();
    hero.stop();
    if (playerexp < 0 && heroexp <= 0) return Close();

    hold.popupShows();
    show();
    if (playerexp >= 0) player.start(playerexp, pMyExp, hold.barCorner, guard([this] { fillBar(); }));
    if (heroexp > 0) hero.start(heroexp, pHeroExp, hold.heroPortraitCorner + portraitCentre, guard([this] { land(hero); }));
}

void RecyleTip::fillBar() {
    filling = everyFrame([this] {
        if (hold.fillStep()) return;
        filling.stop();
        filling = after(100ms, [this] { land(player); });
    });
}

void RecyleTip::land(Column& column) {
    column.stop();
    if (!player.running && !hero.running) Close();
}

}
