#pragma once

#include "engine/display/Astc.h"
#include "engine/display/geometry.h"

#include <string>
#include <vector>

// A picture inside a texture, in pixels. `place` is without its transparent borders. `frame` includes them; its x and y are
// relative to `place`, so they are 0 or less.
struct PackedPicture {
    std::string name;
    Rect place, frame;
};

// An open .vmpk file: textures, most of them atlases of many pictures.
class Pack {
public:
    struct Entry {
        std::string name;                    // a file name without folder and extension
        std::vector<PackedPicture> pictures; // a plain texture has one picture, with the entry's name
        AstcTexture texture;                 // refers to the pack's bytes
        std::span<const u8> description;     // compressed XML in the pack's bytes; empty for a plain texture

        // The content of a separate file with this entry: .xmltex for an atlas, .tex for a plain texture.
        Bytes alone() const;
    };

    explicit Pack(Bytes file);          // throws if anything in it is damaged
    static Pack ofHead(Bytes inflated); // from the beginning of a pack; the textures have no blocks
    static Pack ofAtlasFile(std::string name, Bytes file);
    static Pack ofTextureFile(std::string name, Bytes inflatedFile);
    Pack(Pack&&) = default;
    Pack& operator=(Pack&&) = default;

    const std::vector<Entry>& entries() const { return list; }
    const Entry* find(std::string_view name) const;

private:
    Pack() = default;
    void read(bool isHead);
    Bytes bytes;
    std::vector<Entry> list;
};
