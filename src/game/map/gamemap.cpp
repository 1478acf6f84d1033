#include "game/map/gamemap.h"

#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/Sounds.h"

bool gamemap::inSafeZone(MapCell cell) const { return isBlockpoint(mydb_gamecfg::getme().safeZone(m_nMapID).corners, cell); }

bool gamemap::checksafezonexy(MapCell mainPlayer, bool otherIsMonsterPetOrHero) const {
    return otherIsMonsterPetOrHero || mydb_gamecfg::getme().worldMap(m_nMapID).crosspeople != 1 || inSafeZone(mainPlayer);
}

void gamemap::playBgSound() const {
    const std::string& music = mydb_gamecfg::getme().mapInfo(m_nMapFileID).music;
    if (boisready && !music.empty()) Sounds::getme().PlayBGSound(music);
}
