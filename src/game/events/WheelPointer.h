#pragma once

namespace events {

// The pointer of the lucky wheel. It speeds up, slows down, and creeps on until it points at the middle of the winning sector. Each
// spin starts where the last one has stopped.
class WheelPointer {
public:
    static constexpr int sectors = 8;

    void spinTo(int sector);                    // from 1
    void aimAt(int sector) { target = sector; } // also during a spin
    int sector() const { return target; }
    bool step();                          // false once it is at rest
    int angle() const { return degrees; } // clockwise; the first sector reaches from 0 to 45

private:
    int target = 1, progress = 0, degrees = 0;
};

}
