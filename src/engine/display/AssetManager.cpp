/*
 * Keeps one slot for each atlas name and fills it either at once on the caller's thread or through
 * a background job. A job's result waits in `uploads` until `upload`, which runs every frame,
 * passes it to `arrive`; that puts the atlas on a page, marks the slot as arrived and then tells
 * the listeners. Handles and textures share ownership with the slots, so `drop` reads the
 * reference counts to find what is unused. The two decoders keep both ways of loading apart,
 * because a decoder serves one thread at a time.
 */
#include "engine/display/AssetManager.h"

#include "engine/display/AtlasSource.h"
#include "engine/runtime/Jobs.h"
#include "engine/runtime/SystemUtil.h"

namespace {

constexpr std::string_view baseAtlases[] = {"ui_base", "ui_miniui"}; // always kept, because any control may use their pictures

// Limits for the uploads of one frame, to avoid stutter.
constexpr std::size_t uploadsAFrame = 6, bytesAFrame = 4 << 20;

}

// The outcome of a load: an atlas, or the text of an error. `of` turns exceptions into text, so
// that a failure reaches `arrive` by the same path as a success.
struct AssetManager::Upload {
    DecodedAtlas atlas;
    std::string failure;

    static Upload of(AtlasSource& source, const std::string& name, Graphics::Store store, AstcDecoder& decoder) {
        try {
            return {.atlas = source.decode(name, store, decoder)};
        } catch (const std::exception& error) { return {.failure = error.what()}; }
    }
};

// The progress shared by all callbacks of one `loadQueue` call. `files` is at least 1, so the
// division is defined. With 4 files the steps report 0.25, 0.5, 0.75 and 1, and `onComplete`
// follows the last.
struct AssetManager::Queue {
    std::function<void(float)> onProgress;
    std::function<void()> onComplete;
    std::size_t files, done = 0;

    void step() {
        onProgress(float(++done) / float(files));
        if (done == files) onComplete();
    }
};

AssetManager::AssetManager() : background(std::make_shared<AstcDecoder>()), foreground(std::make_unique<AstcDecoder>()) {
    scope.everyFrame([this] { upload(); });
    scope.every(100ms, [this] { drop(true); });
}

// Defined here because the header only declares `Upload` and `AstcDecoder`, and destroying the
// members needs their full types.
AssetManager::~AssetManager() = default;

// Finds or creates the slot. The key is the atlas name alone, so a second path with the same name
// gets the first one's atlas, unless that failed to load. Each call also restores the usual stay,
// which undoes an earlier `release` or `removeTextureAtlas`.
AtlasHandle AssetManager::hold(std::string_view path, std::string_view atlas) {
    if (atlas.empty()) atlas = AtlasSource::nameOf(path);
    auto at = slots.find(atlas);
    if (at == slots.end()) {
        at = slots.emplace(atlas, std::make_shared<Slot>()).first;
        at->second->name = atlas;
        at->second->path = path;
        at->second->kept = std::ranges::count(baseAtlases, atlas) > 0;
    }
    AtlasHandle handle;
    handle.slot = at->second;
    if (handle.arrived() && !handle.loaded() && handle.slot->path != path) { // an earlier call with another path failed
        handle.slot->path = path;
        handle.slot->arrived = false;
    }
    handle.slot->stay = AtlasHandle::usualStay;
    handle.slot->unusedSince = {};
    return handle;
}

std::shared_ptr<AtlasSource> AssetManager::source(const std::string& path) {
    // The map holds weak pointers: a pack stays open only as long as a slot or a job uses it, and
    // meanwhile its atlases share one source.
    std::weak_ptr<AtlasSource>& known = sources[path];
    auto open = known.lock();
    if (!open) known = open = std::make_shared<AtlasSource>(Files::getme(), path);
    return open;
}

AtlasHandle AssetManager::loadNow(std::string_view path, std::string_view atlas) {
    const AtlasHandle handle = hold(path, atlas);
    if (handle.arrived()) return handle;
    // Opens a source of its own, because a job may be reading the shared one at this moment.
    AtlasSource own{Files::getme(), handle.slot->path};
    arrive(handle, Upload::of(own, handle.slot->name, Graphics::getme().storeOfBlocks, *foreground));
    return handle;
}

AtlasHandle AssetManager::loadUIVmpk(std::string_view name) {
    if (name.empty()) return {};
    return loadNow(SystemUtil::platformAsset("textures/") + std::string{name} + ".vmpk", name);
}

