/*
 * Keeps one count in step with a text box, a bar and a knob. Buttons, typing and dragging all end
 * in choose(), which clamps the count, updates the bar and signals `changed` only if the count
 * really differs. The box and the knob are refreshed separately, because the one in use must not
 * be overwritten under the player's hand.
 */
#include "ui/widgets/QuantityChooser.h"

QuantityChooser::QuantityChooser(Q8Dialog& dialog, Ids ids, int most)
    : box(dialog.get<Q8Edit>(ids.box)), track(dialog.get<Q8ProgressBar>(ids.track)), knob(dialog.get<Q8Button>(ids.knob)) {
    constexpr std::size_t mostDigits = 4;
    box.setRestrict("0-9");
    box.setMaxChar(mostDigits);
    box.setTextAlign("center");

    dialog.get<Q8Button>(ids.minus).onTap([this] { setCount(chosen - 1); });
    dialog.get<Q8Button>(ids.plus).onTap([this] { setCount(chosen + 1); });
    knob.listen(knob.touched, [this](const Touch& touch) { drag(touch); });
    box.listen(box.focusin, [this] {
        box.setText("");
        // `before` holds the count at the moment of focus, so emptying the box later returns to
        // it.
        typing = box.everyFrame([this, before = chosen] { followTyping(before); });
    });
    box.listen(box.focusout, [this] {
        // Stops first, since setCount() leaves the box alone while the timer runs.
        typing.stop();
        setCount(box.text().empty() ? chosen : leadingInt(box.text()));
    });
    setMost(most);
}

void QuantityChooser::setMost(int count) {
    // At least 1, so that the clamp in choose() has valid bounds and knobXAt() never divides by
    // zero.
    most = std::max(count, 1);
    setCount(chosen);
}

void QuantityChooser::setCount(int count) {
    choose(count);
    if (!typing.running()) showCount();
    placeKnob();
}

void QuantityChooser::choose(int count) {
    const int before = std::exchange(chosen, std::clamp(count, 1, most));
    track.setValue(chosen, most);
    if (chosen != before) changed();
}

void QuantityChooser::showCount() { box.setText(toText(chosen)); }

void QuantityChooser::placeKnob() { knob.setX(knobXAt(chosen)); }

float QuantityChooser::knobXAt(int count) const {
    return track.x() + track.width() * float(count) / float(most) - knob.width() / 2;
}

void QuantityChooser::followTyping(int before) {
    const int typed = leadingInt(box.text());
    choose(box.text().empty() ? before : typed);
    placeKnob();
    // Only a number above the maximum is rewritten at once; a typed 0 counts as 1 but stays
    // visible until the focus leaves.
    if (typed > most) showCount();
}

// The drag also ends when the knob reaches an end of the track.
void QuantityChooser::drag(const Touch& touch) {
    if (touch.phase == Touch::began) dragging = Drag{touch.id, knob.x()};
    if (!dragging || dragging->finger != touch.id) return;

    bool ends = touch.phase == Touch::ended || touch.phase == Touch::cancelled;
    if (touch.phase == Touch::moved) {
        const float step = touch.in(track).x - track.toLocal(touch.last).x;
        const float x = dragging->knobX + step;
        const float share = (x + knob.width() / 2 - track.x()) / std::max(track.width(), 1.f);
        // Tests the direction too, so a knob resting at an end can still be dragged away from it.
        ends = (step < 0 && x <= knobXAt(1)) || (step > 0 && x >= knobXAt(most));
        dragging->knobX = x;
        knob.setX(x);
        // Truncates: with a maximum of 100, a share of 0.509 gives 50. A result of 0 becomes 1 in
        // choose().
        choose(int(std::clamp(share, 0.f, 1.f) * float(most)));
        showCount();
    }
    if (!ends) return;
    dragging.reset();
    placeKnob();
}
