#pragma once

#include "engine/display/AtlasHandle.h"

#include <set>

class AstcDecoder;

// Loads atlases and drops those that nobody uses. A path, such as "assets/icon/bloodAtlas.vmpk", names a pack of atlases or a plain picture
// (.png, .jpg), which becomes an atlas of one picture. `atlas` names the pack's entry; by default it is the file's name without extension.
// A failure is logged once, and the atlas then has no pictures.
class AssetManager : public One<AssetManager, Lifetime::run> {
public:
    AssetManager();
    ~AssetManager();

    // Returns only when the atlas is loaded: for pictures that must be complete at once.
    AtlasHandle loadNow(std::string_view path, std::string_view atlas = {});
    AtlasHandle loadUIVmpk(std::string_view name); // loadNow, from the platform's folder textures/
    // For a dialog: returns when the pictures' sizes are known. The worker thread then loads their pixels, which takes longer than a frame.
    // Until the handle is `drawable` they are transparent.
    AtlasHandle loadForDialog(std::string_view name);
    // Loads in the background. An atlas that is loaded or loading is shared, not loaded again.
    AtlasHandle loadTextureFromVmpk(std::string_view path, std::string_view atlas = {});
    AtlasHandle loadPicture(std::string_view path) { return loadTextureFromVmpk(path); }
    // All atlases of these files and folders ("…/"), in the background; they stay loaded without users. `onProgress` gets the
    // fraction of the files that are loaded, after each file; then `onComplete` is called.
    void loadQueue(const Scope& owner, const std::vector<std::string>& paths, std::function<void(float)> onProgress,
                   std::function<void()> onComplete = {});
    bool busy() const; // something is still loading

    // These load nothing. If the atlas isn't loaded, they return an empty handle or null.
    AtlasHandle getTextureAtlas(std::string_view name);
    TextureRef getTextureInAtlas(std::string_view atlas, std::string_view name) const;
    TextureRef getTexture(std::string_view name) const; // the whole atlas `name`, or else a picture `name` of any atlas

    void removeTextureAtlas(std::string_view name); // once nobody uses it; also one that `loadQueue` keeps
    void dropUnused(); // all unused atlases, except the base ones and those of `loadQueue`; for a change of map

    void restoreTextures(); // uploads them again from their files, after the graphics library has lost them

    std::string szRemoteCDNUrl; // the web server with the files that the program came without; empty: none

    Signal<std::string_view> textureAdded; // an atlas has been loaded, or has failed to load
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
    int opening = 0; // how many files of `loadQueue` are being opened to list their atlases
    Scope scope;
};
