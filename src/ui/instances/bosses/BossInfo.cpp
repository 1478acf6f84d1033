/*
 * Lists the bosses of a boss home with a countdown each, as sent by the server. A tap on a row
 * walks the player to the boss and makes automatic play seek it by name; closing the dialog ends
 * that search. Each new list replaces all rows.
 */
#include "ui/instances/bosses/BossInfo.h"

#include "game/combat/autoplay/AutoPlay.h"
#include "game/hud/ActivityIcons.h"
#include "game/script/LuaScript.h"
#include "ui/instances/bosses/bossData.h"

namespace instances {

BossInfo::BossInfo() : Q8Dialog("bosszhijiatishi") {
    constexpr float fromTheRight = 300, fromTheTop = 200;
    // Puts the right edge 300 from the stage's right side, whatever the dialog's width.
    setPosition(stageWidth() - fromTheRight - width(), fromTheTop);
    locationChildren(); // only at this place can they meet a notch
    onCode(1, &BossInfo::listBosses);
}

void BossInfo::listBosses(const Json& bosses) {
    constexpr float rowHeight = 26, margin = 2;
    rows.clear();
    for (const auto& [_, boss] : byNonzeroKey(bosses)) {
        const std::string bossName = boss.text("name");
        const std::string walk = formatText("findpoint`%d`%d`%d", boss.number("mapid"), boss.number("x"), boss.number("y"));
        BossRow& row = rows.add();
        row.get<Q8Label>(5).setText(bossName);
        row.respawn.start(boss.number("lefttime"));
        // The row outlives `bosses`, so the tap keeps copies of the walk and the name.
        row.onTap([walk, bossName] {
            LuaScript::getme().script(walk);
            combat::AutoPlay& modes = combat::AutoPlay::getme();
            modes.seek({bossName});
            modes.setAttacking(true); // or he wouldn't strike a boss that returns while he waits
        });
    }
    // The area grows with the list: 4 bosses take 4 * 26 + 2 = 106.
    rowArea.setHeight(float(rows.size()) * rowHeight + margin);
    hud::ActivityIcons::getme().wantedInFront();
    showInPlace();
}

void BossInfo::onClose() { combat::AutoPlay::getme().seek({}); }

}
