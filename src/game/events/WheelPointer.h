#pragma once

namespace events {

// The pointer of the lucky wheel. It speeds up, slows down, and stops near the middle of the winning sector.
class WheelPointer {
public:
    static constexpr int sectors = 8;

    void spinTo(int sector);                    // sectors are numbered from 1
    void aimAt(int sector) { target = sector; } // may be called during a spin
    int sector() const { return target; }
    bool step();                          // false when it has stopped
    int angle() const { return degrees; } // clockwise; the first sector reaches from 0 to 45

private:
    int target = 1, progress = 0, degrees = 0;
};

}
