/*
 * Computes from one snapshot which blocks of the HUD are visible. It changes no state, so the
 * caller can compare two results and decides itself what to redraw. The map, its optional row, the
 * level and the holds each contribute conditions.
 */
#include "game/hud/shown.h"

#include "engine/config/mapRows.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"

namespace hud {

Shown whatShows(const Situation& now) {
    constexpr int mapWithoutQuestArea = 1311, offlineRewardsLevel = 50;
    constexpr std::size_t iconsButtonSwitch = 9, questAreaSwitch = 10, battlefieldSwitch = 18;

    const bool usual = now.map != gamemap::DVG_MapId;
    // 1 forces the button on, 0 or a missing row leaves it to the kind of map, and other values
    // hide it.
    const int iconsButton = now.row ? now.row->param[iconsButtonSwitch] : 0;
    // A missing row allows the quest area, but a row that exists must have a 1 here.
    const bool rowHasQuestArea = !now.row || now.row->param[questAreaSwitch] == 1;
    const bool sells = usual && !(now.row && now.row->param[battlefieldSwitch] == 1);
    return {.usualBlocks = usual,
            .chatStrip = usual && !now.barIsOut,
            .questArea = rowHasQuestArea && now.map != mapWithoutQuestArea && !now.questAreaHeld,
            .questButton = !now.questButtonHeld,
            .icons = now.iconsOpen && !now.iconsHeld,
            .iconsButton = iconsButton == 1 || (iconsButton == 0 && usual),
            .shopButton = sells,
            .offlineButton = sells && now.level >= offlineRewardsLevel,
            .huntButton = now.map != mapIds::guildWar,
            .cleanScreenButton = now.cleanScreenLevel > 0 && now.level >= now.cleanScreenLevel,
            .consoleButton = now.isGm};
}

}
