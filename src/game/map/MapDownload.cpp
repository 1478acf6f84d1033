/*
 * Fetches one map archive into the data folder, with a lock file so that one client at a time
 * writes the `.part` file. Control goes from `begin`, through `findServer` if no address is known,
 * to `fetch` and `take`, whose job compares the archive with the update's list and renames it.
 * Results are reported by `end`, which gives up the lock before it emits `ended`.
 */
#include "game/map/MapDownload.h"

#include "engine/display/AssetManager.h"
#include "engine/runtime/FileList.h"
#include "engine/runtime/Jobs.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/log.h"
#include "engine/runtime/updateService.h"

namespace {

// Also true for a map that the update's list leaves out.
bool isAsListed(const DataFolder& data, const std::string& path, const std::string& stored) {
    const auto given = data.read(FileList::given);
    const FileList list = given ? FileList::parse(asText(*given)) : FileList{};
    return !list.files.contains(path) || list.has(path, FileList::Content::ofFile(data.place(stored).value()));
}

}

MapDownload::MapDownload(const std::string& path) : path(path), unfinished(path + ".part") { begin(); }

void MapDownload::begin() {
    // Whoever doesn't get the lock looks again every 50 ms. The archive gets its final name by a
    // rename after the check, so its existence means that the other client has finished.
    lock = tryLock(data.place(path + ".lock").value());
    if (!lock)
        return void(scope.after(50ms, [this] {
            if (data.exists(path)) end(Result::complete);
            else begin();
        }));
    if (AssetManager::getme().szRemoteCDNUrl.empty()) findServer();
    else fetch();
}

void MapDownload::findServer() {
    updateService::ask(scope, "", [this](const std::optional<updateService::Answer>& answer) {
        if (!answer || answer->servers.cdn.empty()) return end(Result::failed);
        AssetManager::getme().szRemoteCDNUrl = answer->servers.cdn;
        updateService::store({"", answer->servers});
        fetch();
    });
}

void MapDownload::fetch() {
    const std::string& server = AssetManager::getme().szRemoteCDNUrl;
    if (data.write(unfinished, {})) file.open(data.place(unfinished).value(), std::ios::binary);
    RequestController::getme().requestdata(
        scope,
        {.url = server + (server.ends_with('/') ? "" : "/") + path,
         .onBytes = [this](std::string_view bytes) { return bool(file.write(bytes.data(), std::ssize(bytes))); },
         .onProgress = [this](float share) { progress(share); }},
        [this](RequestController::Reply reply) { take(reply.has_value()); });
}

void MapDownload::take(bool arrived) {
    // Closing writes out the last bytes, and it also fails for a file that was never opened. So
    // the next line covers a full disk as well as a folder that can't be written.
    file.close();
    if (!file) return end(Result::unwritable);
    if (!arrived) return end(Result::failed);
    Jobs::getme().run(
        scope, path,
        [data = data, path = path, unfinished = unfinished, lock = lock] {
            if (!isAsListed(data, path, unfinished)) {
                filelog("error", path, "it is not the map that the last update has listed");
                return Result::unlisted;
            }
            return data.rename(unfinished, path) ? Result::complete : Result::unwritable;
        },
        [this](std::optional<Result> result) { end(result.value_or(Result::failed)); });
}

void MapDownload::end(Result result) {
    over = true;
    release();
    ended(result);
}

void MapDownload::release() {
    // Without the lock, the unfinished file belongs to another client.
    if (lock) data.remove(unfinished);
    lock.reset();
}
