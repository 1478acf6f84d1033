/*
 * Looks up a link's entry by base plus id, so that link 5 of the hero is entry 20005, and compares
 * its demands with the player's level and rebirths.
 */
#include "ui/widgets/travelLink.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/notice.h"
#include "game/script/teleport.h"

namespace {

Json linkEntry(LinkBase base, int link) {
    const int index = int(base) + link;
    return BdfManager::getme().has("outputcfgs", index) ? textJson("outputcfgs", index) : Json{};
}

bool hasLevelFor(const Json& entry) { return MainPlayer::getme().level() >= entry.number("lvl", 0); }
bool hasRebirthsFor(const Json& entry) { return MainPlayer::getme().m_nRLevel.get() >= entry.number("rlvl", 0); }

}

bool followTravelLink(LinkBase base, int link) {
    const Json entry = linkEntry(base, link);
    // A link without an entry has no destination, so this fails without a notice; passesLinkGate()
    // lets such a link through.
    if (!entry.isObject()) return false;
    if (hasRebirthsFor(entry) && hasLevelFor(entry)) return teleportAlong(entry);
    notice(entry.text("desc", ""));
    return false;
}

bool passesLinkGate(LinkBase base, int link) {
    const Json entry = linkEntry(base, link);
    if (!entry.isObject()) return true;
    // If "rlvl" is present, "lvl" is ignored here, whereas followTravelLink() demands both.
    const bool passes = entry.has("rlvl") ? hasRebirthsFor(entry) : hasLevelFor(entry);
    if (!passes) notice(entry.text("desc", ""));
    return passes;
}
