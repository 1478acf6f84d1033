#pragma once

#include "pack/writePack.h"

#include <filesystem>
#include <map>

// Packs PNG files, given by their places in the pack: PICTURE.png joins the atlas `name`, ATLAS/PICTURE.png that atlas. With `alone`
// each is a texture of its own instead.
Bytes packFiles(const std::string& name, const std::map<std::filesystem::path, std::filesystem::path>& files, bool alone);