AtlasHandle AssetManager::loadForDialog(std::string_view name) {
    const Graphics::Store store = Graphics::getme().storeOfBlocks;
    if (name.empty()) return {};
    // Starts the background job first, then fills the slot on this thread with an atlas that has
    // sizes but no pixels. `upload` later sees `isBlank` and writes the job's pixels into that
    // same atlas. If the sizes can't be read, `isBlank` stays false and the job's result is
    // ignored.
    const AtlasHandle handle = loadTextureFromVmpk(SystemUtil::platformAsset("textures/") + std::string{name} + ".vmpk", name);
    if (handle.arrived()) return handle;
    Slot& slot = *handle.slot;
    Upload upload;
    try {
        upload.atlas = AtlasSource{Files::getme(), slot.path}.withoutPixels(slot.name, store);
    } catch (const std::exception& error) { upload.failure = error.what(); }
    arrive(handle, upload);
    slot.isBlank = handle.loaded();
    return handle;
}

AtlasHandle AssetManager::loadTextureFromVmpk(std::string_view path, std::string_view atlas) {
    const AtlasHandle handle = hold(path, atlas);
    Slot& slot = *handle.slot;
    // A source in a slot that hasn't arrived means that a job is under way, so a second request
    // joins it.
    if (slot.arrived || slot.source) return handle;
    slot.source = source(slot.path);
    // The job gets copies of all it needs and never touches the slot. The handle in the second
    // callback counts as a use, so `drop` leaves the slot alone until the result is uploaded.
    Jobs::getme().run(
        scope, slot.path,
        [from = slot.source, name = slot.name, store = Graphics::getme().storeOfBlocks, with = background] {
            return Upload::of(*from, name, store, *with);
        },
        [this, handle](std::optional<Upload> result) { uploads.emplace_back(handle, std::move(result).value()); });
    return handle;
}

void AssetManager::loadQueue(const Scope& owner, const std::vector<std::string>& paths, std::function<void(float)> onProgress,
                             std::function<void()> onComplete) {
    std::vector<std::string> files;
    for (const std::string& path : paths)
        if (path.ends_with('/')) std::ranges::move(Files::getme().assets.list(path), std::back_inserter(files));
        else files.push_back(path);

    const auto queue = std::make_shared<Queue>(Queue{.files = std::max<std::size_t>(files.size(), 1)});
    queue->onProgress = owner.guard([tell = std::move(onProgress)](float share) {
        if (tell) tell(share);
    });
    queue->onComplete = owner.guard([tell = std::move(onComplete)] {
        if (tell) tell();
    });
    // Without files, one step still reports 1 and completes the queue, but after this call has
    // returned.
    if (files.empty()) scope.after(0ms, [queue] { queue->step(); });
    for (const std::string& file : files) enqueue(file, queue);
}

void AssetManager::enqueue(const std::string& path, const std::shared_ptr<Queue>& queue) {
    const auto file = source(path);
    ++opening;
    // The first job only lists the names; each atlas then gets its own job. The second callback
    // holds `file` so that the source is still open when `loadTextureFromVmpk` looks it up.
    Jobs::getme().run(
        scope, path, [file] { return file->names(); },
        [this, path, queue, file](std::optional<std::vector<std::string>> names) {
            --opening;
            // A file that can't be read or is empty counts as done, or else the queue would never
            // complete.
            if (!names || names->empty()) return queue->step();
            const auto left = std::make_shared<std::size_t>(names->size());
            for (const std::string& name : *names) {
                const AtlasHandle atlas = loadTextureFromVmpk(path, name);
                atlas.slot->kept = true;
                atlas.whenArrived(scope, [left, queue] {
                    if (--*left == 0) queue->step();
                });
            }
        });
}

bool AssetManager::busy() const {
    const auto isAwaited = [](const auto& known) { return !known.second->arrived || known.second->isBlank; };
    return opening > 0 || std::ranges::any_of(slots, isAwaited);
}

