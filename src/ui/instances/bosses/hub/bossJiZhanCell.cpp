/*
 * Fills a row with a boss's name and state badge. Most kinds take the state from the list entry,
 * while a wild boss's row looks it up in the shared `bossStauts`, follows its changes and counts
 * down to the respawn.
 */
#include "ui/instances/bosses/hub/bossJiZhanCell.h"

#include "engine/display/Q8Filter.h"
#include "game/hud/GameData.h"

namespace instances {

bossJiZhanCell::bossJiZhanCell(const Q8Component& pattern) : Row(pattern) {
    face.setNativeFilter(Q8Filter::showBtnFilterArr);
    bossName.touchable = false;
    stateBadge.touchable = false;
    timeLeft.touchable = false;
    timeLeft.hide();
}

void bossJiZhanCell::setInfo(BossKind kind, const ListedBoss& boss) {
    bossName.setText(boss.name);
    if (kind != BossKind::wild) return showState(boss.isUp);

    if (const int seconds = boss.respawn.secondsLeft(); seconds > 0) respawn.start(seconds);
    setWildBossInfo(boss.bossId);
    // Captures the id by value, because `boss` may be gone when the status changes.
    listen(hud::GameData::getme().bossStauts.changed, [this, id = boss.bossId](const auto&) { setWildBossInfo(id); });
}

void bossJiZhanCell::setWildBossInfo(int bossId) {
    const auto& known = hud::GameData::getme().bossStauts.get();
    const auto status = known.find(bossId);
    // A boss without a known status gets no badge, rather than one that says it is down.
    showState(status == known.end() ? std::nullopt : std::optional{status->second.nowHp > 0});
}

void bossJiZhanCell::showState(std::optional<bool> isUp) {
    stateBadge.setVisible(isUp.has_value());
    if (isUp) stateBadge.setBgImage(*isUp ? "ft_ketiaozhan" : "fb_weishuaxin", "1");
}

}
