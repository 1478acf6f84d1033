/*
 * Draws one piece centred in its holder. Weapons and clothes play their own frames; other
 * positions have a still picture under an animated glow chosen by level. show() stores the piece
 * and changes the texture pack if needed. showFrame() then draws from the stored state, and runs
 * again on each timer step and when a pack arrives late.
 */
#include "ui/equipment/forge/LegendPreview.h"

#include "engine/display/AssetManager.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/text.h"
#include "game/items/numbering.h"

#include <cmath>

namespace equipment {

LegendPreview::LegendPreview(Q8Panel& holder, Q8Panel& qualityFrame) : holder(holder), qualityFrame(qualityFrame) {
    constexpr int frameCount = 6;
    holder.touchable = false;
    holder.addChild(picture);
    holder.addChild(qualityFrame);
    holder.addChild(glow);
    every(200ms, [this] {
        // `this->` is needed because the constructor's parameter has the same name and is not
        // captured.
        if (!this->holder.isOnScreen()) return;
        // Counts from 1 to 6 and wraps: 5 gives 6, and 6 gives 6 % 6 + 1 = 1.
        frame = frame % frameCount + 1;
        showFrame();
    });
}

void LegendPreview::show(const Piece& piece) {
    shown = piece;
    const std::string name = piece.position == items::EQUIP_WEAPONS   ? "chensWeapon"
                             : piece.position == items::EQUIP_CLOTHES ? "chensCloth"
                                                                      : "chensEquip";
    if (pack.name() != name) {
        pack = AssetManager::getme().loadTextureFromVmpk(SystemUtil::platformAsset("textures/" + name + ".vmpk"), name);
        if (!pack.arrived()) pack.whenArrived(*this, [this] { showFrame(); });
    }
    qualityFrame.setVisible(piece.itemId != 0 && piece.framed && !isAnimated());
    if (qualityFrame.visible()) qualityFrame.setBgImage("quality" + toText(piece.level), "1");
    showFrame();
}

bool LegendPreview::isAnimated() const {
    return shown.position == items::EQUIP_WEAPONS || shown.position == items::EQUIP_CLOTHES;
}

void LegendPreview::showFrame() {
    const bool isEmpty = shown.itemId == 0;
    const bool glows = !isEmpty && !isAnimated() && shown.level >= 1 && shown.level <= items::MAX_CHENS_LEVEL;
    // An animated item 5001 at frame 3 uses "5001_3".
    if (isEmpty) place(picture, "");
    else if (isAnimated()) place(picture, formatText("%d_%d", shown.itemId, frame));
    else place(picture, formatText("chens%d_1", shown.position));
    place(glow, glows ? formatText("chensEff%d_%d", shown.level, frame) : "");
}

void LegendPreview::place(Image& image, const std::string& name) {
    image.setTexture(name.empty() ? nullptr : pack.texture(name));
    // Must follow setTexture(), as the image's size comes from its texture. Rounding down keeps
    // whole coordinates: (201 - 100) / 2 gives 50.
    image.setPosition(std::floor((holder.width() - image.width()) / 2), std::floor((holder.height() - image.height()) / 2));
}

}
