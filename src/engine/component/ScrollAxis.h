#pragma once

#include <algorithm>

// The scrolling physics of one axis: dragging, gliding and springing back. It keeps no offset; each step takes one and
// returns the next, so content may move or resize between steps. Offsets are points (0 at the start, then negative); times
// are milliseconds.
class ScrollAxis {
public:
    struct Room {
        float least = 0, most = 0; // the offsets at which the content may rest
        bool elastic = true;       // the content can be dragged beyond them, at half the finger's speed

        float inside(float offset) const { return std::clamp(offset, least, most); }
        float pulled(float offset, float by) const;
    };
    enum class Edge { none, start, end };
    struct Step {
        float offset;
        Edge arrived = Edge::none; // set when the content has stopped at an edge, unless all of it fits in the view
    };

    void letGo(float pointsPerMillisecond);
    void glideOn(float offset, const Room&, float way); // extends the glide by `way`, but not beyond an edge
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
    float sprung = 0; // the fraction of the spring-back time that has passed
};
