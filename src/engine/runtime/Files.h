#pragma once

#include "engine/runtime/ByName.h"
#include "engine/runtime/Client.h"
#include "engine/runtime/types.h"

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

// A folder and what lies below it. Paths are UTF-8, relative, with '/' between their parts; one that would lead out of the
// folder counts as missing. A folder is a constant value: the worker thread is given a copy.
class Folder {
public:
    explicit Folder(std::filesystem::path root) : root(std::move(root)) {}
    // A copy of this folder in which these paths lead to other files, anywhere on the disk. They may replace files of the folder, or add to them.
    Folder with(ByName<std::filesystem::path> files) const;

    std::optional<Bytes> read(std::string_view path) const;                      // as it is stored
    std::optional<Bytes> readEnd(std::string_view path, std::size_t most) const; // its last bytes
    std::optional<Bytes> load(std::string_view path) const; // without the version tag that packing adds, and inflated
    bool exists(std::string_view path) const;
    std::vector<std::string> list(std::string_view folder) const; // the paths of the files in it, in the order of their names
    std::optional<std::filesystem::path> place(std::string_view path) const; // for a library that opens files by itself

private:
    std::filesystem::path root;
    std::shared_ptr<const ByName<std::filesystem::path>> replaced; // mostly null
};

class DataFolder : public Folder {
public:
    // After a loss of power, a file that was written `fast` may be empty. `safely` waits for the disk, which takes some milliseconds a file.
    enum Writes { fast, safely };
    explicit DataFolder(std::filesystem::path root, Writes writes = fast) : Folder(std::move(root)), writes(writes) {}

    // A failure returns false and is logged; the file is then as it was before, never half written. Removing what doesn't exist succeeds.
    bool write(std::string_view path, std::span<const u8> bytes) const;
    bool remove(std::string_view path) const;                      // a folder with all that is in it
    bool rename(std::string_view from, std::string_view to) const; // a file or a folder, in one step
    void settle() const;                                           // returns once all that was written is safe on the disk

private:
    Writes writes;
};

// The program's folders. Where no folder is given for the installation, the data folder serves as both.
struct Files : One<Files, Lifetime::run> {
    Files(const std::filesystem::path& assets, const std::filesystem::path& data) : Files(assets, data, data) {}
    Files(const std::filesystem::path& assets, const std::filesystem::path& data, const std::filesystem::path& installation)
        : assets(assets), data(data), installation(installation, DataFolder::safely) {}

    Folder assets;                 // what the program came with, or what an update has put in its place (launcher/installation.h)
    const DataFolder data;         // assets that were downloaded or unpacked; the next version deletes them
    const DataFolder installation; // what is remembered of the player; it outlives the version
};
