#pragma once

#include "pack/atlas.h"

#include <filesystem>
#include <map>
#include <string>
#include <vector>

// The cells of a map, a string for each row: '#' is blocked, '.' and 'o' are walkable, and creatures on 'o' are half-transparent.
using CellPlan = std::vector<std::string>;
using MapFiles = std::map<std::string, Bytes>;

// The cell file and the tiles of a map's pack, by name. Throws if the plan is faulty or doesn't fit the picture.
MapFiles mapFiles(int fileId, const Drawing& picture, const CellPlan&);

// A JPEG file of the picture, `step` times smaller.
Bytes jpegFile(const Drawing& picture, int step);
Bytes minimapFile(const Drawing& picture); // at least 4 times smaller, and it fits into the map window

// The same files always give the same archive, because clients unpack a changed archive again.
void writeZip(const std::filesystem::path&, const MapFiles&);
