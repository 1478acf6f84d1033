#pragma once

#include "assemble/joinTables.h"

#include <filesystem>
#include <functional>

std::string contentOf(const std::filesystem::path& file); // throws when it can't be read

// The names, sizes and times of these files and of all files in these folders, to notice when one changes.
std::string tracesOf(const std::vector<std::filesystem::path>& places);

// Collects the sources of an asset folder, then brings the folder up to date. Every fault throws.
class World {
public:
    using Path = std::filesystem::path;

    explicit World(TableRules rules) : rules(std::move(rules)) {}

    void addAssets(const Path& folder);   // its subfolders are those of assets/
    void addFeature(const Path& folder);  // its ui/ and config/
    void addPictures(const Path& folder); // drawn by a program of sample/draw; Picture.h there explains the paths

    // Writes the files that differ, deletes those that don't belong, and returns the paths of both. The file `ledger` records
    // each pack's pictures, so that only changed packs are made again.
    std::vector<Path> write(const Path& folder, const Path& ledger) const;

    // Makes a folder of links to `world`, with layouts as another server has them: there, the code doesn't find the controls that
    // are marked as the sample's.
    void writeForeign(const Path& folder, const Path& world) const;

private:
    using Pictures = std::map<Path, Path>; // the files, by their place in the pack

    struct Product {
        Path path;
        std::function<std::string()> make;
        std::string fingerprint; // of the sources; empty if `make` is fast
    };

    void addWritten(const Path& folder, const Path& place);
    std::vector<Product> products() const;

    TableRules rules;
    std::map<Path, Path> layouts; // by name
    // By their paths in the world:
    std::map<Path, Path> copies, jpegs;
    std::map<Path, std::vector<TablePart>> tables;
    std::map<Path, Pictures> packs;
};
