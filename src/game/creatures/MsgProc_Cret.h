#pragma once

#include "engine/network/MsgProc.h"
#include "game/creatures/Sighting.h"
#include "game/map/MapLoader.h"

class BaseCreature;
struct AvaterBeatenDecoder;

// Applies the server's messages about creatures, and takes the main player from map to map. A message about somebody who isn't in sight,
// or with an invalid direction, is dropped.
class MsgProc_Cret : public One<MsgProc_Cret, Lifetime::run> {
public:
    MsgProc_Cret();

    // Registers a handler for a message about something on the map. If the server has moved the player on while a map is still being loaded,
    // such messages are held, and are handled in their order once the newer map is entered.
    template <class Record> void onItsMap(void (*handler)(const Record&)) {
        MsgProc::getme().on(scope, [this, handler](const Record& m) {
            if (MapLoader::getme().anotherMapWaits()) hold([handler, m] { handler(m); });
            else handler(m);
        });
    }

    // A hit that the victim has taken. Its attacker may be out of sight.
    Signal<const AvaterBeatenDecoder&, BaseCreature& /*victim*/, const BaseCreature* /*attacker*/> beaten;
    Signal<> stageReady; // the main player is in the world, and a walk through a gate goes on

private:
    void hold(std::function<void()> message);
    void enterMap(const InitGameStageDecoder&);
    void confirmStage();

    std::vector<std::function<void()>> held;
    Scope scope;
};
