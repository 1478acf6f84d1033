/*
 * Picks from the table `newFunctions` the function to preview and the one to announce. The
 * player's level changes and HUD code 71 lead to `setcomingsoon`, and a rise in the hero's level
 * or rebirths leads to `announceForHero`. Once `followsRebirths` is set it stays set, and from
 * then on rebirths instead of levels decide what is announced for the player.
 */
#include "game/hud/ComingSoon.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/combat/state/Gains.h"
#include "game/creatures/MainPlayer.h"
#include "game/guide/guideManager.h"
#include "game/hud/codes.h"
#include "game/script/orders.h"

namespace hud {

namespace {

constexpr int perRebirth = 100; // the table writes the fourth rebirth as level 400

template <class Fits> const stNewFunction* firstFunction(Fits fits) {
    const auto& rows = mydb_gamecfg::getme().newFunctions;
    const auto found = std::ranges::find_if(rows, fits);
    return found == rows.end() ? nullptr : &*found;
}

const stNewFunction* getTuiLvData(int level) {
    // A row with `tuilv` 60 and `openlv` 70 fits levels 60 to 69; -1 excludes a row from previews.
    // If several rows fit, the first in the table wins.
    return firstFunction(
        [level](const stNewFunction& row) { return row.tuilv != -1 && row.tuilv <= level && level < row.openlv; });
}

const stNewFunction* getOpenLvData(int level, bool hero = false) {
    return firstFunction([=](const stNewFunction& row) { return row.openlv == level && row.bohero == hero; });
}

void announce(const stNewFunction* row) {
    if (row) openDialog(row->bohero ? "NewFunction_hero" : "NewfunctionIcon", {.argument = toText(row->id)});
}

}

void ComingSoon::listenToServer() {
    onHudCode<Json>(71, [](const Json& data) {
        const bool opensNow = data.text("ISOPEN", "") == "0";
        getme().setcomingsoon(MainPlayer::getme().level(), opensNow, opensNow);
    });
}

ComingSoon::ComingSoon() {
    scope.listen(combat::Gains::getme().levelChanged, [this](const combat::LevelChange& change) {
        if (!change.isJudgedByServer()) setcomingsoon(change.now, change.isUp());
    });
    MainPlayer& player = MainPlayer::getme();
    scope.listen(player.currentHeroLvl.changed, [&player](int before) {
        // A change from 0 announces nothing, so the first hero level to arrive does not count as a
        // rise.
        if (before > 0 && player.currentHeroLvl > before) announceForHero(player.currentHeroLvl);
    });
    scope.listen(player.currentHeroRLvl.changed, [&player](int before) {
        if (before > 0 && player.currentHeroRLvl > before) announceForHero(player.currentHeroRLvl * perRebirth);
    });
}

void ComingSoon::setcomingsoon(int level, bool boUp, bool botui) {
    constexpr int previewingRebirth = 4, openingRebirth = 5;
    const stNewFunction* next = getTuiLvData(level);
    // A hero's row ends the call: `preview` keeps its value, and no guide or announcement follows.
    if (next && next->bohero) return;

    // Without `botui` this is 0, which matches neither rebirth below. The fourth rebirth looks up
    // a preview for 400, the fifth announces the row for 500.
    const int rebirths = botui ? MainPlayer::getme().m_nRLevel.get() : 0;
    if (rebirths == previewingRebirth) next = getTuiLvData(rebirths * perRebirth);
    if (rebirths == openingRebirth) announce(getOpenLvData(rebirths * perRebirth));
    followsRebirths |= rebirths == previewingRebirth || rebirths == openingRebirth;

    if (boUp) startGuides(level);
    if (boUp && !followsRebirths) announce(getOpenLvData(level));
    // At level 66, a function that opens at 70 gives 4 to go. With rebirths, or without a
    // function, the value is 1.
    preview = Preview{next, next && !followsRebirths ? next->openlv - level : 1, followsRebirths};
}

void ComingSoon::startGuides(int level) const {
    constexpr int levelOfLateGuide = 71, lateGuide = 38;
    constexpr int levelOfSecondDayGuide = 66, secondDayGuide = 61;
    constexpr int levelsOfHeroNews[] = {62, 72};
    const MainPlayer& player = MainPlayer::getme();
    guide::guideManager& guides = guide::guideManager::getme();
    if (level == levelOfLateGuide) guides.SetStudyByIDFromSever(lateGuide);
    // Holds at every level from 66 on, so each rise requests this guide again, whereas the late
    // guide needs exactly level 71.
    if (player.level() >= levelOfSecondDayGuide && player.m_nCreateday >= 2) guides.SetStudyByID(secondDayGuide);
    if (std::ranges::count(levelsOfHeroNews, level) && !Q8UIManager::getme().findDialog("HeroDialog"))
        ask(scope, "HeroBaseInfo", player.currentHeroJob - 1);
}

void ComingSoon::announceForHero(int key) {
    const stNewFunction* row = getOpenLvData(key, true);
    if (row && MainPlayer::getme().m_nCreateday >= row->opencond) announce(row);
}

}
