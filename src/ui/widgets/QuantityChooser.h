#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8ProgressBar.h"

// A count from 1 to a maximum, chosen with minus and plus, by typing, or by dragging a knob. All of these controls always show the
// same count, also during typing.
//
//     QuantityChooser quantity{*this, {.minus = 76, .plus = 77, .box = 83, .track = 80, .knob = 81}, 100};
//     listen(quantity.changed, [this] { writeTotal(); });
class QuantityChooser {
public:
    struct Ids {
        int minus, plus, box, track, knob; // the knob's x is computed from the track's, so their parents must be aligned
    };
    QuantityChooser(Q8Dialog&, Ids, int most);

    int count() const { return chosen; }
    void setCount(int count); // clamps it
    void setMost(int most);   // also clamps the count to it
    Signal<> changed;

private:
    void choose(int count);
    void showCount();
    void placeKnob();
    void followTyping();
    void drag(const Touch&);
    float knobXAt(int count) const;

    Q8Edit& box;
    Q8ProgressBar& track;
    Q8Button& knob;
    int most, chosen = 1;

    struct Drag {
        int finger;
        float knobX; // with its fraction, which the knob's position loses
    };
    std::optional<Drag> dragging;
    Timer typing;
};
