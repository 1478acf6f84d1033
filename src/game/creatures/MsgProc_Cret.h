#pragma once

#include "engine/runtime/Scope.h"
#include "game/creatures/Sighting.h"

// Applies what the server says of creatures, and takes them from map to map. A message about somebody who isn't in sight, or with an
// invalid direction, is dropped.
class MsgProc_Cret : public One<MsgProc_Cret, Lifetime::run> {
public:
    MsgProc_Cret();

    Signal<> stageReady; // the main player is in the world, and a walk through a gate has been taken up again

private:
    template <class Record> void hear(void (MsgProc_Cret::*handler)(const Record&));
    void enterMap(const InitGameStageDecoder&);
    void confirmStage(const AvaterStageReadyEncoder&);
    template <class Record> void enterSight(const Record&);
    void leaveSight(const AvaterInSightDecreationDecoder&);

    std::vector<Sighting> early; // for a map that waits behind the one being loaded
    Scope scope;
};
