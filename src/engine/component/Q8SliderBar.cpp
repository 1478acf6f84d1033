/*
 * Turns touches along the bar into a ratio and places the thumb, the track's filling and the
 * percentage by it. A finger passes through onTouch and follow to setRatio, which limits the
 * ratio, calls arrange and then the callback. After that, follow emits the signal and runs the tap
 * handlers, so listeners already find the new ratio. Positions are worked out in arrange, which
 * must run again when the bar or the thumb changes size.
 */
#include "engine/component/Q8SliderBar.h"

#include "engine/runtime/log.h"

namespace {
constexpr Rect usualTrack{27, 6, 400, 22};
constexpr Point usualTextSize{120, 24};
}

Q8SliderBar::Q8SliderBar() {
    addChildAt(track, 0);
    addChildAt(thumb, 1);
    field.touchable = false;
    // The thumb's picture can change its size, and the travel and the text's place depend on that.
    listen(thumb.resized, [this] { arrange(); });
}

void Q8SliderBar::read(const LayoutItem& keys) {
    vertical = keys.integer("sliderstyle") == 1;
    showsText = keys.integer("showtext", 1) == 1;
    textCentred = keys.integer("texttype") == 1;
    textOffset = float(keys.integer("labeloffset"));
    const Point textSize = keys.pair("textsize", usualTextSize);
    field.setSize(textSize.x, textSize.y);
    TextComponent::read(keys);

    const Rect trackRect = keys.rect("progrect", usualTrack);
    track.setVisible(!keys.text("progurl").empty());
    track.setPosition(trackRect.x, trackRect.y);
    track.setSize(trackRect.width, trackRect.height);
    track.setVertical(vertical);
    track.setBgImage(keys.text("progurl"), keys.text("progidx"));
    const float thickness = std::min(width(), height());
    thumb.setSize(thickness, thickness); // a default size, replaced by its picture's
    thumb.setBgImage(keys.text("scrollbtnurl"), keys.text("scrollbtnidx"));
    setRatio(keys.keys.real("nowvalue", 1));
}

void Q8SliderBar::setRatio(double ratio) {
    current = ratio > minimum ? std::min(ratio, 1.) : minimum; // NaN gives the minimum too
    arrange();
    if (onRatio) onRatio(current);
}

void Q8SliderBar::setTextVisible(bool on) {
    showsText = on;
    arrange();
}

void Q8SliderBar::onTouch(const Touch& touch) {
    useHandCursor = enabled();
    const float at = along(touch.in(*this));
    if (touch.phase == Touch::began && !finger && enabled()) {
        finger = touch.id;
        thumb.setSelected(true);
        // The thumb centres on the finger unless an end stops it. With a travel of 360 and a thumb
        // of 40, a touch at 100 puts the thumb at 80 with a grip of 20. A touch at 5 puts it at 0
        // with a grip of 5, so it follows the next move at once.
        grip = at - std::clamp(at - along({thumb.width(), thumb.height()}) / 2, 0.f, travel());
        follow(touch);
    } else if (touch.id == finger && touch.phase == Touch::moved) {
        follow(touch);
    } else if (touch.id == finger && (touch.phase == Touch::ended || touch.phase == Touch::cancelled)) {
        finger.reset();
        thumb.setSelected(false);
    }
}

void Q8SliderBar::follow(const Touch& touch) {
    const float place = along(touch.in(*this)) - grip;
    // With no room to travel there is nothing to divide by; setRatio raises the 0 to the minimum.
    setRatio(travel() > 0 ? double(place) / travel() : 0);
    slid();
    Triggered event{*this, touch.now};
    guarded("tap on control " + std::to_string(ID), [&] { callTapHandlers(event); });
}

void Q8SliderBar::arrange() {
    const float place = travel() * float(current);
    const Point whole{width(), height()}, knob{thumb.width(), thumb.height()}, spare = (whole - knob) * 0.5f;
    thumb.setPosition(vertical ? Point{std::floor(spare.x), place} : Point{place, std::floor(spare.y)});
    track.setRatio(current);

    // With a travel of 360, a thumb of 40 and a ratio of 0.5, the thumb starts at 180 and its
    // centre is at 200, so a text 120 wide starts at 140.
    const float middle = textCentred ? along(whole) / 2 + (vertical ? textOffset : 0) : place + along(knob) / 2;
    const float start = std::trunc(middle - along({field.width(), field.height()}) / 2);
    field.setPosition(vertical ? Point{width() + textOffset, start} : Point{start, height() + textOffset});
    setText(showsText ? std::to_string(std::lround(current * 100)) + '%' : "");
}
