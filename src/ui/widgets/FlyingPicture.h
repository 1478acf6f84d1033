#pragma once

#include "engine/component/Q8Component.h"
#include "engine/display/Tweens.h"

// Flies a picture, or a whole popup, from one control to another. Places are top-left corners on the stage, whatever parent the
// picture has. Declare it after the picture, so that it is destroyed first.
//
//     FlyingPicture flight{picture};
//     flight.startAt(card.toGlobal({}));
//     flight.flyTo(slot.toGlobal({}), Glide::usual, [this] { flight.fadeAway(); });
class FlyingPicture {
public:
    static constexpr Milliseconds fadeTime{500};

    explicit FlyingPicture(Q8Component& picture) : picture(picture) {}

    void startAt(Point); // shows the picture there, opaque and at its own size; stops a running flight or fade
    // A new flight replaces the old one, whose `landed` is dropped. It is also dropped when the picture's dialog closes.
    void flyTo(Point, Milliseconds = Glide::usual, std::function<void()> landed = {});
    void fadeAway(); // swells to twice its size about its middle while it fades, and ends hidden
    void stop();     // leaves the picture as it is

    bool moving() const { return glide.moving() || fade.running(); }

private:
    Point inParent(Point onStage) const;

    Q8Component& picture;
    Glide glide{picture};
    Tween fade;
    Scope scope;
};
