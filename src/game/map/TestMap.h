#pragma once

#include "engine/runtime/TestDevice.h"
#include "game/login/Session.h"
#include "game/map/MapLoader.h"

// For tests that need one of the sample world's maps.
namespace TestMap {

inline constexpr int town = 1001, field = 1002, cave = 1003;

inline InitGameStageDecoder record(int map, MapCell cell = {}, u32 tempId = 1) {
    return {.location = {map, u16(cell.x), u16(cell.y)},
            .dwTmpId = tempId,
            .dwMapFileID = u32(map),
            .dwPlayerCreateTime = 1'700'000'000};
}

// Lets frames go by until no map is being loaded any more.
inline void finishLoading(TestDevice& device) {
    device.passUntil([] { return !MapLoader::getme().boIsChangeMap(); });
}

// The connection was lost, and the silent re-login has reached the game server, which has not named the map yet.
inline void relogin() {
    Session& session = Session::getme();
    session.isReconnect = true;
    session.SetGameProgress(PROG_LOGIN);
    session.admit();
    session.SetGameProgress(PROG_LOADMAP);
}

inline void enter(TestDevice& device, int map, MapCell cell = {}) {
    MapLoader::getme().ChangeMap(record(map, cell));
    finishLoading(device);
}

}
