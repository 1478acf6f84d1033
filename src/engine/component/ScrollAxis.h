#pragma once

#include <algorithm>

// How content moves along one axis of a sheet: with the finger, gliding, springing back. Each step takes the offset and gives the
// next, so content may be moved or resized in between. Offsets are points (0 at the start, negative further on), times milliseconds.
class ScrollAxis {
public:
    struct Room {
        float least = 0, most = 0; // the offsets at which the content may rest
        bool elastic = true;       // it can be pulled beyond them, at half the finger's speed

        float inside(float offset) const { return std::clamp(offset, least, most); }
        float pulled(float offset, float by) const;
    };
    enum class Edge { none, start, end };
    struct Step {
        float offset;
        Edge arrived = Edge::none; // long content has come to rest at an edge that it had run into
    };

    void letGo(float pointsPerMillisecond);
    void glideOn(float offset, const Room&, float way); // so much further than it would have, but not beyond an edge
    void stop() { *this = {}; }
    Step step(float offset, const Room&, float elapsed);
    bool glides() const { return speed != 0; }
    bool rests() const { return !moving; }

private:
    Step glide(float offset, const Room&, float elapsed);
    Step springBack(float offset, const Room&, float elapsed);
    Step arrive(float beyond, const Room&);

    bool moving = false;
    float speed = 0;
    float sprung = 0; // share of the spring's time that has passed
};
