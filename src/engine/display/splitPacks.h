#pragma once

#include "engine/display/Pack.h"
#include "engine/runtime/Files.h"

// A pack of many atlases can be split into a file for each, below the data folder's temp/, so that one atlas is had without inflating
// them all. Any thread may call these.

// Throws for a pack that is not sound or has no checksum, and when the files can't be written.
void splitVmpk(const Folder& assets, const DataFolder&, const std::string& path);

// A pack of the one entry. Nothing when the pack wasn't split, has changed since, or the file is damaged.
std::optional<Pack> readSplitEntry(const Folder& assets, const Folder& data, const std::string& path, const std::string& name);
