#include "launcher/UpdateWorker.h"

#include "engine/runtime/FileLock.h"
#include "engine/runtime/Jobs.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/log.h"
#include "engine/runtime/signature.h"
#include "engine/runtime/text.h"
#include "launcher/installation.h"

namespace fs = std::filesystem;

namespace {

constexpr Milliseconds downloadStep{100};
constexpr u64 leastRoom = 16 << 20; // what an update must leave free, for the player's login, the log and a map
constexpr u64 blockSize = 4096;     // a file takes whole blocks of the disk

std::string addressOf(const std::string& cdn, const std::string& path) {
    return cdn + replaceAll(RequestController::escape(path), "%2F", "/");
}

// If the list of installed files already names this content (`known`), only the size is compared.
bool isThere(const DataFolder& data, const std::string& path, const FileList::Content& content, bool known = false) {
    const fs::path file = data.place(path).value();
    std::error_code error;
    return fs::file_size(file, error) == content.size && (known || FileList::Content::ofFile(file) == content);
}

bool hasRoom(const DataFolder& data, u64 bytes) {
    std::error_code unknown; // then `available` is the largest number
    return fs::space(data.place("").value(), unknown).available >= bytes;
}

// Deletes the unfinished files of an interrupted download, but not those of a client that is still at work.
void removeUnfinished(const DataFolder& data) {
    std::vector<fs::path> files;
    std::error_code error; // there may be no such folder, or another client may just rename it
    for (fs::recursive_directory_iterator entry{data.place(installation::gathered("")).value(), error}, end;
         !error && entry != end; entry.increment(error))
        if (entry->path().extension() == ".part") files.push_back(entry->path());
    for (const fs::path& file : files) tryLock(file); // the end of the lock deletes it
}

bool isMapPack(std::string_view path) { return path.starts_with(SystemUtil::platformAsset("map/")) && path.ends_with(".zip"); }

}

void UpdateWorker::checkfile(const std::string& cdn, const std::string& list) {
    const auto compare = [=, key = WebServices::getme().updateKey, runsModules = SystemUtil::isAndroid(),
                          assets = Files::getme().assets, data = Files::getme().data] {
        if (!signature::isSigned(list, key)) throw std::runtime_error("it is not signed by its maker");
        const FileList given = FileList::parse(list), stored = installation::stored(data);
        const installation::Package package = installation::package(assets, data);
        // An old list is signed too. With it, a fake content server could bring back old bugs.
        for (const FileList* present : {&stored, &package.list})
            if (given.isOlderThan(*present)) {
                filelog("update", "refused version " + given.version, "it is older than " + present->version);
                data.remove(installation::gathered(""));
                return Plan{.next = {.version = present->version, .files = {}}, .isDone = true};
            }

        Plan found{.given = list, .next = {.version = given.version, .files = {}}};
        removeUnfinished(data);
        u64 collected = 0; // by an interrupted download
        for (const auto& [path, content] : given.files) {
            const bool isHere = package.files.exists(path);
            if (isHere && package.list.has(path, content)) continue;
            if (isMapPack(path) && !isHere && !data.exists(path)) continue; // fetched when the player first enters the map
            if (path == FileList::mainModule && !runsModules) continue;
            found.next.files.emplace(path, content);
            const std::string gathered = installation::gathered(path);
            if (isThere(data, gathered, content)) {
                collected += content.size;
                continue;
            }
            data.remove(gathered); // it may be of another version
            if (isThere(data, path, content, stored.has(path, content))) continue;
            found.missing.push_back({addressOf(cdn, path), data.place(gathered).value(), content});
            found.bytes += content.size;
        }
        const u64 needed = found.bytes + found.missing.size() * blockSize + leastRoom;
        found.room = needed + collected;
        found.fits = found.missing.empty() || hasRoom(data, needed);
        const auto before = data.read(FileList::given);
        found.isDone = found.next == stored && before && asText(*before) == list;
        if (found.isDone || !found.fits) data.remove(installation::gathered("")); // of a withdrawn update, or in the way
        return found;
    };
    Jobs::getme().run(scope, "compare the lists of files", compare, [this](std::optional<Plan> found) {
        if (!found) return error();
        plan = std::move(*found);
        if (!plan.fits) noRoom(plan.room);
        else if (!plan.missing.empty()) begin(plan.bytes);
        else if (!plan.isDone) install();
        else finish(); // another client may have brought the files since the start
    });
}

void UpdateWorker::download() {
    const RequestController& web = RequestController::getme();
    fetch(std::make_shared<Downloads>(plan.missing, web.trusted, web.patience));
}

void UpdateWorker::fetch(std::shared_ptr<Downloads> downloads) {
    Jobs::getme().run(
        scope, "download the new files", [downloads] { return downloads->advance(downloadStep); },
        [this, downloads](std::optional<Downloads::Progress> now) {
            if (!now) return fail(downloads);
            const std::size_t files = plan.missing.size();
            progress({.file = std::min(now->files + 1, files), .files = files, .bytes = now->bytes, .all = plan.bytes});
            if (now->files < files) fetch(downloads);
            else install();
        });
}

void UpdateWorker::install() {
    Jobs::getme().run(
        scope, "take the new files",
        [data = Files::getme().data, next = plan.next, given = plan.given] {
            installation::complete(data, next, given);
            return true;
        },
        [this](std::optional<bool> done) {
            if (!done) return fail({});
            finish();
        });
}

void UpdateWorker::finish() {
    installation::use(Files::getme());
    complete(plan.next.version);
}

// On a full disk, what was downloaded is deleted. Otherwise the game couldn't even save the player's login.
// `failed` is kept until the disk is tried: its end deletes unfinished files, and the disk would no longer seem full.
void UpdateWorker::fail(std::shared_ptr<Downloads> failed) {
    const auto isFull = [data = Files::getme().data, failed] {
        const std::string trial = installation::gathered("trial"); // some limits are only felt when a file is written
        const bool full = !data.write(trial, Bytes(1 << 20));
        data.remove(full ? installation::gathered("") : trial);
        return full;
    };
    Jobs::getme().run(scope, "see whether the disk is full", isFull, [this](std::optional<bool> full) {
        if (full.value_or(false)) return noRoom(plan.room);
        if (installation::stored(Files::getme().data) != plan.next) return error();
        scope.after(1s, [this] { finish(); }); // another client has been faster, and may still be moving the files
    });
}

void UpdateWorker::unZipFile(const std::string& path) {
    const Files& files = Files::getme();
    Jobs::getme().run(
        scope, "unpack the assets",
        [data = files.data, archive = files.assets.place(path).value()] {
            installation::unpackPackage(data, archive);
            return true;
        },
        [this](std::optional<bool> done) {
            if (done) installation::use(Files::getme());
            unZipComplete(done.has_value());
        });
}
