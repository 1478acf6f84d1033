#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8ProgressBar.h"

// Lets the player choose a count from 1 to a maximum: with minus and plus, by typing, or by dragging a knob.
//
//     QuantityChooser quantity{*this, {.minus = 76, .plus = 77, .box = 83, .track = 80, .knob = 81}, 100};
//     listen(quantity.changed, [this] { writeTotal(); });
class QuantityChooser {
public:
    struct Ids {
        int minus, plus, box, track, knob; // the parents of `track` and `knob` must have the same left edge
    };
    QuantityChooser(Q8Dialog&, Ids, int most);

    int count() const { return chosen; }
    void setCount(int count); // clamps it; while the player types, the box keeps his text
    void setMost(int most);
    Signal<> changed;

private:
    void choose(int count);
    void showCount();
    void placeKnob();
    void followTyping(int before); // `before`: the count that an empty box keeps
    void drag(const Touch&);
    float knobXAt(int count) const;

    Q8Edit& box;
    Q8ProgressBar& track;
    Q8Button& knob;
    int most, chosen = 1;

    struct Drag {
        int finger;
        float knobX; // not rounded, unlike the knob's position
    };
    std::optional<Drag> dragging;
    Timer typing;
};
