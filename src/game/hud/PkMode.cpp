/*
 * Requests the PK mode that a map demands and gives the player's own mode back afterwards. When a
 * map is drawn, `crossServers` handles maps shared by servers; when the change is finished,
 * `bindOrRelease` handles maps with a forced mode. Both share `ownMode` and `hasOwnMode`, and
 * after a reconnection to the same map they run in that order.
 */
#include "game/hud/PkMode.h"

#include "engine/config/BdfManager.h"
#include "engine/network/TcpSock.h"
#include "game/combat/state/records.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/pkModes.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace hud {

using namespace enumCreature;

namespace {
struct ForcedMode {
    int map;
    PkModel mode;
};
constexpr ForcedMode forcedModes[] = {{3051, PKMODEL_ALLTHEMODE}, {mapIds::guildWar, PKMODEL_GUILDWARMODE}};
}

PkMode::PkMode() {
    MapLoader& loader = MapLoader::getme();
    scope.listen(loader.drawn, [this] { crossServers(); });
    scope.listen(loader.mapchangefinish, [this] { bindOrRelease(); });
    scope.listen(loader.sameMapAgain, [this](const auto&) { // after a lost connection, the server may have reset the mode
        crossServers();
        if (MainPlayer::getme().m_nPKModel != PKMODEL_GUILDWARMODE) bindOrRelease(); // else the request would end that mode
    });
}

bool PkMode::setpkModel(int mode) {
    constexpr int switchedTo = 89, switchedToEnd = 90;
    if (!orderAtEnd(ThisRole::getme(), stCretPkModelEnDecoder{i8(mode)})) return false;
    // Without an open connection the notice is left out, as it would announce a switch that hasn't
    // happened.
    const bool waits = !TcpSock::getme().isOpen();
    const MainPlayer& player = MainPlayer::getme();
    // Guild mode needs a guild and team mode a group; the request is still sent, but no success is
    // announced.
    const bool willBeRefused =
        (mode == PKMODEL_GUILDMODE && player.getGuildID() == 0) || (mode == PKMODEL_TEAMMODE && player.getGroupID() == 0);
    if (!waits && !willBeRefused)
        setServerGlobalStringMsg(text("system", switchedTo) + text("pkmode", mode) + text("system", switchedToEnd),
                                 NoticePlace::bottom);
    return true;
}

// The client can't request guild war mode.
void PkMode::selectPKModel(int mode) {
    // The forced mode of the guild war map passes through here too, so that map requests this mode
    // instead.
    if (mode == PKMODEL_GUILDWARMODE) mode = PKMODEL_GOODANDEVILMODE;
    if (canChoosePkMode(mode)) setpkModel(mode);
}

void PkMode::crossServers() {
    const bool isAcross = gamemap::getme().BoKuafuMap();
    if (isAcross) {
        selectPKModel(PKMODEL_ALLTHEMODE);
        ownMode.reset(); // or `bindOrRelease` would restore it on this map
    } else if (wasAcrossServers) {
        selectPKModel(PKMODEL_PEACEMODE);
        hasOwnMode = false;
    }
    wasAcrossServers = isAcross;
}

void PkMode::bindOrRelease() {
    const bool hadOwnMode = std::exchange(hasOwnMode, true);
    const auto forced = std::ranges::find(forcedModes, gamemap::getme().m_nMapID, &ForcedMode::map);
    m_haveBindingPkModel = forced != std::end(forcedModes);
    if (m_haveBindingPkModel) {
        // Kept if already set: going from one forcing map straight to another must not save the
        // first map's mode as the player's choice.
        if (!ownMode) ownMode = hadOwnMode ? MainPlayer::getme().m_nPKModel : PKMODEL_PEACEMODE;
        selectPKModel(forced->mode);
    } else if (ownMode) {
        // Empties `ownMode` while reading it, so the next free map requests nothing.
        selectPKModel(*std::exchange(ownMode, {}));
    }
}

}
