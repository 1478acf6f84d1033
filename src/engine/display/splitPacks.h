#pragma once

#include "engine/display/Pack.h"
#include "engine/runtime/Files.h"

// Splits a pack into one file for each entry, in the data folder's temp/, so that an entry can be read without decompressing the
// whole pack. Any thread may call these functions.

// Throws if the pack is damaged or has no checksum, or if the files can't be written.
void splitVmpk(const Folder& assets, const DataFolder&, const std::string& path);

// Returns a pack with only this entry, or nullopt if the pack wasn't split, if its checksum has changed since then, or if the
// entry's file is damaged.
std::optional<Pack> readSplitEntry(const Folder& assets, const Folder& data, const std::string& path, const std::string& name);
