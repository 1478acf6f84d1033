/*
 * Declares the call that registers the dungeon panel with Q8UIManager.
 */
#pragma once

namespace quests {

void installDungeonPanel();

}
