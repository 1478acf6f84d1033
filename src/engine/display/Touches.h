#pragma once

#include "engine/display/Container.h"

#include <vector>

// A finger or the mouse. Positions are whole stage points.
struct Touch {
    enum Phase {
        hover, // the mouse moves without a button
        left,  // the hovering mouse has left the object
        began,
        moved,
        ended,
        cancelled // the object left the screen, or the window lost the focus; the finger may still be down
    };
    int id;
    Phase phase;
    Point now, last, first; // the finger's position now, at the previous report, and at the first
    DisplayObject* target;  // the object on which the touch began; null if there was none, or it was destroyed
    bool lostTarget = false;

    Point in(const DisplayObject& space) const { return space.toLocal(now); }
    bool isTouchingQ8component(const DisplayObject& object) const { return target && target->isWithin(object); }
    bool movedBeyond(float points) const { return std::hypot(now.x - first.x, now.y - first.y) > points; }
};

// Reports touches to the topmost object under the finger, then to its ancestors. These objects also get the touch's later phases,
// wherever the finger moves.
class Touches : public One<Touches, Lifetime::run> {
public:
    void feed(Container& top, int id, Touch::Phase, Point at); // any phase but `left`
    void cancelAll();
    void cancelLost(const Container& top); // cancels touches whose target is no longer shown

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

// Recognises a tap on one control. A press ends when the finger is more than `slack` points outside the control. In a list that
// scrolls (`inSheet`), it ends when the finger has moved by more than `slack` points.
class Tap {
public:
    enum Change { none, pressed, released, tapped };
    static constexpr float slack = 10;
    bool keepsPress = false; // movement doesn't end the press
    bool steady = true;      // a tap must end less than 15 points from where it began
    Change see(const Touch&, const DisplayObject& control, bool inSheet);
    // Call this when a touch begins. It ends an earlier press whose finger is no longer down.
    void dropLostFinger(const Touch& beginning);
    void cancel() { finger = noFinger; }
    bool isPressed() const { return finger != noFinger; }

private:
    static constexpr int noFinger = -1;
    int finger = noFinger;
};
