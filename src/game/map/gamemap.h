#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/path/stMapData.h"

#include <string>

// The map that the player is on or is entering. Without one, its id is 0 and it has no cells.
class gamemap : public One<gamemap, Lifetime::map> {
public:
    static constexpr int MAP_TORSK_ID = 1001, MAP_ASHVEL_ID = 1003; // the main towns
    static constexpr int DVG_MapId = 4012, YZAV_MapId = 4300;       // the demon valley, the town's night battle

    gamemap();

    int m_nMapID = 0;
    int m_nMapFileID = 0; // several maps may share their files
    std::string m_szMapName;
    stMapData m_Mapdata; // empty until it is read

    bool boisready = false; // the main player is in the world: the server has answered AvaterStageReadyEncoder

    bool isDVG_Map() const { return m_nMapID == DVG_MapId; }
    bool isYZAV_Map() const { return m_nMapID == YZAV_MapId; }
    bool BoKuafuMap() const { return m_nMapID >= 4400 && m_nMapID <= 4403; } // shared between servers

    // Returns `walkable` outside the map, so that the server decides. `m_Mapdata.isWalkable` returns false there.
    u16 getmapcell(MapCell cell) const { return m_Mapdata.contains(cell) ? m_Mapdata.chflag(cell) : stMapData::walkable; }
    bool checkcanwalkxy(MapCell cell) const { return getmapcell(cell) & stMapData::walkable; }
    // 0.5 behind roofs and trees.
    float alphaOn(MapCell cell) const { return getmapcell(cell) & stMapData::halfTransparent ? 0.5f : 1; }

    bool inSafeZone(MapCell) const;
    bool isAtGate(MapCell, int reach) const; // a gate is at most so many cells away
    // Whether the main player, standing on the cell `mainPlayer`, may step onto a cell where another creature stands.
    bool checksafezonexy(MapCell mainPlayer, bool otherIsMonsterPetOrHero) const;

    // Plays the map's music, if it has one, or stops the music if the player has switched it off. Does nothing until `boisready`.
    void playBgSound() const;

private:
    Scope scope;
};
