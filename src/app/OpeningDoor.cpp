/*
 * Plays a short series of pictures over the whole stage, together with a sound. The constructor
 * reads the pictures, and a callback in each frame chooses one by the time that has passed, so
 * slow frames skip pictures instead of lengthening the opening.
 */
#include "app/OpeningDoor.h"

#include "engine/display/AssetManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/Sounds.h"
#include "engine/runtime/SystemUtil.h"

namespace {
constexpr const char* soundName = "bgsound_openDoor";
}

void OpeningDoor::prepare() { Sounds::getme().prepare(soundName); }

OpeningDoor::OpeningDoor() {
    for (const char number : {'1', '2', '3', '4', '5', '6'}) {
        const std::string path = SystemUtil::platformAsset("textures/kaimentx_") + number + ".jpg";
        if (!Files::getme().assets.exists(path)) continue;
        // `loadNow`, because the worker thread would load these pictures too late.
        if (TextureRef picture = AssetManager::getme().loadNow(path).texture()) pictures.push_back(std::move(picture));
    }
    Sounds::getme().PlayEffectSound(soundName); // after reading the pictures, or it may count as too late
    // The sound plays even without pictures. Returning here keeps `pictures.size() - 1` below from
    // wrapping around.
    if (pictures.empty()) return;
    shown.touchable = false;
    Stage::getme().TopBGLayer.addChild(shown);
    show(0);
    scope.everyFrame([this, begin = Clock::getme().now()] {
        // After 60 ms, 60 / 25 gives number 2, the third picture. Later times stay at the last
        // one.
        show(std::min(std::size_t((Clock::getme().now() - begin) / pictureTime), pictures.size() - 1));
    });
}

void OpeningDoor::show(std::size_t number) {
    shown.setTexture(pictures[number]);
    shown.setSize(Stage::getme().StageWidth, Stage::getme().StageHeight);
}
