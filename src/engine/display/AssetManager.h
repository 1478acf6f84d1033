#pragma once

#include "engine/display/AtlasHandle.h"

#include <set>

class AstcDecoder;

// Loads atlases and lets go of those that nobody uses. A path, such as "assets/icon/bloodAtlas.vmpk", names a pack or a plain picture
// (.png, .jpg), which is an atlas of one. An atlas has the name of its entry; where none is given, that of the file. A failure
// is logged once, and the atlas arrives without pictures.
class AssetManager : public One<AssetManager, Lifetime::run> {
public:
    AssetManager();
    ~AssetManager();

    // Returns when it is loaded: for what must not show incomplete.
    AtlasHandle loadNow(std::string_view path, std::string_view atlas = {});
    AtlasHandle loadUIVmpk(std::string_view name); // from the platform's textures/
    // For a dialog: returns when the pictures' sizes are known. The worker loads their pixels, which takes longer than a frame.
    // Until the handle is `drawable` they are transparent.
    AtlasHandle loadForDialog(std::string_view name);
    // Loads in the background. An atlas that is loaded or loading is shared, not loaded again.
    AtlasHandle loadTextureFromVmpk(std::string_view path, std::string_view atlas = {});
    AtlasHandle loadPicture(std::string_view path) { return loadTextureFromVmpk(path); }
    // All atlases of these files and folders ("…/"), in the background; they stay loaded without users. `onProgress` gets the share
    // of the files that is done, and the 1 only once; then `onComplete` is called.
    void loadQueue(const Scope& owner, const std::vector<std::string>& paths, std::function<void(float)> onProgress,
                   std::function<void()> onComplete = {});
    bool busy() const; // something has yet to arrive

    // These load nothing and allocate nothing. What isn't loaded is empty or null.
    AtlasHandle getTextureAtlas(std::string_view name);
    TextureRef getTextureInAtlas(std::string_view atlas, std::string_view name) const;
    TextureRef getTexture(std::string_view name) const; // the whole atlas of that name, or the picture from any other

    void removeTextureAtlas(std::string_view name); // also one that `loadQueue` keeps: now, or when nobody uses it any more
    void dropUnused(); // all without users, except the base atlases and those of `loadQueue`; for a change of map

    void restoreTextures(); // uploads them again from their files, after the graphics library has lost them

    std::string szRemoteCDNUrl; // the content server, which has the files that didn't come with the program; empty: none

    Signal<std::string_view> textureAdded; // an atlas has arrived, perhaps without pictures
    Signal<> texturesRestored;

private:
    using Slot = AtlasHandle::Slot;
    struct Queue;
    struct Upload;

    AtlasHandle hold(std::string_view path, std::string_view atlas);
    std::shared_ptr<AtlasSource> source(const std::string& path);
    void enqueue(const std::string& path, const std::shared_ptr<Queue>&);
    void upload();
    void arrive(const AtlasHandle&, const Upload&);
    void drop(bool patiently);

    ByName<std::shared_ptr<Slot>> slots;
    ByName<std::weak_ptr<AtlasSource>> sources; // only the worker uses these and `background`
    std::shared_ptr<AstcDecoder> background;
    std::unique_ptr<AstcDecoder> foreground;
    std::vector<std::pair<AtlasHandle, Upload>> uploads;
    std::set<std::string> complaints;
    int opening = 0; // files of queues whose entries aren't known yet
    Scope scope;
};
