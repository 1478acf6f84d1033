#pragma once

#include "engine/network/MsgProc.h"
#include "game/creatures/Sighting.h"
#include "game/map/MapLoader.h"

class BaseCreature;
struct AvaterBeatenDecoder;

// Applies the server's messages about creatures, and takes the main player from map to map.
class MsgProc_Cret : public One<MsgProc_Cret, Lifetime::run> {
public:
    MsgProc_Cret();

    // Registers a handler for a message about something on the map. While another map waits to be loaded, such messages are held
    // until the player enters it.
    template <class Record> void onItsMap(void (*handler)(const Record&)) {
        MsgProc::getme().on(scope, [this, handler](const Record& m) {
            if (MapLoader::getme().anotherMapWaits()) hold([handler, m] { handler(m); });
            else handler(m);
        });
    }

    // A hit or a miss. The attacker is null if it is out of sight.
    Signal<const AvaterBeatenDecoder&, BaseCreature& /*victim*/, const BaseCreature* /*attacker*/> beaten;
    Signal<> stageReady; // the server has confirmed the new map, and the player may act

private:
    void hold(std::function<void()> message);
    void enterMap(const InitGameStageDecoder&);
    void confirmStage();

    std::vector<std::function<void()>> held;
    Scope scope;
};
