#pragma once

#include "engine/runtime/FileList.h"
#include "engine/runtime/Files.h"

// How new files get into the data folder. They are collected in "update.part". Once all are there and safe on the disk, it is renamed to
// "update", and from then on the game reads the new files, moved to their places or not. Before that it reads the old ones.
// Any thread may call all functions but `use`.
namespace installation {

// Where a new file is collected. Files that an interrupted update has left here are still used.
inline std::string gathered(std::string_view path) { return "update.part/" + std::string{path}; }

// The main module that an update has brought, if it matches the list that its maker has signed.
std::optional<std::filesystem::path> mainModule(const DataFolder&, std::string_view publicKey);

// What the program came with, which no update touches.
struct Package {
    Folder files;
    FileList list; // may lack some of them
};
Package package(const Folder& assets, const DataFolder&);

// Unpacks the archive that a package may carry in place of its assets. The files then count as the package's own. Throws, and changes
// nothing, if the archive is invalid.
void unpackPackage(const DataFolder&, const std::filesystem::path& archive);

FileList stored(const DataFolder&); // the files that updates have brought and the game reads

// Takes over the collected files. `next` becomes the list of what updates have brought, and `given` is the signed list from which `next` was made.
// Throws if the disk can't be written.
void complete(const DataFolder&, const FileList& next, std::string_view given);

// Moves a complete update to its places, and lets `assets` read the data folder's files. Call it at the start, and after `unpackPackage` and
// `complete`.
void use(Files&);

}
