/*
 * Lays four half-transparent boxes around a rectangle, so that only this part of the stage stays
 * bright. show() and hide() attach and detach two roots, the guide layer and the shield on the
 * background, which must come and go together. setHole() does the whole layout, shield and button
 * included, so it has to run again whenever the control moves.
 */
#include "ui/hud/guide/guideCavens.h"

#include "engine/display/Stage.h"
#include "game/guide/guideManager.h"

namespace hud {

guideCavens::guideCavens() {
    for (Box& side : sides) {
        side.setColour(Colour{0x000000});
        shade.addChild(side);
    }
    shade.setAlpha(0.5f);
    worldShield.setAlpha(0);

    GuideBtn.setBgImage("an2", "1,11,21");
    GuideBtn.setSize(170, 58);
    GuideBtn.setFontsize(22);
    GuideBtn.setText("跳过引导", Colour{0xFFF6DC});
    GuideBtn.onTap([] { guide::guideManager::getme().closeForceGuide(); });

    layer.addChild(shade);
    layer.addChild(aboveShade);
    layer.addChild(GuideBtn);
}

void guideCavens::show() {
    Stage::getme().GuideLayer.addChild(layer);
    Stage::getme().background.addChild(worldShield);
}

void guideCavens::hide() {
    layer.removeFromParent();
    worldShield.removeFromParent();
}

void guideCavens::setHole(Rect wanted) {
    const Rect stage{0, 0, stageWidth(), stageHeight()};
    const Rect hole = wanted.shared(stage);
    // For a hole of 80 by 60 at (100, 200) on a stage of 1000 by 600, the right box starts at x
    // 180 and is 820 by 400.
    const Rect areas[] = {{0, 0, stage.width, hole.y},
                          {0, hole.y, hole.x, stage.height - hole.y},
                          {hole.right(), hole.y, stage.width - hole.right(), stage.height - hole.y},
                          {hole.x, hole.bottom(), hole.width, stage.height - hole.bottom()}};
    for (std::size_t i = 0; i < sides.size(); ++i) {
        sides[i].setPosition(areas[i].x, areas[i].y);
        sides[i].setSize(areas[i].width, areas[i].height);
    }
    worldShield.setSize(stage.width, stage.height);

    // The button moves to the other corner if it is too close to the hole.
    constexpr float margin = 40;
    const Rect nearHole{hole.x - margin, hole.y - margin, hole.width + 2 * margin, hole.height + 2 * margin};
    constexpr Point fromCorner{200, 70};
    const Rect usual{stage.width - fromCorner.x, stage.height - fromCorner.y, GuideBtn.width(), GuideBtn.height()};
    // Mirrored: on a width of 1000, x changes from 800 to 30.
    GuideBtn.setPosition(usual.meets(nearHole) ? stage.width - usual.right() : usual.x, usual.y);
}

}
