#pragma once

#include "pack/atlas.h"

#include <filesystem>
#include <map>
#include <string>
#include <vector>

// The cells of a map, a line for each row: '#' is blocked, '.' walkable, 'o' walkable and half-transparent.
using CellPlan = std::vector<std::string>;
using MapFiles = std::map<std::string, Bytes>;

// What a map's pack holds, by name: the cell file and the tiles. Throws when the plan is faulty or doesn't fit the picture.
MapFiles mapFiles(int fileId, const Drawing& picture, const CellPlan&);

// The picture as a JPEG file, in which each pixel stands for a square of `step` by `step` pixels.
Bytes jpegFile(const Drawing& picture, int step);
inline Bytes minimapFile(const Drawing& picture) { return jpegFile(picture, 4); }

// The same files always give the same archive, so that its checksum changes only with the map.
void writeZip(const std::filesystem::path&, const MapFiles&);
