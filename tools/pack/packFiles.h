#pragma once

#include "pack/writePack.h"

#include <filesystem>
#include <map>

// Packs PNG files. `files` maps the place in the pack to the file: PICTURE.png goes into the atlas `name`, ATLAS/PICTURE.png into
// ATLAS. With `alone`, each picture becomes a separate texture.
Bytes packFiles(const std::string& name, const std::map<std::filesystem::path, std::filesystem::path>& files, bool alone);

// Writes each picture of a pack to ATLAS/PICTURE.png below the folder, whole: with the transparent borders that a pack leaves out.
void unpackFiles(const Pack&, const std::filesystem::path& folder);
