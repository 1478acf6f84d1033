#pragma once

#include "engine/display/geometry.h"
#include "engine/runtime/Client.h"
#include "engine/runtime/Signal.h"

class Q8Component;

// Moves dialogs and their top-level controls clear of a phone's notch. The object exists only on phones with a notch. The program
// calls `setSide` when the phone is turned.
class Notch : public One<Notch, Lifetime::run> {
public:
    enum Side { left, right };
    void setSide(Side); // repositions the controls of all dialogs

    Side currentSide() const { return side; }
    Signal<> turned;

    static float shift(Side, Rect onStage); // how far to move the rectangle; positive is to the right
    float shift(const Q8Component&, Point wanted) const;

private:
    Side side = left;
};
