#pragma once

#include "engine/display/geometry.h"
#include "engine/runtime/Client.h"

class Q8Component;

// Keeps dialogs, and the controls that stand directly in them, clear of a phone's notch. It exists only on such a phone: the
// program tells it the side at the start and whenever the phone is turned.
class Notch : public One<Notch, Lifetime::run> {
public:
    enum Side { left, right };
    void setSide(Side); // all dialogs place their controls again

    static float shift(Side, Rect onStage); // to the right
    float shift(const Q8Component&, Point wanted) const;

private:
    Side side = left;
};
