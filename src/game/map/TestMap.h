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

inline void finishLoading(TestDevice& device) {
    device.passUntil([] { return !MapLoader::getme().boIsChangeMap(); });
}

// Simulates a lost connection and a silent re-login, up to the moment before the server names the map.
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
