/*
 * Puts a small square box with a picture and a line of text on the root of the stage. The
 * constructor does all the setting up, and from then on a timer held by `scope` calls `showFrame`,
 * whose count chooses the picture.
 */
#include "launcher/nativeAnimation.h"

#include "engine/display/AssetManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/SystemUtil.h"

namespace {
constexpr float side = 200;
}

nativeAnimation::nativeAnimation() : ground(side, side, Colour{0}, 0.7f) {
    touchable = false;
    ground.setCorner(5);
    message.setFormat({.size = 18, .colour = Colour{0xFFFFFF}});
    message.setShrink(true);
    message.setSize(side - 12, 28);
    message.setPosition(6, 148);
    for (DisplayObject* part : std::initializer_list<DisplayObject*>{&ground, &wheel, &message}) addChild(*part);

    for (const char number : {'1', '2', '3', '4'}) {
        // For '1' the name ends in "loading1.png". A picture that doesn't load is left out, so
        // `frames` may hold fewer than four.
        const std::string path = SystemUtil::platformAsset("textures/loading") + number + ".png";
        if (AtlasHandle frame = AssetManager::getme().loadNow(path); frame.loaded()) frames.push_back(std::move(frame));
    }
    showFrame(0);
    scope.every(100ms, [this](int count) { showFrame(count); });

    Stage& stage = Stage::getme();
    setPosition((stage.StageWidth - side) / 2, (stage.StageHeight - side) / 2);
    stage.root.addChild(*this);
}

void nativeAnimation::showFrame(int count) {
    // Without this the remainder below would divide by zero.
    if (frames.empty()) return;
    // With four frames, count 5 shows the frame of index 1.
    wheel.setTexture(frames[std::size_t(count) % frames.size()].texture());
    wheel.setPosition((side - wheel.width()) / 2, (side - wheel.height()) / 2);
}
