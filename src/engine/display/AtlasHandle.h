#pragma once

#include "engine/display/Texture.h"
#include "engine/runtime/Scope.h"

class AtlasSource;
class Image;

// Keeps one atlas loaded; the AssetManager returns it. An atlas stays loaded while a handle or a TextureRef to one of its pictures exists.
class AtlasHandle {
public:
    explicit operator bool() const { return slot != nullptr; } // true also for an atlas without pictures
    bool operator==(const AtlasHandle&) const = default;
    std::string_view name() const { return slot ? std::string_view{slot->name} : ""; }

    bool arrived() const { return !slot || slot->arrived; } // loading has ended, perhaps with a failure
    bool loaded() const { return slot && slot->atlas; }
    bool drawable() const { return !slot || !slot->isBlank; } // false while its pixels are still being loaded
    TextureRef texture(std::string_view name) const { return slot ? ::texture(slot->atlas, name) : nullptr; }
    TextureRef texture() const { return texture(name()); } // the whole atlas as one picture, such as a background
    const TextureAtlas* pictures() const { return slot ? slot->atlas.get() : nullptr; }

    // Calls `then` once it has arrived, and never inside this call.
    void whenArrived(const Scope& owner, std::function<void()> then) const;
    // Releases the atlas. If nobody else uses it, it is dropped after `delay` instead of the usual time.
    void release(Milliseconds delay);
    static constexpr Milliseconds usualStay{15'000}, shortStay{1'000};

private:
    friend class AssetManager;
    friend class LateTexture;
    struct Slot {
        std::string name, path;
        std::shared_ptr<TextureAtlas> atlas;
        std::shared_ptr<AtlasSource> source; // kept open, as its other atlases are often needed next
        bool arrived = false, kept = false;
        bool isBlank = false;                         // its pictures' sizes are known, but its pixels are still being loaded
        Milliseconds stay = usualStay, unusedSince{}; // `unusedSince` is 0 while it is used
        Signal<> came;
    };
    std::shared_ptr<Slot> slot;
};

// The one texture that its owner waits for. A newer request or the owner's end cancels the older one, so a late texture never replaces a
// newer one.
class LateTexture {
public:
    LateTexture() = default;
    LateTexture(const LateTexture&) = delete;
    LateTexture& operator=(const LateTexture&) = delete;

    // Returns the texture if it is loaded. Otherwise returns null, and `late` gets the texture once it is loaded, if it exists.
    TextureRef ask(AtlasHandle, std::string_view name, std::function<void(TextureRef)> late);
    void show(Image&, AtlasHandle, std::string_view name); // the image is empty until then, and must outlive this object
    void cancel() { awaited.reset(); }
    bool pending() const { return awaited != nullptr; }

private:
    std::shared_ptr<AtlasHandle> awaited;
};
