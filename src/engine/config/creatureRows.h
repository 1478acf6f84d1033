#pragma once

#include "engine/config/ConfigTable.h"

#include <optional>

struct stMonsterInfo : ConfigRow {
    int monid = number("monid");
    std::string name = cell("name");
    std::string showName = shown(name);
    int level = number("level");
    int dressId = number("dressId");
    int scale = number("scale", 1000);   // thousandths
    std::string dropid = cell("dropid"); // item ids with "#" between them
    int isboss = number("isboss");

    bool isBoss() const { return isboss != 0 && monid > 1; }
};

// The place of a boss, and its picture in a dialog.
struct stClientBoss : ConfigRow {
    int monid = number("monid");
    int realmapid = number("realmapid"); // the map that the boss is on
    int mapid = number("mapid");         // with X and Y: where the player walks to meet the boss
    int X = number("X");
    int Y = number("Y");
    int dressid = number("dressid");
    std::optional<double> anchorX = given("anchorX");
    std::optional<double> anchorY = given("anchorY");
    double scale = real("scale");

    std::string walkCommand() const { return formatText("findpoint`%d`%d`%d", mapid, X, Y); }

private:
    std::optional<double> given(std::string_view column) const {
        return cell(column).empty() ? std::nullopt : std::optional{real(column)};
    }
};

// What a monster or a hero says at random.
struct stTalkstruct : ConfigRow {
    int id = number("id");                // the creature's type
    int m_nInterval = number("interval"); // milliseconds
    Fields<'#'> lines{cell("talking")};
};

// The dialog that an NPC opens for players who have reached all three limits.
struct stTaskNpcTalk : ConfigRow {
    int npcid = number("npcid");
    int limitelvl = number("limitelvl");
    int limiteZSlvl = number("limiteZSlvl");   // rebirth level
    int limitetaskid = number("limitetaskid"); // a main quest's id; players without a main quest get the dialog too
    std::string Uiname = cell("Uiname");
};

struct stActiveNpc : ConfigRow {
    int luaNpcid = number("luaNpcid");
};
