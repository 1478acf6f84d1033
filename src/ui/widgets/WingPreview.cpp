/*
 * Beats a pair of wings by showing the frames of an atlas in turn, centred on a fixed point of the
 * holder. The timer advances the frame, `setLook` changes the atlas, and both draw through
 * `showFrame`.
 */
#include "ui/widgets/WingPreview.h"

#include "ui/widgets/PaperDoll.h"

#include <cmath>

WingPreview::WingPreview(Q8Component& holder, float belowCentre) : middle{holder.width() / 2, holder.height() / 2 + belowCentre} {
    constexpr int frameCount = 8;
    holder.touchable = false;
    holder.addChild(*this);
    addChild(image);
    every(200ms, [this] {
        if (!isOnScreen()) return;
        // Frames count from 1: 7 is followed by 8, and 8 by 1.
        frame = frame % frameCount + 1;
        showFrame();
    });
}

void WingPreview::setLook(int look) {
    if (std::exchange(shown, look) == look) return;
    pack = look > 0 ? loadInsightPack("mwingIns_" + std::to_string(look)) : AtlasHandle{};
    if (!pack.arrived()) pack.whenArrived(*this, [this] { showFrame(); });
    showFrame();
}

void WingPreview::showFrame() {
    image.setTexture(pack.texture("mwing_insight_" + std::to_string(frame)));
    // Centred anew for each frame, since the position depends on the image's current size.
    image.setPosition(std::floor(middle.x - image.width() / 2), std::floor(middle.y - image.height() / 2));
}
