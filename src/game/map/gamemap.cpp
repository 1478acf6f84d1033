/*
 * Answers questions about the current map from the configuration, and starts or stops its music
 * when the player changes that setting.
 */
#include "game/map/gamemap.h"

#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/Sounds.h"
#include "game/settings/UserSettings.h"

gamemap::gamemap() {
    scope.listen(UserSettings::getme().changed, [this](const stUserSettingsEndecoder& before) {
        // Compares with the old settings, so that a change of some other setting doesn't start the
        // music again.
        if (before.boBGMusic != settinginfo().boBGMusic) playBgSound();
    });
}

bool gamemap::inSafeZone(MapCell cell) const { return isBlockpoint(mydb_gamecfg::getme().safeZone(m_nMapID).corners, cell); }

bool gamemap::isAtGate(MapCell cell, int reach) const {
    return std::ranges::any_of(mydb_gamecfg::getme().gatesOn(m_nMapID), [&](const stMapGate& gate) {
        return cell.stepsTo({gate.sx, gate.sy}) <= reach;
    });
}

bool gamemap::checksafezonexy(MapCell mainPlayer, bool otherIsMonsterPetOrHero) const {
    // A step is refused only if `crosspeople` is 1, the player stands outside the safe zone and
    // the other creature is no monster, pet or hero.
    return otherIsMonsterPetOrHero || mydb_gamecfg::getme().worldMap(m_nMapID).crosspeople != 1 || inSafeZone(mainPlayer);
}

void gamemap::playBgSound() const {
    if (!boisready) return;
    const std::string& music = mydb_gamecfg::getme().mapInfo(m_nMapFileID).music;
    if (!settinginfo().boBGMusic) Sounds::getme().setBgSound(false, 0); // the login screen's music may still be playing
    else if (!music.empty()) Sounds::getme().PlayBGSound(music);
}
