/*
 * Flies a picture over the stage and lets it fade. Flight and fade both set the picture's
 * position, so starting one stops the other. Only `startAt` restores the scale and opacity that a
 * fade has changed.
 */
#include "ui/widgets/FlyingPicture.h"

void FlyingPicture::startAt(Point place) {
    stop();
    picture.setScale(1);
    picture.setAlpha(1);
    picture.show(); // before `inParent`, because a dialog has no parent until it is shown
    picture.setPosition(inParent(place));
}

void FlyingPicture::flyTo(Point place, Milliseconds duration, std::function<void()> landed) {
    fade.stop();
    const Point goal = inParent(place);
    glide.moveto(goal.x, goal.y, duration, picture.guard([landed = std::move(landed)] {
        if (landed) landed();
    }));
}

void FlyingPicture::fadeAway() {
    glide.stop();
    const Point corner = picture.position();
    const Point half = Point{picture.width(), picture.height()} * 0.5f;
    // Shifting the corner by half the growth makes the picture swell around its middle: at share
    // 0.5, one 100 wide is drawn 150 wide and starts 25 further left.
    const auto swell = [this, corner, half](float share) {
        picture.setScale(1 + share);
        picture.setAlpha(1 - share);
        picture.setPosition(corner - half * share);
    };
    fade.start(scope, fadeTime, ease::linear, swell, [this] { picture.hide(); });
}

void FlyingPicture::stop() {
    glide.stop();
    fade.stop();
}

// Without a parent, the stage's coordinates are used as they are.
Point FlyingPicture::inParent(Point onStage) const { return picture.parent() ? picture.parent()->toLocal(onStage) : onStage; }
