#pragma once

#include "engine/runtime/types.h"

#include <utility>

// What has changed in a creature since the last `takeChanges`.
class CreatureMarks {
public:
    enum Change : u32 {
        lookChanged = 1 << 0,    // type, type id, dress, weapon, wing, sex, job
        plateChanged = 1 << 1,   // what the name plate shows, and the name's colour
        barsChanged = 1 << 2,    // health, inner power, being selected
        statusChanged = 1 << 3,  // the status bits, `isRevealed`, the respawn time
        cellChanged = 1 << 4,    // `cell` or `isDead`
        pointChanged = 1 << 5,   // `drawPoint`
        pictureChanged = 1 << 6, // state, frame index or direction
        motionBegan = 1 << 7,
        everything = (1 << 8) - 1
    };

    // Also clears the marks, so only the creature's view may call it.
    u32 takeChanges() { return std::exchange(changes, 0); }
    void mark(u32 changed) { changes |= changed; }

protected:
    template <class T> void set(T& field, const T& value, Change change) {
        if (field == value) return;
        field = value;
        mark(change);
    }

private:
    u32 changes = everything;
};
