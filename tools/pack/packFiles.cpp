#include "pack/packFiles.h"

#include "pack/readPicture.h"

Bytes packFiles(const std::string& name, const std::map<std::filesystem::path, std::filesystem::path>& files, bool alone) {
    std::map<std::string, std::vector<Drawing>> atlases;
    for (const auto& [place, file] : files) atlases[alone ? place.stem() : place.parent_path()].push_back(readPicture(file));
    std::vector<PackSource> sources;
    for (auto& [atlas, drawings] : atlases)
        sources.push_back({.name = atlas.empty() ? name : atlas, .drawings = std::move(drawings), .alone = alone});
    return writePack(sources);
}
