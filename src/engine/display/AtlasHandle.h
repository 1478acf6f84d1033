#pragma once

#include "engine/display/Texture.h"
#include "engine/runtime/Scope.h"

class AtlasSource;
class Image;

// An atlas stays loaded while a handle to it, or a TextureRef to one of its pictures, exists.
class AtlasHandle {
public:
    explicit operator bool() const { return slot != nullptr; } // also true for an atlas that isn't loaded
    bool operator==(const AtlasHandle&) const = default;
    std::string_view name() const { return slot ? std::string_view{slot->name} : ""; }

    bool arrived() const { return !slot || slot->arrived; } // its pictures are known, or loading has failed
    bool loaded() const { return slot && slot->atlas; }
    bool drawable() const { return !slot || !slot->isBlank; } // false while `loadForDialog` still loads its pixels
    TextureRef texture(std::string_view name) const { return slot ? ::texture(slot->atlas, name) : nullptr; }
    TextureRef texture() const { return texture(name()); } // the whole atlas as one picture, such as a background
    const TextureAtlas* pictures() const { return slot ? slot->atlas.get() : nullptr; }

    // Calls `then` when the atlas has arrived, but never inside this call.
    void whenArrived(const Scope& owner, std::function<void()> then) const;
    // If nobody else uses the atlas, it is dropped after `delay`, not after `usualStay`.
    void release(Milliseconds delay);
    static constexpr Milliseconds usualStay{15'000}, shortStay{1'000};

private:
    friend class AssetManager;
    friend class LateTexture;
    struct Slot {
        std::string name, path;
        std::shared_ptr<TextureAtlas> atlas;
        std::shared_ptr<AtlasSource> source; // kept open, because its other atlases are often needed next
        bool arrived = false, kept = false;
        bool isBlank = false;                         // its pictures' sizes are known, but its pixels are still loading
        Milliseconds stay = usualStay, unusedSince{}; // `unusedSince` is 0 while it is used
        Signal<> came;
    };
    std::shared_ptr<Slot> slot;
};

// Waits for one texture. A new request cancels the previous one.
class LateTexture {
public:
    LateTexture() = default;
    LateTexture(const LateTexture&) = delete;
    LateTexture& operator=(const LateTexture&) = delete;

    // Returns the texture if its atlas is loaded. Otherwise returns null, and calls `late` if the texture arrives later.
    TextureRef ask(AtlasHandle, std::string_view name, std::function<void(TextureRef)> late);
    // The image must outlive this object, and is empty until the texture is loaded.
    void show(Image&, AtlasHandle, std::string_view name);
    void cancel() { awaited.reset(); }
    bool pending() const { return awaited != nullptr; }

private:
    std::shared_ptr<AtlasHandle> awaited;
};
