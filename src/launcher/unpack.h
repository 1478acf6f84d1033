#pragma once

#include "engine/runtime/FileList.h"

class DataFolder;

// Unpacks a zip of assets to where new files gather, and returns the list of the data folder with them. Throws, for the whole archive,
// when an entry is damaged or is none that may come from outside.
FileList unpack(const std::filesystem::path& archive, const DataFolder&);
