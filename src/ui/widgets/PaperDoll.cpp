#include "ui/widgets/PaperDoll.h"

#include "engine/display/AssetManager.h"
#include "engine/runtime/SystemUtil.h"

#include <cmath>

AtlasHandle loadInsightPack(const std::string& name) {
    return AssetManager::getme().loadTextureFromVmpk(SystemUtil::platformAsset("insights/" + name + ".vmpk"), name);
}

PaperDoll::PaperDoll(Q8Component& holder, Style style) {
    constexpr float pictureWidth = 1024;
    constexpr int frameCount = 4;
    holder.touchable = false;
    holder.addChild(*this);
    for (Layer* layer : layers) {
        layer->image.setPosition(std::floor((holder.width() - pictureWidth) / 2), style.y);
        addChild(layer->image);
    }
    every(style.step, [this] {
        if (!isOnScreen()) return;
        frame = frame % frameCount + 1;
        showFrame();
    });
}

void PaperDoll::setLooks(const DollLooks& looks) {
    if (std::exchange(worn, looks) == looks) return;
    const auto from = [](int least, int look) { return look >= least ? std::optional{look} : std::nullopt; };
    load(wing, from(1, looks.wing));
    load(dress, from(0, looks.dress));
    load(weapon, from(1, looks.weapon));
    load(shield, from(1, looks.shield));
    showFrame();
}

void PaperDoll::load(Layer& layer, std::optional<int> look) {
    layer.pack = look ? loadInsightPack(std::string{layer.packs} + std::to_string(*look)) : AtlasHandle{};
    if (!layer.pack.arrived()) layer.pack.whenArrived(*this, [this] { showFrame(); });
}

void PaperDoll::showFrame() {
    for (Layer* layer : layers) layer->image.setTexture(layer->pack.texture(std::string{layer->frames} + std::to_string(frame)));
}
