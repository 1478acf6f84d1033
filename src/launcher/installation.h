#pragma once

#include "engine/runtime/FileList.h"
#include "engine/runtime/Files.h"

// How new files get into the data folder. They gather in a folder, which gets its final name when all are there and outlast a loss of power.
// From then on the game reads them, wherever they lie on the way to their places; until then it reads the old ones.
namespace installation {

// Where a new file gathers. What lies here after a broken run is still good.
inline std::string gathered(std::string_view path) { return "update.part/" + std::string{path}; }

// The main module that an update has brought, if it is the one in the list that its maker has signed.
std::optional<std::filesystem::path> mainModule(const DataFolder&, std::string_view publicKey);

FileList stored(const DataFolder&); // the files that the data folder has and the game reads

// Completes what has gathered; any thread may call it. `next` lists what the data folder holds from now on, and `given` is the maker's
// signed list behind it, or empty. Throws when the disk refuses.
void complete(const DataFolder&, const FileList& next, std::string_view given);

// Brings a complete set to its places, and has `assets` read what the data folder holds. At the start, and after each update.
void use(Files&);

}
