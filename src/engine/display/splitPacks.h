#pragma once

#include "engine/display/Pack.h"
#include "engine/runtime/Files.h"

// A pack of many atlases can be split into a file for each, inside the data folder's temp/, so that one atlas can be read without
// decompressing them all. Any thread may call these.

// Throws if the pack is damaged or has no checksum, or if the files can't be written.
void splitVmpk(const Folder& assets, const DataFolder&, const std::string& path);

// Returns a pack with this entry only, or nothing if the pack wasn't split or has changed since, or if the entry's file is damaged.
std::optional<Pack> readSplitEntry(const Folder& assets, const Folder& data, const std::string& path, const std::string& name);
