/*
 * Finds the program's folders and manages the player's data folders. `documentsDirectory` chooses
 * between two roots by looking for earlier data first and trying to write second. Below the root,
 * `folderName` gives each version its folder, and `versionFolders` recognizes these names again by
 * prefix and `isVersion`. Deleting old versions and searching for the player's data both rely on
 * that match, so a change to the naming must be made on both sides.
 */
#include "engine/runtime/SystemUtil.h"

#include "buildSettings.h"
#include "engine/runtime/Platform.h"
#include "engine/runtime/log.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <fstream>
#include <vector>

namespace fs = std::filesystem;

namespace {

// The folder above all data folders. With another name, existing data would no longer be found.
const std::string maker = "Orvane";

// The dots of the id are replaced too: "a.game" and "1.2.0" give "a_game_1_2_0". An empty version
// gives the prefix "a_game_".
std::string folderName(std::string_view id, std::string_view version) {
    std::string name = std::string{id} + '_' + std::string{version};
    std::ranges::replace(name, '.', '_');
    return name;
}

// A relative or empty value of the variable is ignored, as the XDG standard demands. Without a
// home folder either, the current folder is used.
fs::path usersFolder(const char* variable, const char* inHome) {
    if (const char* folder = std::getenv(variable); folder && *folder == '/') return folder;
    if (const char* home = std::getenv("HOME"); home && *home) return fs::path{home} / inHome;
    return fs::current_path();
}

// A phone may have no shared storage, or not allow writing there.
bool canBeWritten(const fs::path& documents) {
    const fs::path probe = documents / SystemUtil::userStoragePath() / "sd0test.txt";
    std::error_code error;
    // The probe stays on the disk, so later calls end here without writing.
    if (fs::exists(probe, error)) return true;
    fs::create_directories(probe.parent_path(), error);
    // An error in creating the folders needs no check, because the file can't be opened then. The
    // flush makes a failed write show in the stream's state before that becomes the result.
    return bool(std::ofstream{probe} << '\1' << std::flush);
}

// Early versions kept the player's data in the version's folder.
bool holdsPlayersData(const fs::path& documents) {
    std::vector<fs::path> folders = SystemUtil::versionFolders(documents);
    // `versionFolders` leaves out the shared folder, whose name doesn't end in a version.
    folders.push_back(documents / SystemUtil::installationPath());
    return std::ranges::any_of(folders, SystemUtil::hasBeenUsed);
}

// A version has three numbers, such as "1_0_3". With a fourth, the folder belongs to another application.
bool isVersion(std::string_view text) {
    // After the prefix "a_game_", the folder "a_game_2_1_0_0" leaves "2_1_0_0" with three
    // underscores, so it doesn't count.
    return std::ranges::count(text, '_') == 2 && text.find_first_not_of("0123456789_") == text.npos;
}

}

constexpr std::string_view SystemUtil::applicationName = buildSettings::appName;
constexpr std::string_view SystemUtil::applicationId = buildSettings::appId;
constexpr std::string_view SystemUtil::applicationVersion = buildSettings::appVersion;

bool SystemUtil::isAndroid() { return Platform::getme().system == Platform::android; }
bool SystemUtil::isIOS() { return Platform::getme().system == Platform::ios; }
bool SystemUtil::isDesktop() { return Platform::getme().system == Platform::desktop; }

std::string SystemUtil::SystemVersion() {
    utsname system{};
    uname(&system);
    std::string text = std::string{system.sysname} + ' ' + system.release;
    // `toupper` is undefined for negative values, which a plain `char` may have, hence the
    // `unsigned char`.
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return char(std::toupper(c)); });
    return text;
}

fs::path SystemUtil::worldFolder(const fs::path& programFolder) {
    // Normalized as text only: the program's folder need not exist, and a link isn't followed. An
    // empty folder gives paths relative to the current one.
    const fs::path around = (programFolder / "..").lexically_normal(), installed = around / "share" / buildSettings::packageName;
    return fs::exists(installed) ? installed : around / "world";
}

fs::path SystemUtil::programFolder() {
    // SDL allocates the text and returns null if it can't tell the folder. The result is a copy,
    // made before the text is freed.
    const std::unique_ptr<char, decltype(&SDL_free)> folder{SDL_GetBasePath(), SDL_free};
    return folder ? folder.get() : "";
}

void SystemUtil::showError(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

bool SystemUtil::hasBeenUsed(const fs::path& dataFolder) {
    // With an error code, a folder that can't be examined counts as unused instead of throwing.
    std::error_code error;
    return fs::exists(dataFolder / logFile, error) || fs::exists(dataFolder / deviceIdFile, error);
}

// The folder with the player's data stays in use, even if it can't be written because the disk is full.
fs::path SystemUtil::documentsDirectory() {
    const fs::path documents = usersFolder("XDG_DATA_HOME", ".local/share"), own = usersFolder("XDG_STATE_HOME", ".local/state");
    if (isIOS() || holdsPlayersData(documents)) return documents;
    // `canBeWritten` comes last because it creates folders and a file. It is tried only if neither
    // place holds data.
    return !holdsPlayersData(own) && canBeWritten(documents) ? documents : own;
}

std::string SystemUtil::userStoragePath(std::string_view id, std::string_view version) {
    return maker + '/' + folderName(id, version);
}

// "player" stands where the version would. It fails `isVersion`, so `deleteOldVersionFiles` leaves
// this folder alone.
std::string SystemUtil::installationPath(std::string_view id) { return maker + '/' + folderName(id, "player"); }

std::vector<fs::path> SystemUtil::versionFolders(const fs::path& documents, std::string_view id) {
    // An empty id would give the prefix "_" and match folders such as "_1_0_0".
    if (id.empty()) return {};
    const std::string prefix = folderName(id, "");
    std::vector<fs::path> folders;
    std::error_code error;
    // If the folder doesn't exist, `error` is set and the loop doesn't start. An error on the way
    // ends it with the folders found so far.
    for (fs::directory_iterator entry{documents / maker, error}, end; !error && entry != end; entry.increment(error)) {
        const std::string name = entry->path().filename().string();
        if (name.starts_with(prefix) && isVersion(name.substr(prefix.size()))) folders.push_back(*entry);
    }
    return folders;
}

void SystemUtil::deleteOldVersionFiles(const fs::path& documents, std::string_view id, std::string_view version) {
    for (const fs::path& folder : versionFolders(documents, id)) {
        if (folder.filename() == folderName(id, version)) continue;
        // Each folder has its own error, so one that can't be deleted is logged and the others are
        // still tried.
        std::error_code error;
        fs::remove_all(folder, error);
        if (error) filelog("error", "remove " + folder.string(), error.message());
    }
}
