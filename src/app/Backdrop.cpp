/*
 * Shows a picture over the whole stage and, if asked, a cloud animation above it. Pictures load in
 * the background, and each is fitted to the stage when its texture is there.
 */
#include "app/Backdrop.h"

#include "engine/display/AssetManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/deviceInfo.h"

namespace {

void fillStage(Image& image, TextureRef texture) {
    image.setTexture(std::move(texture));
    image.setSize(Stage::getme().StageWidth, Stage::getme().StageHeight);
}

}

std::string backgroundPath(const std::string& name) {
    // With `customBg`, the package's own picture wins, .vmpk before .png; if it has neither, the
    // platform's is used.
    if (deviceInfo::getBundleInfo("customBg") == "1")
        for (const char* kind : {".vmpk", ".png"})
            if (Files::getme().assets.exists(name + kind)) return name + kind;
    return SystemUtil::platformAsset("textures/" + name + ".vmpk");
}

Backdrop::Backdrop(AtlasHandle picture, Container& layer) : sceneryAtlas(std::move(picture)) {
    const auto showScenery = [this] { fillStage(scenery, sceneryAtlas.texture()); };
    if (sceneryAtlas.arrived()) showScenery();
    else sceneryAtlas.whenArrived(scope, showScenery);
    both.addChild(scenery);
    both.addChild(cloud);
    layer.addChild(both);
}

void Backdrop::letCloudsDrift() {
    scope.every(100ms, [this] { showNextCloud(); });
}

// Loads one picture at a time, because ten together would delay other loading.
void Backdrop::showNextCloud() {
    // Moves on once a picture has arrived, and passes over one that failed to load. From the
    // second round on, all ten are held, so a round takes about a second.
    if (clouds[next] && clouds[next].arrived()) {
        if (clouds[next].loaded()) fillStage(cloud, clouds[next].texture());
        next = (next + 1) % clouds.size();
    }
    if (clouds[next]) return;
    // The files count from 1, but `next` from 0.
    const std::string path = SystemUtil::platformAsset("textures/ui_cloud_" + std::to_string(next + 1) + ".vmpk");
    clouds[next] = AssetManager::getme().loadTextureFromVmpk(path);
}
