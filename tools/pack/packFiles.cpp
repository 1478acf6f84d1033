/*
 * Turns PNG files into a pack and a pack back into PNG files. Packing groups the pictures by atlas
 * and hands the groups to `writePack`; unpacking decodes one texture after the other and puts each
 * trimmed picture back into its whole frame.
 */
#include "pack/packFiles.h"

#include "pack/readPicture.h"

#include <cstring>
#include <stdexcept>

namespace {

// The negative offset of the frame is where the part belongs: with a frame at -5, -6 its first
// pixel goes to 5, 6.
Bitmap cutOut(const Bitmap& texture, const PackedPicture& picture) {
    const auto& [name, place, frame] = picture;
    Bitmap whole{int(frame.width), int(frame.height)};
    for (int y = 0; y < int(place.height); ++y)
        std::memcpy(whole.at(int(-frame.x), int(-frame.y) + y), texture.at(int(place.x), int(place.y) + y),
                    std::size_t(place.width) * 4);
    return whole;
}

}

Bytes packFiles(const std::string& name, const std::map<std::filesystem::path, std::filesystem::path>& files, bool alone) {
    std::map<std::string, std::vector<Drawing>> atlases;
    // `wolf/run.png` goes to the atlas `wolf`, or with `alone` to `run`. Pictures beside the
    // subfolders have an empty parent path, which stands for the pack's own name until the sources
    // are made.
    for (const auto& [place, file] : files) atlases[alone ? place.stem() : place.parent_path()].push_back(readPicture(file));
    if (atlases.contains("") && atlases.contains(name))
        throw std::runtime_error("the pictures beside the subfolder " + name + " would make a second atlas of that name; " +
                                 "move them into it");
    std::vector<PackSource> sources;
    for (auto& [atlas, drawings] : atlases)
        sources.push_back({.name = atlas.empty() ? name : atlas, .drawings = std::move(drawings), .alone = alone});
    return writePack(sources);
}

void unpackFiles(const Pack& pack, const std::filesystem::path& folder) {
    AstcDecoder decoder;
    for (const Pack::Entry& entry : pack.entries()) {
        const Bitmap texture = decoder.decode(entry.texture);
        std::filesystem::create_directories(folder / entry.name);
        for (const PackedPicture& picture : entry.pictures) {
            // With a slash the picture would land in another folder than that of its atlas.
            if (picture.name.find('/') != picture.name.npos) throw std::runtime_error(picture.name + " is no name for a file");
            writePicture(cutOut(texture, picture), folder / entry.name / (picture.name + ".png"));
        }
    }
}
