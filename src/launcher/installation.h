#pragma once

#include "engine/runtime/FileList.h"
#include "engine/runtime/Files.h"

// How new files get into the data folder. They gather in a folder, which gets its final name when all are there and outlast a loss of power.
// From then on the game reads them, wherever they lie on the way to their places; until then it reads the old ones. Any thread may call all
// but `use`.
namespace installation {

// Where a new file gathers. What lies here after a broken run is still good.
inline std::string gathered(std::string_view path) { return "update.part/" + std::string{path}; }

// The main module that an update has brought, if it is the one in the list that its maker has signed.
std::optional<std::filesystem::path> mainModule(const DataFolder&, std::string_view publicKey);

// What the program came with, which no update touches.
struct Package {
    Folder files;
    FileList list; // may leave some out
};
Package package(const Folder& assets, const DataFolder&);

// Unpacks the archive that a package may carry in place of its assets. They count as the package's from then on. Throws, and changes nothing,
// when it is not sound.
void unpackPackage(const DataFolder&, const std::filesystem::path& archive);

FileList stored(const DataFolder&); // the files that updates have brought and the game reads

// Completes what has gathered. `next` lists what updates have brought from now on, and `given` is the maker's signed list behind it.
// Throws when the disk refuses.
void complete(const DataFolder&, const FileList& next, std::string_view given);

// Brings a complete set to its places, and has `assets` read all that the data folder has for it. At the start, and whenever that changes.
void use(Files&);

}
