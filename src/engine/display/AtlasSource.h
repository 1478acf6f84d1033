#pragma once

#include "engine/display/Pack.h"
#include "engine/display/Texels.h"
#include "engine/runtime/Files.h"

#include <optional>

struct DecodedAtlas {
    Texels texels;
    std::vector<PackedPicture> pictures;
    bool hasSiblings = false; // its file has other atlases too
};

// A file with atlases: a pack or a plain picture. Only one thread at a time may use it.
class AtlasSource {
public:
    AtlasSource(const Files& files, std::string path) : assets(files.assets), data(files.data), path(std::move(path)) {}

    // These throw when the file is missing or damaged.
    std::vector<std::string> names();
    DecodedAtlas decode(const std::string& name, Graphics::Store storeOfBlocks, AstcDecoder& decoder) {
        return take(name, storeOfBlocks, &decoder);
    }
    DecodedAtlas withoutPixels(const std::string& name, Graphics::Store storeOfBlocks) {
        return take(name, storeOfBlocks, nullptr);
    }

    static std::string_view nameOf(std::string_view path); // without folder and extension

private:
    DecodedAtlas take(const std::string& name, Graphics::Store storeOfBlocks, AstcDecoder*);
    bool isPack() const { return path.ends_with(".vmpk"); }
    Bytes read() const;
    std::optional<Pack> openHead() const;
    const Pack& open();

    Folder assets, data;
    std::string path;
    std::optional<Pack> pack;
};
