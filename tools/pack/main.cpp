/*
 * Packs a folder of PNG pictures, prints what a pack holds, or writes its pictures back to files;
 * the work on the contents is left to `packFiles` and `unpackFiles`. `main` picks the command by
 * the number of words and the position of the option. Failures arrive there as exceptions and
 * return 1, while a call that fits no command prints the usage and returns 2.
 */
#include "pack/packFiles.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

constexpr const char* usage = R"(pack FOLDER OUT.vmpk          packs the folder's PNG pictures as one atlas, named like the pack,
                              and those of each subfolder as an atlas with the subfolder's name
pack FOLDER OUT.vmpk --alone  packs each picture as a texture of its own: for pictures as large as the screen
pack --list FILE.vmpk         prints what a pack holds
pack --unpack FILE.vmpk OUT   writes its pictures into the new folder OUT, which can be packed again; with --alone if each
                              picture is in a subfolder of the same name
)";

void pack(const fs::path& folder, const fs::path& out, bool alone) {
    // Sorted by place, so that the order in which the file system lists the folder doesn't matter.
    std::map<fs::path, fs::path> files;
    for (const fs::path& path : fs::recursive_directory_iterator{folder})
        if (path.extension() == ".png") files[path.lexically_relative(folder)] = path;
    if (files.empty()) throw std::runtime_error(folder.string() + " holds no PNG pictures");

    // Packing comes before the output is opened, so a picture that can't be read leaves an older
    // pack untouched. For `out/bag.vmpk` the name is `bag`.
    const Bytes bytes = packFiles(out.stem(), files, alone);
    std::ofstream file{out, std::ios::binary};
    file.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
    // A failed opening or writing shows here as well, because the stream keeps its error state.
    if (!file.flush()) throw std::runtime_error(out.string() + " can't be written");
}

Pack read(const fs::path& path) {
    std::ifstream file{path, std::ios::binary};
    if (!file) throw std::runtime_error(path.string() + " can't be read");
    return Pack{Bytes{std::istreambuf_iterator<char>{file}, {}}};
}

void unpack(const fs::path& path, const fs::path& folder) {
    // Insisting on a new folder keeps pictures of an earlier unpacking from mixing with these.
    if (fs::exists(folder)) throw std::runtime_error(folder.string() + " exists already");
    unpackFiles(read(path), folder);
}

void list(const fs::path& path) {
    const Pack pack = read(path);
    for (const Pack::Entry& entry : pack.entries()) {
        std::printf("%s  %d x %d\n", entry.name.c_str(), entry.texture.width, entry.texture.height);
        // The frame's offset is zero or negative; with its sign turned it is where the visible
        // part lies in the whole picture, as in `20 x 18 at 5,6 of 32 x 32`.
        for (const auto& [name, place, frame] : entry.pictures)
            std::printf("    %-24s %4g x %-4g at %g,%g of %g x %g\n", name.c_str(), place.width, place.height, -frame.x, -frame.y,
                        frame.width, frame.height);
    }
}

}

int main(int count, char** words) {
    const std::vector<std::string> arguments(words + 1, words + count);
    try {
        // `--list` must be tested before the plain form, which has two words as well and would
        // take it for a folder.
        if (arguments.size() == 2 && arguments[0] == "--list") list(arguments[1]);
        else if (arguments.size() == 3 && arguments[0] == "--unpack") unpack(arguments[1], arguments[2]);
        else if (arguments.size() == 2) pack(arguments[0], arguments[1], false);
        else if (arguments.size() == 3 && arguments[2] == "--alone") pack(arguments[0], arguments[1], true);
        else return std::fputs(usage, stderr), 2;
    } catch (const std::exception& error) { return std::fprintf(stderr, "pack: %s\n", error.what()), 1; }
}
