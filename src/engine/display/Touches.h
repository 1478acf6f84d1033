#pragma once

#include "engine/display/Container.h"

#include <vector>

// One finger, or the mouse, as it is reported to the objects under it. Positions are whole stage points.
struct Touch {
    enum Phase {
        hover,    // the mouse moves without a button
        left,     // the mouse hovers elsewhere now
        began,    // the finger or the button goes down
        moved,    // while it is down
        ended,    // it is lifted
        cancelled // the object left the screen or the window lost the focus; the finger may still be there
    };
    int id;
    Phase phase;
    Point now, last, first; // the finger's position now, at the previous report, and at the first
    DisplayObject* target;  // the object on which the touch began; null if there was none, or it was removed
    bool lostTarget = false;

    Point in(const DisplayObject& space) const { return space.toLocal(now); }
    bool isTouchingQ8component(const DisplayObject& object) const { return target && target->isWithin(object); }
    bool movedBeyond(float points) const { return std::hypot(now.x - first.x, now.y - first.y) > points; }
};

// Reports touches to the display tree: to the topmost object under the finger, then to its ancestors. The objects that get the
// beginning of a touch also get its later phases, wherever the finger moves.
class Touches : public One<Touches, Lifetime::run> {
public:
    void feed(Container& top, int id, Touch::Phase, Point at); // any phase but `left`, which this class adds itself
    void cancelAll();
    void cancelLost(const Container& top); // touches whose target is no longer shown; once a frame

    const std::vector<Touch>& running() const { return touches; }
    const DisplayObject* hovered() const { return pointed; }

private:
    friend class DisplayObject;
    void forget(DisplayObject&);
    void tell(Touch);

    std::vector<Touch> touches;
    DisplayObject* pointed = nullptr;
    Container* top = nullptr;
    std::vector<DisplayObject*> way; // the objects that are being notified; null where a handler has destroyed one
};

// Recognises a tap on one control. A press ends once the finger is more than 10 points outside the control; inside something that
// scrolls, once it is more than 10 points from where it began, in any direction.
class Tap {
public:
    enum Change { none, pressed, released, tapped };
    static constexpr float slack = 10;
    bool keepsPress = false; // no movement ends the press
    bool steady = true;      // only a touch that ends less than 15 points from where it began, on both axes, is a tap
    Change see(const Touch&, const DisplayObject& control, bool inSheet);
    // The end of a touch whose target was removed is not reported. Call this when the next touch begins, to forget such a finger.
    void dropLostFinger(const Touch& beginning);
    void cancel() { finger = noFinger; }
    bool isPressed() const { return finger != noFinger; }

private:
    static constexpr int noFinger = -1;
    int finger = noFinger;
};
