#pragma once

#include "engine/config/ConfigTable.h"

// A map file. Several maps may use it.
struct stMapInfo : ConfigRow {
    int id = number("id"); // of the file
    std::string name = cell("name");
    int pwidth = number("pwidth"); // map pixels
    int pheight = number("pheight");
    std::string music = cell("music"); // empty: none
};

struct stWorldMapInfo : ConfigRow {
    int nID = number("id");
    std::string sName = cell("name");
    int crosspeople = number("crosspeople"); // 1: outside the safe zone, players can't walk through other players
    int nFildId = number("fileid") ? number("fileid") : nID;
};

struct stMapGate : ConfigRow {
    int id = number("id");
    int srcmapid = number("srcmapid");
    std::string srcname = cell("srcmapname");
    int sx = number("sx");
    int sy = number("sy");
    int dstmapid = number("dstmapid");
    std::string dstname = cell("dstmapname");
    int dx = number("dx");
    int dy = number("dy");
    int scriptidx = number("scriptidx");
    bool boshow = flag("clientshow"); // false hides the gate's animation
};

// The position of an NPC.
struct stNpcGen : ConfigRow {
    int npcid = number("npcid");
    std::string npcname = shown(cell("npcname"));
    int mapid = number("mapid");
    int mapx = number("mapx");
    int mapy = number("mapy");
    int npcfaceid = number("npcfaceid");
    int npctype = number("npctype");
    u32 textColor = npctype == 1 ? 0x00A2E8 : 0xFFFFFF;
    int boDel = number("bodel");

    bool used() const { return boDel == 0; }
};

// A marker on the minimap.
struct stMinimapGen : ConfigRow {
    int monid = number("monid");
    std::string name = shown(cell("showname"));
    int mapid = number("mapid");
    int mapx = number("mapx");
    int mapy = number("mapy");
    int Type = number("type"); // 1 an NPC, 2 a boss
    u32 textColor = Type == 1 ? 0x00A2E8 : Type == 2 ? 0xEA0000 : 0xFFFFFF;
    std::string url = Type == 2 ? "map_boss_1" : "map_npc_1";
};

struct stMinimapDoor {
    std::string name;
    int x, y;

    static std::vector<stMinimapDoor> list(std::string_view linkdata); // "name#x#y|name#x#y", in map cells
};

struct stmapDoorMap : ConfigRow {
    int mapid = number("mapid");
    std::vector<stMinimapDoor> m_MapDoor = stMinimapDoor::list(cell("linkdata"));
};

// What the HUD shows while the player is on this map.
struct stMapUiConfig : ConfigRow {
    int id = number("id");
    int mapid = number("mapid");
    std::string name = cell("name");
    std::array<int, 22> param = switches(); // param[6] to param[21] are the columns "param6" to "param21"

    bool used() const { return id < 100; }

private:
    std::array<int, 22> switches() const;
};

// A map's safe zone, a polygon.
struct stSafeZone {
    struct Corner {
        int x, y; // map cells
        bool operator==(const Corner&) const = default;
    };
    int mapid = 0;
    std::vector<Corner> corners;

    static std::vector<stSafeZone> list(std::string_view zones); // "map#x&y&x&y,map#…": each map's id and corners
};
