#include "app/userFiles.h"

#include "engine/runtime/log.h"

#include <random>

namespace fs = std::filesystem;

namespace {

// The player's files that early versions kept in the version's folder. "private" holds the key to savedata.cfg.
constexpr const char* playersFiles[] = {"private", "savedata.cfg", "regdata.json", SystemUtil::deviceIdFile, "temp/luadatas"};

// The folders contain accounts, the device's id or the log, which no other user may read.
void keepForOwner(const fs::path& folder) {
    guarded("keep a folder for its owner", [&] {
        fs::create_directories(folder);
        fs::permissions(folder, fs::perms::owner_all);
    });
}

// Doesn't replace a file that the installation already has: that one is newer. Throws if a file can't be moved.
void takeOverPlayersFiles(const fs::path& versionFolder, const fs::path& installation) {
    for (const char* name : playersFiles) {
        const fs::path from = versionFolder / name;
        const fs::path to = installation / name;
        if (!fs::exists(from) || fs::exists(to)) continue;
        fs::create_directories(to.parent_path());
        fs::rename(from, to);
    }
}

}

std::unique_ptr<Files> openUserFiles(const fs::path& assets, const fs::path& documents, std::string_view version) {
    const std::string_view id = SystemUtil::applicationId;
    const fs::path data = documents / SystemUtil::userStoragePath(id, version),
                   installation = documents / SystemUtil::installationPath();
    keepForOwner(data);
    keepForOwner(installation);
    const std::vector<fs::path> versions = SystemUtil::versionFolders(documents);
    for (const fs::path& folder : versions) keepForOwner(folder);
    guarded("taking over from other versions", [&] {
        for (const fs::path& folder : versions) takeOverPlayersFiles(folder, installation);
        SystemUtil::deleteOldVersionFiles(documents, id, version); // not reached if a move has failed
    });
    return std::make_unique<Files>(assets, data, installation);
}

std::unique_ptr<Files> openGivenFolder(const fs::path& assets, const fs::path& data) {
    if (fs::exists(data) && !fs::is_empty(data) && !SystemUtil::hasBeenUsed(data))
        throw std::invalid_argument(fs::canonical(data).string() +
                                    " has other files in it; --data names a new or empty folder, or the client's own");
    return std::make_unique<Files>(assets, data);
}

std::string installationId() {
    const DataFolder& folder = Files::getme().installation;
    if (const auto kept = folder.read(SystemUtil::deviceIdFile); kept && !kept->empty()) return std::string{asText(*kept)};
    std::random_device chance;
    std::string id(16, '0');
    for (char& digit : id) digit = "0123456789abcdef"[chance() % 16];
    folder.write(SystemUtil::deviceIdFile, asBytes(id));
    return id;
}
