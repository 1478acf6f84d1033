#pragma once

#include "engine/runtime/types.h"

#include <filesystem>
#include <map>
#include <string>

// The files of an asset folder: all of them, as its maker has listed them ("filesversion.json", which tools/filelist writes and signs),
// or those that an update has brought ("lastversion.json").
//
//     {"version": "1.0.3", "files": [
//     {"path": "assets/ui/bag.Xml", "size": 2741, "sha256": "5f0c…"}]}
struct FileList {
    struct Content {
        u64 size = 0;
        std::string sha256; // hexadecimal, in small letters
        bool operator==(const Content&) const = default;

        static Content of(std::span<const u8>);
        static Content ofFile(const std::filesystem::path&); // throws when it can't be read
    };
    std::string version;
    std::map<std::string, Content, std::less<>> files; // by path
    bool operator==(const FileList&) const = default;

    static FileList parse(std::string_view json); // throws for the whole list if a single name is not allowed
    std::string json() const;
    bool has(std::string_view path, const Content&) const;
    bool isOlderThan(const FileList&) const; // 1.9 is older than 1.10; a version without numbers never is

    // Only assets, the launcher's background and the main module may come from outside: beside them lie the player's login and its key.
    static bool allows(std::string_view path);
    static constexpr std::string_view background = "background.jpg", mainModule = "Morv_Main";

    // Where the lists lie in the data folder: the maker's, as it came, and that of the files that the folder holds.
    static constexpr char given[] = "filesversion.json", stored[] = "lastversion.json";
};
