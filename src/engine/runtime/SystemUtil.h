#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

// The operating system and its message box, the program's name and version, and its folders.
namespace SystemUtil {

bool isAndroid();
bool isIOS();
bool isDesktop();
inline bool isWindows() { return isDesktop(); } // true on any desktop

// The folder in assets/ with this platform's pictures and maps.
#ifdef __APPLE__
inline constexpr char platDir[] = "res_ios";
#else
inline constexpr char platDir[] = "res_and";
#endif
inline std::string platformAsset(std::string_view path) { return std::string{"assets/"} + platDir + '/' + std::string{path}; }

extern const std::string_view applicationName, applicationId, applicationVersion; // settings of the build
std::string SystemVersion(); // the operating system's name and version, in capitals

// Waits until the player has closed the box. Without a display, there is none.
void showError(const std::string& title, const std::string& text);

std::filesystem::path programFolder();
// The default folder for assets/: ../share/PACKAGE_NAME if that exists, else ../world.
std::filesystem::path worldFolder(const std::filesystem::path& programFolder = SystemUtil::programFolder());

// Both are in the folder that holds the player's data. The log is the first file that a client creates there.
inline constexpr char logFile[] = "client.log", deviceIdFile[] = "deviceid.txt";
bool hasBeenUsed(const std::filesystem::path& dataFolder);

// The data folder is documentsDirectory() / userStoragePath(). Each version has its own.
std::filesystem::path documentsDirectory();
std::string userStoragePath(std::string_view id = applicationId, std::string_view version = applicationVersion);
// The folder that all versions share, below documentsDirectory().
std::string installationPath(std::string_view id = applicationId);
// The existing data folders of all versions.
std::vector<std::filesystem::path> versionFolders(const std::filesystem::path& documents, std::string_view id = applicationId);
// Deletes the data folders of other versions.
void deleteOldVersionFiles(const std::filesystem::path& documents, std::string_view id = applicationId,
                           std::string_view version = applicationVersion);

}
