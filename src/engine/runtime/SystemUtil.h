#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

// What the program was built for, and where it keeps its files.
namespace SystemUtil {

// Which system the client's `Platform` names.
bool isAndroid();
bool isIOS();
bool isDesktop();
inline bool isWindows() { return isDesktop(); } // all desktops behave alike: a keyboard, a window, no app store

// The folder below assets/ that holds the packs.
#ifdef __APPLE__
inline constexpr char platDir[] = "res_ios";
#else
inline constexpr char platDir[] = "res_and";
#endif
inline std::string platformAsset(std::string_view path) { return std::string{"assets/"} + platDir + '/' + std::string{path}; }

inline constexpr char applicationName[] = "Morv";
extern const std::string_view applicationId, applicationVersion; // settings of the build
std::string SystemVersion();                                     // the operating system's name and version, in capitals

std::filesystem::path programFolder(); // of the running program
// Where a program without `--assets` finds assets/: in ../share/morv, as it was installed, or else in ../world, which all builds share.
std::filesystem::path worldFolder(const std::filesystem::path& programFolder = SystemUtil::programFolder());

// The data folder is documentsDirectory() / userStoragePath(): each version has its own. If nothing can be written among the user's
// documents, documentsDirectory() returns the folder for programs' own data instead.
std::filesystem::path documentsDirectory();
std::string userStoragePath(std::string_view id = applicationId, std::string_view version = applicationVersion);
// The folder that all versions share. It lies beside their data folders.
std::string installationPath(std::string_view id = applicationId);
// The data folders of this application that exist, whatever their version.
std::vector<std::filesystem::path> versionFolders(const std::filesystem::path& documents, std::string_view id = applicationId);
// Deletes the folders of this application's other versions, and nothing else: other applications of the maker keep theirs beside them.
void deleteOldVersionFiles(const std::filesystem::path& documents, std::string_view id = applicationId,
                           std::string_view version = applicationVersion);

}
