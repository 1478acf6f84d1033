#include "ui/hud/frame/Vitals.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/shownNames.h"
#include "game/hud/gates.h"
#include "game/items/recycling/ExperienceHold.h"

namespace hud {

Vitals::Vitals(Q8Dialog& frame) : HudPage(frame) {
    portrait.addChildAt(face, 0);
    portrait.onTap([] { openOrAlert("characterDialog"); });
    experienceBar.setFontsize(18);
    stretchExperienceBar();
    experienceHolder.touchable = riseBanner.touchable = false;
    riseBanner.hide();

    follow(&Vitals::showHealth, player.healthTold, player.hurt);
    follow(&Vitals::showExperience, items::ExperienceHold::getme().bar.changed);
    follow(&Vitals::showLevel, player.levelTold, player.m_nRLevel.changed);
    follow(&Vitals::showFace, player.lookTold);
    follow(&Vitals::showFightPower, player.fightPower.changed);
    listen(player.fightPower.changed, [this](i64 before) { rise(before); });
}

// A bar that spans the usual stage also spans a longer phone's.
void Vitals::stretchExperienceBar() {
    constexpr float usualStage = 1366, widestMargin = 20;
    const float margin = (usualStage - experienceBar.width()) / 2;
    if (margin < 0 || margin > widestMargin) return;
    experienceBar.setX(experienceBar.x() + margin - experienceBar.toGlobal({}).x);
    experienceBar.setWidth(stageWidth() - 2 * margin);
}

void Vitals::onShow() { items::ExperienceHold::getme().barCorner = experienceBar.toGlobal({}); }

// Hides the liquid's surface near the orb's top and bottom, where its picture is wider than the orb.
void Vitals::Orb::fill(int now, int most) const {
    const float share = std::clamp(float(now) / float(std::max(most, 1)), 0.f, 1.f);
    liquid.setMaskPosition(share);
    surface.setY(std::trunc((1 - share) * liquid.height()) - surface.height() / 2 + 5);
    surface.setVisible(share >= 0.1f && share < 0.9f);
}

void Vitals::showHealth() {
    const CreatureHealth& health = player.health();
    life.fill(health.m_nHp, health.m_nMaxHp);
    magic.fill(health.m_nMp, health.m_nMaxMp);
}

void Vitals::showExperience() {
    const auto [value, maximum] = items::ExperienceHold::getme().bar.get();
    experienceBar.setValue(double(value), double(maximum));
    experience.showCentred(toText(std::clamp<i64>(value, 0, std::max<i64>(maximum, 0))) + '/' + toText(maximum),
                           experienceHolder.width());
}

void Vitals::showLevel() {
    level.showCentred(toText(player.level()), levelBadge.width());
    rebirths.showCentred(toText(player.m_nRLevel.get()), rebirthBadge.width());
    rebirthBadge.setVisible(player.m_nRLevel > 0);
}

void Vitals::showFace() {
    if (player.nJob() == enumCreature::JOB_NONE) return;
    face.setTexture(portrait.atlases().find(facePicture(player.nJob(), player.isFemale())));
}

void Vitals::showFightPower() { fightPower.show(toText(player.fightPower.get())); }

void Vitals::rise(i64 from) {
    constexpr int steps = 16;
    const i64 to = player.fightPower;
    if (from <= 0 || to <= from) return;

    Q8UIManager::root(Layer::over).addChild(riseBanner);
    riseBanner.show();
    gain.show('+' + toText(to - from) + ',');
    const auto step = [this, from, to](int done) {
        rising.show(toText(from + (to - from) * done / steps));
        gain.image.setX(rising.image.x() + rising.image.width() + 20);
        if (done == steps) riseTimer = after(1500ms, [this] { riseBanner.hide(); });
    };
    step(0);
    riseTimer.stop();
    riseTimer = every(30ms, step, steps);
}

}
