#include "app/TestClient.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/LuaScript.h"

#include <gtest/gtest.h>

namespace combat {

TEST(SampleStrength, EachUpgradeGivesWhatItsScreenPromises) {
    const struct {
        const char *name, *arguments;
        int power, attack, life;
    } upgrades[] = {
        {"equipIntensify", "0,3", 0, 0, 0}, // every third try fails
        {"equipIntensify", "0,3", 108, 4, 0},
        {"SoulStoneActive", "0,8,1", 0, 0, 0},
        {"upgradeSoulStone", "0,8,1,0", 30, 0, 30},
        {"activePlayerWing", "", 448, 14, 120},
        {"advancePlayerWing", "", 148, 4, 40},
        {"exchangeXiuWei", "0", 0, 0, 0},
        {"zhuanSheng", "0", 428, 12, 120},
        {"upgradeWarSoul", "1", 10, 1, 0},
        {"shuxingxitong_shengji", "characterDialog`33", 100, 0, 0},
        {"activeSpecialRing", "1", 980, 24, 350},
    };
    TestClient game{PROG_GAME, TestClient::sampleServer};
    game.pass(2s);
    const MainPlayer& player = MainPlayer::getme();
    for (const auto& [name, arguments, power, attack, life] : upgrades) {
        const i64 powerBefore = player.fightPower.get();
        const stARpgAbility before = player.ability;
        request(name, arguments);
        game.pass(1s);
        const stARpgAbility& now = player.ability;
        EXPECT_EQ(player.fightPower.get() - powerBefore, power) << name;
        EXPECT_EQ(now.nMaxDC - before.nMaxDC, attack) << name;
        EXPECT_EQ(now.nMaxHP - before.nMaxHP, life) << name;
        EXPECT_EQ(player.health().m_nMaxHp, now.nMaxHP) << name;
    }
}

}
