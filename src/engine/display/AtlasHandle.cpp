/*
 * Lets callers wait for an atlas that is still loading. Both ways listen to the slot's `came`
 * signal, which the AssetManager emits once the atlas has loaded or failed; LateTexture adds that
 * a request can be replaced or cancelled.
 */
#include "engine/display/AtlasHandle.h"

#include "engine/display/Image.h"
#include "engine/display/MissedPictures.h"

namespace {

TextureRef wantedTexture(const AtlasHandle& atlas, std::string_view name) {
    TextureRef found = atlas.texture(name);
    MissedPictures::note(name, found != nullptr);
    return found;
}

}

void AtlasHandle::whenArrived(const Scope& owner, std::function<void()> then) const {
    if (arrived()) owner.after(0ms, std::move(then));
    else
        owner.listen(slot->came, [then = std::move(then)]() mutable {
            // Emptying `then` first makes it run once, even if the slot arrives again after a
            // retry with another path.
            if (then) std::exchange(then, {})();
        });
}

void AtlasHandle::release(Milliseconds delay) {
    if (const auto held = std::exchange(slot, nullptr); held.use_count() == 2) held->stay = delay; // `held` and the AssetManager
}

TextureRef LateTexture::ask(AtlasHandle atlas, std::string_view name, std::function<void(TextureRef)> late) {
    cancel();
    if (atlas.arrived()) return wantedTexture(atlas, name);
    awaited = std::make_shared<AtlasHandle>(std::move(atlas));
    // `awaited` is also what the listener is registered with, so resetting it cancels the request.
    awaited->slot->came.add(awaited, [this, name = std::string{name}, late = std::move(late)] {
        // Clears `awaited` before `late` runs, so that `late` may ask for another texture.
        if (TextureRef texture = wantedTexture(*std::exchange(awaited, nullptr), name)) late(std::move(texture));
    });
    return nullptr;
}

void LateTexture::show(Image& image, AtlasHandle atlas, std::string_view name) {
    image.setTexture(ask(std::move(atlas), name, [&image](TextureRef texture) { image.setTexture(std::move(texture)); }));
}
