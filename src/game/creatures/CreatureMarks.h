#pragma once

#include "engine/runtime/types.h"

#include <utility>

// What has changed in a creature since its view last asked. Identity, condition and body share one set of marks.
class CreatureMarks {
public:
    enum Change : u32 {
        lookChanged = 1 << 0,    // type, type id, dress, weapon, wing, sex, job
        plateChanged = 1 << 1,   // name, level, title, guild, team, camp, PK colour, master, or the main player's side
        barsChanged = 1 << 2,    // health, inner power, being selected
        statusChanged = 1 << 3,  // the status bits (and so `alpha`), being revealed, the respawn time
        cellChanged = 1 << 4,    // `cell` or `isDead`, and so the depth row and `alpha`
        pointChanged = 1 << 5,   // `drawPoint`
        pictureChanged = 1 << 6, // state, frame index or direction
        motionBegan = 1 << 7,    // also when the same motion begins again
        everything = (1 << 8) - 1
    };

    // Clears the marks, so only the creature's view may call it. A new creature has all of them.
    u32 takeChanges() { return std::exchange(changes, 0); }
    void mark(u32 changed) { changes |= changed; }

protected:
    // Assigns the field, and marks the change if the value differs.
    template <class T> void set(T& field, const T& value, Change change) {
        if (field == value) return;
        field = value;
        mark(change);
    }

private:
    u32 changes = everything;
};
