/*
 * Lists the regular files of a folder and writes that list as JSON, either signed into the folder
 * itself or unsigned to another path for a package. The package takes its version from the signed
 * list, so signing has to come first. Errors travel as exceptions to `main`, which returns 1 for
 * them and 2 for a call that fits no form.
 */
#include "engine/runtime/FileList.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/signature.h"

#include <algorithm>
#include <fstream>
#include <iostream>

namespace fs = std::filesystem;

namespace {

constexpr const char* usage =
    R"(filelist FOLDER VERSION KEY  lists the folder's files in its filesversion.json, signed with the private key in the file KEY;
                             what no update may bring is left out; to take an update back, sign the old files under a higher
                             VERSION, since the game refuses a lower one
filelist --key KEY           makes that file, unless it is there, and prints the public key for settings.cmake
filelist --package FOLDER OUT
                             writes the list for a package of that folder: unsigned, with a version just above that of the last
                             signed list, since the game refuses an update that is older than its package
)";

// Takes the first line without its line break, as `makeKey` writes it. An empty file counts as
// unreadable, because `getline` fails on it.
std::string readKey(const fs::path& path) {
    std::string key;
    if (!std::getline(std::ifstream{path}, key)) throw std::runtime_error(path.string() + " can't be read");
    return key;
}

void write(const fs::path& path, const std::string& text) {
    // The flush is part of the tested expression; otherwise a full disk could go unnoticed until
    // the destructor, which reports nothing.
    if (!(std::ofstream{path, std::ios::binary} << text << std::flush))
        throw std::runtime_error(path.string() + " can't be written");
}

void makeKey(const fs::path& path) {
    // The file must exist before its permissions can be set. The second write empties it but keeps
    // them.
    write(path, "");
    fs::permissions(path, fs::perms::owner_read | fs::perms::owner_write); // before the key is written
    write(path, signature::makeKey() + '\n');
}

// The keys are relative to the folder and have forward slashes on every platform. Folders reached
// through links are listed too.
FileList filesOf(const fs::path& folder, const std::string& version) {
    FileList files{.version = version, .files = {}};
    for (const fs::directory_entry& entry :
         fs::recursive_directory_iterator{folder, fs::directory_options::follow_directory_symlink})
        if (const std::string path = entry.path().lexically_relative(folder).generic_string();
            entry.is_regular_file() && FileList::allows(path))
            files.files.emplace(path, FileList::Content::ofFile(entry.path()));
    return files;
}

void list(const fs::path& folder, const std::string& version, const fs::path& key) {
    // List and signature are complete before `write` opens the file, so an unreadable key leaves
    // the old list as it was.
    write(folder / FileList::given, signature::sign(filesOf(folder, version).json(), readKey(key)));
}

void listPackage(const fs::path& folder, const fs::path& out) {
    const auto last = Folder{folder}.read(FileList::given);
    if (!last) throw std::runtime_error(folder.string() + " was never signed. Do that first: filelist FOLDER VERSION KEY");
    // After a signed 1.4 the package gets 1.4.1.
    write(out, filesOf(folder, FileList::parse(asText(*last)).version + ".1").json());
}

}

int main(int count, char** words) try {
    if (count == 3 && words[1] == std::string_view{"--key"}) {
        // An existing key is kept, so a repeated call prints the same public key.
        if (!fs::exists(words[2])) makeKey(words[2]);
        std::cout << signature::publicKeyOf(readKey(words[2])) << '\n';
    } else if (count == 4 && words[1] == std::string_view{"--package"}) {
        listPackage(words[2], words[3]);
    } else if (count == 4) {
        // Must come after `--package`, which has as many words and would be taken for a folder
        // here.
        list(words[1], words[2], words[3]);
    } else {
        return std::cerr << usage, 2;
    }
} catch (const std::exception& error) {
    std::cerr << "filelist: " << error.what() << '\n';
    return 1;
}
