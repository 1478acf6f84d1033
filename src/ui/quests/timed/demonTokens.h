#pragma once

#include "game/items/ItemStore.h"

namespace quests {

// Demon slaying: the player collects tokens, and hands them in to one NPC.
constexpr int demonSlayingNpc = 302;

inline int demonTokensInBag() {
    constexpr int token = 28;
    return items::ItemStore::getme().getItemCount(token);
}

}
