#pragma once

#include "engine/runtime/types.h"

#include <filesystem>
#include <map>
#include <string>

// A list of the game's files. "filesversion.json" lists all of them; tools/filelist writes and signs it. "lastversion.json" lists
// only those that an update or an unpacked archive has installed.
//
//     {"version": "1.0.3", "files": [
//     {"path": "assets/ui/bag.Xml", "size": 2741, "sha256": "5f0c…"}]}
struct FileList {
    struct Content {
        u64 size = 0;
        std::string sha256; // hexadecimal, in lower case
        bool operator==(const Content&) const = default;

        static Content of(std::span<const u8>);
        static Content ofFile(const std::filesystem::path&); // throws if the file can't be read
    };
    std::string version;
    std::map<std::string, Content, std::less<>> files; // by path
    bool operator==(const FileList&) const = default;

    static FileList parse(std::string_view json); // throws if any entry is invalid
    std::string json() const;
    bool has(std::string_view path, const Content&) const;
    bool isOlderThan(const FileList&) const; // 1.9 is older than 1.10; a version without numbers is never older

    // Whether an update or an archive may contain this file. Other files could overwrite the player's saved login.
    static bool allows(std::string_view path);
    static constexpr std::string_view background = "background.jpg", mainModule = "Morv_Main";

    static constexpr char given[] = "filesversion.json", stored[] = "lastversion.json";
};