void AssetManager::upload() {
    for (std::size_t count = 0, bytes = 0; !uploads.empty() && count < uploadsAFrame && bytes < bytesAFrame; ++count) {
        // Takes the entry out of the list before `arrive` calls listeners, so that nothing refers
        // to the list while they run.
        const auto [handle, next] = std::move(uploads.front());
        uploads.erase(uploads.begin());
        bytes += next.atlas.texels.bytes.size();
        if (std::exchange(handle.slot->isBlank, false)) {
            if (next.failure.empty()) handle.slot->atlas->upload(next.atlas.texels.bytes);
            else filelog("error", "load " + handle.slot->path, next.failure);
        } else if (!handle.arrived()) arrive(handle, next); // unless `loadNow` has loaded it
    }
}

void AssetManager::arrive(const AtlasHandle& handle, const Upload& upload) {
    Slot& slot = *handle.slot;
    const auto& [texels, pictures, hasSiblings] = upload.atlas;
    const auto place = [&] { return slot.atlas = texels.putOnPage(); };
    std::string failure = upload.failure;
    // If the pages are full, drops the unused atlases and tries once more. This slot survives
    // that, because `handle` still refers to it.
    if (failure.empty() && !place() && (dropUnused(), !place())) failure = "no room on the pages for " + slot.name;

    // A missing atlas is logged once for each path and reason, however often it is requested.
    if (slot.atlas)
        for (const PackedPicture& picture : pictures) slot.atlas->add(picture.name, picture.place, picture.frame);
    else if (complaints.insert(slot.path + failure).second) filelog("error", "load " + slot.path, failure);
    if (!hasSiblings) slot.source.reset();
    // Must come after the atlas is set and before the signals, because listeners ask the handle
    // for its textures at once.
    slot.arrived = true;
    guarded(slot.name, slot.came);
    guarded(slot.name, [&] { textureAdded(slot.name); });
}

AtlasHandle AssetManager::getTextureAtlas(std::string_view name) {
    const auto at = slots.find(name);
    // The empty path does no harm: `hold` replaces a slot's path only if its atlas failed to load.
    return at != slots.end() && at->second->atlas ? hold({}, name) : AtlasHandle{};
}

TextureRef AssetManager::getTextureInAtlas(std::string_view atlas, std::string_view name) const {
    const auto at = slots.find(atlas);
    if (at == slots.end()) return nullptr;
    // Asking by name restarts the wait, so an atlas that is looked up regularly stays loaded even
    // if nobody keeps the texture.
    at->second->unusedSince = {};
    return texture(at->second->atlas, name);
}

TextureRef AssetManager::getTexture(std::string_view name) const {
    if (TextureRef whole = getTextureInAtlas(name, name)) return whole;
    for (const auto& [atlas, slot] : slots)
        if (TextureRef found = texture(slot->atlas, name)) return found;
    return nullptr;
}

void AssetManager::removeTextureAtlas(std::string_view name) {
    const auto at = slots.find(name);
    if (at == slots.end()) return;
    at->second->kept = false;
    // With no stay, the atlas goes right now if it is unused, or else in the first pass that finds
    // it unused.
    at->second->stay = 0ms;
    drop(true);
}

void AssetManager::dropUnused() { drop(false); }

void AssetManager::drop(bool patiently) {
    const Milliseconds now = Clock::getme().now();
    std::erase_if(slots, [&](const auto& known) {
        Slot& slot = *known.second;
        // A count of 1 is the manager's own reference; anything above it is a handle, a job or a
        // texture in use.
        if (slot.kept || known.second.use_count() > 1 || slot.atlas.use_count() > 1) {
            slot.unusedSince = {};
            return false;
        }
        // The wait starts at the first pass that finds the slot unused. If that is at 1,000 ms,
        // the usual stay of 15,000 ms ends with the first pass at or after 16,000 ms.
        if (slot.unusedSince == 0ms) slot.unusedSince = now;
        return !patiently || now - slot.unusedSince >= slot.stay;
    });
    // Comes after the slots, since erasing them may release the last reference to a source.
    std::erase_if(sources, [](const auto& known) { return known.second.expired(); });
}

void AssetManager::restoreTextures() {
    dropUnused();
    ByName<AtlasSource> files;
    for (const auto& [name, slot] : slots) {
        if (!slot->atlas) continue;
        // Atlases of the same file share one source here, so a pack isn't opened again for each of
        // them.
        AtlasSource& file = files.try_emplace(slot->path, Files::getme(), slot->path).first->second;
        guarded(slot->path,
                [&] { slot->atlas->upload(file.decode(slot->name, slot->atlas->store(), *foreground).texels.bytes); });
    }
    texturesRestored();
}
