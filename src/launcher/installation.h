#pragma once

#include "engine/runtime/FileList.h"
#include "engine/runtime/Files.h"

// An update's files are collected in the folder "update.part". Once they are complete and safe on the disk, this folder is
// renamed to "update", and only then the game uses them.
// Any thread may call these functions, except `use`.
namespace installation {

// Where a new file is collected. The next update reuses what an interrupted one has left here.
inline std::string gathered(std::string_view path) { return "update.part/" + std::string{path}; }

// The newer program that an update has brought, if it matches the signed list.
std::optional<std::filesystem::path> mainModule(const DataFolder&, std::string_view publicKey);

// The files that the program came with.
struct Package {
    Folder files;
    FileList list; // may lack some of `files`
};
Package package(const Folder& assets, const DataFolder&);

// Unpacks the archive of assets that an iOS package may contain. If it is invalid, throws and changes nothing.
void unpackPackage(const DataFolder&, const std::filesystem::path& archive);

FileList stored(const DataFolder&); // the files that updates have brought

// Marks the collected files as complete, so that `use` takes them. `next` becomes the list that `stored` returns, and `given` is
// the signed list. Throws if the disk can't be written.
void complete(const DataFolder&, const FileList& next, std::string_view given);

// Makes `Files::assets` read the files of updates and of the unpacked archive. Call it at the start, and after `unpackPackage`
// and `complete`.
void use(Files&);

}
