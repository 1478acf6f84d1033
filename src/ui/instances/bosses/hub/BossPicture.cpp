/*
 * Draws a boss from an atlas that may arrive after the boss was chosen. `show` remembers the
 * number and tries to draw; if the atlas isn't there yet, the callback set in the constructor
 * draws later. `clear` forgets the number, so a late atlas draws nothing.
 */
#include "ui/instances/bosses/hub/BossPicture.h"

#include "engine/config/mydb_gamecfg.h"
#include "engine/display/MissedPictures.h"
#include "engine/runtime/SystemUtil.h"

namespace instances {

BossPicture::BossPicture(Q8Panel& frame)
    : frame(frame), atlas(AssetManager::getme().loadTextureFromVmpk(SystemUtil::platformAsset("uishow/bossStandTex.vmpk"))) {
    image.touchable = false;
    frame.addChild(image);
    atlas.whenArrived(frame, [this] { draw(); });
}

void BossPicture::show(int dressId) {
    dress = dressId;
    draw();
}

void BossPicture::clear() {
    dress.reset();
    image.setTexture(nullptr);
}

void BossPicture::draw() {
    if (!dress || !atlas.arrived()) return;
    const std::string picture = formatText("stand_%d_1", *dress);
    image.setTexture(atlas.texture(picture));
    MissedPictures::note(picture, image.texture() != nullptr);

    // The anchor is the point in the picture where the boss's feet are.
    const stClientBoss& row = mydb_gamecfg::getme().bossShow(*dress);
    const float scale = row.scale != 0 ? float(row.scale) : DEFALUT_SCALE;
    const Point room{frame.width(), frame.height()};
    image.setScale(scale);
    // Puts the feet at the middle of the lower edge: room 400 by 500, anchor (100, 300) and scale
    // 1.5 give (200, 500) - (150, 450) = (50, 50). Without both coordinates the picture is
    // centred.
    if (row.anchorX && row.anchorY)
        image.setPosition(Point{room.x / 2, room.y} - Point{float(*row.anchorX), float(*row.anchorY)} * scale);
    else image.setPosition((room - Point{image.width(), image.height()} * scale) * 0.5f);
}

}
