#include "app/Backdrop.h"

#include "display/AssetManager.h"
#include "display/Stage.h"
#include "runtime/SystemUtil.h"

namespace {

// A picture painted for wider screens loses its margins: squeezed, its moon would be an egg.
void fillStage(Image& image, const TextureRef& texture) {
    const Stage& stage = Stage::getme();
    const float aspect = texture ? texture->framewidth / texture->frameheight : 0;
    image.setTexture(texture);
    image.setSize(std::max(stage.StageWidth, stage.StageHeight * aspect), stage.StageHeight);
    image.setX((stage.StageWidth - image.width()) / 2);
}

}

Backdrop::Backdrop(std::string_view picture, Container& layer) : sceneryAtlas(AssetManager::getme().loadUIVmpk(picture)) {
    fillStage(scenery, sceneryAtlas.texture());
    both.addChild(scenery);
    both.addChild(cloud);
    layer.addChild(both);
}

void Backdrop::letCloudsDrift() {
    scope.every(100ms, [this] { showNextCloud(); });
}

// Each is asked for when its turn has come, so that ten large pictures never stand before other work in the worker's queue.
void Backdrop::showNextCloud() {
    if (clouds[next] && clouds[next].arrived()) {
        if (clouds[next].loaded()) fillStage(cloud, clouds[next].texture());
        next = (next + 1) % clouds.size();
    }
    if (clouds[next]) return;
    const std::string path = SystemUtil::platformAsset("textures/ui_cloud_" + std::to_string(next + 1) + ".vmpk");
    clouds[next] = AssetManager::getme().loadTextureFromVmpk(path);
}
