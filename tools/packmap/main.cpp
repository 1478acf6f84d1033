#include "pack/readPicture.h"
#include "packmap/mapFiles.h"

#include <cstdio>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

constexpr const char* usage = R"(packmap FILE_ID PICTURE.png CELLS.txt OUT.zip MINIMAP.jpg
    CELLS.txt has a line for each row of cells of 56 x 40 pixels: # blocked, . walkable, o walkable; creatures on it are drawn half-transparent
)";

void pack(int fileId, const fs::path& png, const fs::path& cells, const fs::path& zip, const fs::path& minimap) {
    std::ifstream plan{cells};
    if (!plan) throw std::runtime_error(cells.string() + " can't be read");
    const Drawing picture = readPicture(png);
    for (const fs::path& out : {zip, minimap}) fs::create_directories(fs::absolute(out).parent_path());
    writeZip(zip, mapFiles(fileId, picture, CellPlan{std::istream_iterator<std::string>{plan}, {}}));

    const Bytes jpeg = minimapFile(picture);
    std::ofstream file{minimap, std::ios::binary};
    file.write(reinterpret_cast<const char*>(jpeg.data()), std::ssize(jpeg));
    if (!file.flush()) throw std::runtime_error(minimap.string() + " can't be written");
}

}

int main(int count, char** words) {
    if (count != 6) return std::fputs(usage, stderr), 2;
    try {
        pack(std::stoi(words[1]), words[2], words[3], words[4], words[5]);
    } catch (const std::exception& error) { return std::fprintf(stderr, "packmap: %s\n", error.what()), 1; }
}
