#pragma once

#include "engine/component/Q8Component.h"
#include "engine/display/Tweens.h"

// Moves a picture or popup across the stage. All points are for the picture's top left corner, in stage coordinates. Declare a
// `FlyingPicture` after its picture, so that it is destroyed first.
//
//     FlyingPicture flight{picture};
//     flight.startAt(card.toGlobal({}));
//     flight.flyTo(slot.toGlobal({}), Glide::usual, [this] { flight.fadeAway(); });
class FlyingPicture {
public:
    static constexpr Milliseconds fadeTime{500};

    explicit FlyingPicture(Q8Component& picture) : picture(picture) {}

    void startAt(Point); // shows the picture there, opaque and unscaled
    // `landed` isn't called if the flight is stopped or replaced, or if the picture's dialog closes.
    void flyTo(Point, Milliseconds = Glide::usual, std::function<void()> landed = {});
    void fadeAway(); // enlarges it to twice its size while it fades, then hides it
    void stop();     // leaves the picture as it is

    bool moving() const { return glide.moving() || fade.running(); }

private:
    Point inParent(Point onStage) const;

    Q8Component& picture;
    Glide glide{picture};
    Tween fade;
    Scope scope;
};
