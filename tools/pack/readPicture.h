#pragma once

#include "pack/atlas.h"

#include <filesystem>

// A PNG file as a drawing with the file's name. Throws when it can't be read.
Drawing readPicture(const std::filesystem::path&);
