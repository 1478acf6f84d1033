#include "app/OpeningDoor.h"

#include "engine/display/AssetManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/Sounds.h"
#include "engine/runtime/SystemUtil.h"

OpeningDoor::OpeningDoor() {
    for (const char number : {'1', '2', '3', '4', '5', '6'}) {
        const std::string path = SystemUtil::platformAsset("textures/kaimentx_") + number + ".jpg";
        if (Files::getme().assets.exists(path)) pictures.push_back(AssetManager::getme().loadPicture(path));
    }
    shown.touchable = false;
    Stage::getme().TopBGLayer.addChild(shown);
}

void OpeningDoor::open() {
    Sounds::getme().PlayEffectSound("bgsound_openDoor");
    scope.every(
        pictureTime, [this](int count) { show(pictures[std::size_t(count - 1)]); }, int(pictures.size()));
}

void OpeningDoor::show(const AtlasHandle& picture) {
    if (!picture.loaded()) return;
    shown.setTexture(picture.texture());
    shown.setSize(Stage::getme().StageWidth, Stage::getme().StageHeight);
}
