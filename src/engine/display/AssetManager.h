#pragma once

#include "engine/display/AtlasHandle.h"

#include <set>

class AstcDecoder;

// Loads atlases and drops unused ones. `path` is a pack of atlases or a single picture (.png, .jpg). `atlas` is an atlas of the
// pack; by default, the one with the file's name. An atlas that can't be loaded has no pictures.
class AssetManager : public One<AssetManager, Lifetime::run> {
public:
    AssetManager();
    ~AssetManager();

    // Returns when the atlas is loaded.
    AtlasHandle loadNow(std::string_view path, std::string_view atlas = {});
    AtlasHandle loadUIVmpk(std::string_view name); // loads a pack of the platform's folder textures/, like loadNow
    // Reads only the sizes of the pictures now, and their pixels in the background. The pictures are transparent until the handle
    // is `drawable`.
    AtlasHandle loadForDialog(std::string_view name);
    // Loads in the background.
    AtlasHandle loadTextureFromVmpk(std::string_view path, std::string_view atlas = {});
    AtlasHandle loadPicture(std::string_view path) { return loadTextureFromVmpk(path); }
    // Loads all atlases of these files and folders in the background, and keeps them. A folder's path ends with "/". `onProgress`
    // gets the fraction of the files that are done.
    void loadQueue(const Scope& owner, const std::vector<std::string>& paths, std::function<void(float)> onProgress,
                   std::function<void()> onComplete = {});
    bool busy() const;

    // These load nothing. If the atlas isn't loaded, they return an empty handle or null.
    AtlasHandle getTextureAtlas(std::string_view name);
    TextureRef getTextureInAtlas(std::string_view atlas, std::string_view name) const;
    TextureRef getTexture(std::string_view name) const; // the whole atlas `name`, or else a picture `name` of any atlas

    void removeTextureAtlas(std::string_view name); // drops it as soon as it is unused, even if `loadQueue` keeps it
    void dropUnused();                              // drops all unused atlases now, but not those of `loadQueue`

    void restoreTextures(); // uploads them again after the graphics library has lost them

    std::string szRemoteCDNUrl; // the web server for maps that aren't installed; empty if there is none

    Signal<std::string_view> textureAdded; // also emitted when loading has failed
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
    ByName<std::weak_ptr<AtlasSource>> sources; // only the worker thread may read from the sources or use `background`
    std::shared_ptr<AstcDecoder> background;
    std::unique_ptr<AstcDecoder> foreground;
    std::vector<std::pair<AtlasHandle, Upload>> uploads;
    std::set<std::string> complaints;
    int opening = 0; // files of `loadQueue` whose atlases aren't known yet
    Scope scope;
};
