/*
 * Shows the target of a personal boss fight, its rewards and whether it is beaten. Each message
 * updates `isBeaten`, which also decides whether the player is led to the exit once no loot is
 * left.
 */
#include "ui/instances/bosses/MyBossInfo.h"

#include "engine/component/Ink.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/combat/autoplay/Looting.h"
#include "game/guide/guideManager.h"

namespace instances {

MyBossInfo::MyBossInfo() : Q8Dialog("gerenbossxinxi") {
    target.setHVAlign("topleft");
    target.setAutoSize(TextField::horizontal);
    beatenMark.hide();
    listen(combat::Looting::getme().nothingLeftToPick, [this] { showQuitLead(); });
    onCode(1, &MyBossInfo::showTarget);
}

void MyBossInfo::showTarget(const Json& data) {
    // This monster is shown under a fixed text instead of its configured name.
    constexpr int mysteriousMonster = 10002;
    const int monster = data.number("monid");
    const std::string bossName = monster == mysteriousMonster ? "神秘BOSS" : mydb_gamecfg::getme().monster(monster).showName;
    // Flag 1 means that the boss still lives; other values count as beaten.
    isBeaten = data.number("flag") != 1;
    target.setText(gold("击败") + cyan(bossName) + green(isBeaten ? "(1/1)" : "(0/1)"));
    beatenMark.setVisible(isBeaten);
    leave.setWon(isBeaten);
    rewards.show(data.has("item") ? items::readRewards(data["item"]) : items::Rewards{});
    showInPlace();
}

void MyBossInfo::showQuitLead() {
    constexpr int leavingGuide = 100;
    // The order matters: a signal before the victory returns without setting `hasLed`, so the
    // guide can still appear later, but only once.
    if (!isBeaten || std::exchange(hasLed, true)) return;
    guide::guideManager::getme().SetStudyByID(leavingGuide);
    leaveGlow.SetAnisStart();
}

}
