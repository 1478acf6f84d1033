/*
 * Decides whether the fight soul feature is open: a fight soul level above 0 is enough, otherwise
 * one of two pairs of thresholds must be met.
 */
#include "game/hud/fightSoulGate.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/GameData.h"

namespace hud {

bool isFightSoulOpen() {
    constexpr int byRebirths = 0, byServerDays = 1001;
    const MainPlayer& player = MainPlayer::getme();
    const GameData& data = GameData::getme();
    // Both numbers are lower bounds, and a text with fewer than two fields is never met. With
    // "60l3", level 60 on day 3 passes, level 59 on day 9 doesn't.
    const auto meets = [](const auto& pair, int first, int second) {
        return pair.size() > 1 && first >= pair.number(0) && second >= pair.number(1);
    };
    return data.fightSoulLvl.get() > 0 ||
           meets(Fields<'r'>{text("fightSoulMsg", byRebirths)}, player.m_nRLevel.get(), player.level()) ||
           meets(Fields<'l'>{text("fightSoulMsg", byServerDays)}, player.level(), data.openSvrDays.get());
}

}
