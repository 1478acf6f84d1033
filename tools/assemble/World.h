#pragma once

#include "assemble/joinTables.h"

#include <filesystem>
#include <functional>

std::string contentOf(const std::filesystem::path& file); // throws when it can't be read

// Names, sizes and times of these files and of all in these folders. The text stays the same until one changes.
std::string tracesOf(const std::vector<std::filesystem::path>& places);

// An asset folder in the making: gathers what goes into it, then brings the folder up to date. Every fault throws.
class World {
public:
    using Path = std::filesystem::path;

    explicit World(TableRules rules) : rules(std::move(rules)) {}

    void addAssets(const Path& folder);   // laid out as assets/ is
    void addFeature(const Path& folder);  // its ui/ and config/
    void addPictures(const Path& folder); // what a painting program has written; sample/draw/Picture.h explains the paths

    // Writes the files that differ and removes all that don't belong; returns the paths of both. The file `ledger` remembers from which
    // pictures each pack was made, so that only changed packs are packed again.
    std::vector<Path> write(const Path& folder, const Path& ledger) const;

    // Makes a folder of links to that world, with changed layouts: the controls that are marked as the sample's have other ids there. So
    // the code doesn't find them, just as in layouts that were made for another asset folder. The controls inside them keep their places.
    void writeForeign(const Path& folder, const Path& world) const;

private:
    using Pictures = std::map<Path, Path>; // the files, by [ATLAS/]NAME.png

    struct Product {
        Path path;
        std::function<std::string()> make;
        std::string fingerprint; // of the sources, where making is slow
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
