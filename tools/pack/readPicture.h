#pragma once

#include "pack/atlas.h"

#include <filesystem>

// Reads a PNG file. Throws if it can't.
Drawing readPicture(const std::filesystem::path&);
