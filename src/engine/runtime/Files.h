#pragma once

#include "engine/runtime/ByName.h"
#include "engine/runtime/Client.h"
#include "engine/runtime/types.h"

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

// A folder and its subfolders. Paths are relative, in UTF-8, with '/' as the separator. A path that leads out of the folder
// counts as missing.
class Folder {
public:
    explicit Folder(std::filesystem::path root) : root(std::move(root)) {}
    // Returns a copy in which only the paths in `files` lead to other files, anywhere on the disk.
    Folder with(ByName<std::filesystem::path> files) const;

    std::optional<Bytes> read(std::string_view path) const; // as it is stored
    std::optional<Bytes> readEnd(std::string_view path, std::size_t most) const;
    std::optional<Bytes> load(std::string_view path) const; // inflated if compressed, and without the tag "crc_…" at its end
    bool exists(std::string_view path) const;
    std::vector<std::string> list(std::string_view folder) const;            // the paths of the files directly in it, sorted
    std::optional<std::filesystem::path> place(std::string_view path) const; // the file's path on the disk

private:
    std::filesystem::path root;
    std::shared_ptr<const ByName<std::filesystem::path>> replaced;
};

class DataFolder : public Folder {
public:
    // `safely`: each `write` waits some milliseconds for the disk. `fast`: a new file may be empty after a loss of power.
    enum Writes { fast, safely };
    explicit DataFolder(std::filesystem::path root, Writes writes = fast) : Folder(std::move(root)), writes(writes) {}

    // A failure is logged and returns false. `write` then leaves the old file unchanged. Removing a missing file succeeds.
    bool write(std::string_view path, std::span<const u8> bytes) const;
    bool remove(std::string_view path) const;                      // a file, or a folder with its contents
    bool rename(std::string_view from, std::string_view to) const; // a file or a folder; atomic
    void settle() const;                                           // waits until all written files are safe on the disk

private:
    Writes writes;
};

// The program's folders. Without an installation folder, the data folder serves as both.
struct Files : One<Files, Lifetime::run> {
    Files(const std::filesystem::path& assets, const std::filesystem::path& data) : Files(assets, data, data) {}
    Files(const std::filesystem::path& assets, const std::filesystem::path& data, const std::filesystem::path& installation)
        : assets(assets), data(data), installation(installation, DataFolder::safely) {}

    Folder assets;                 // the program's assets, some of them replaced by updates (launcher/installation.h)
    const DataFolder data;         // downloaded and unpacked assets; the next version deletes them
    const DataFolder installation; // the player's data and the log; all versions share it
};
