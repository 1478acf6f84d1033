#pragma once

#include "pack/atlas.h"

#include <filesystem>

// PNG files. Both throw if they fail.
Drawing readPicture(const std::filesystem::path&);
void writePicture(const Bitmap&, const std::filesystem::path&);
