#pragma once

#include "engine/display/Astc.h"
#include "engine/display/geometry.h"

#include <string>
#include <vector>

// A picture inside a texture. `place` is what is stored of it, in pixels. `frame` is the full picture before transparent borders were
// trimmed away, relative to the corner of `place`: x and y are 0 or less.
struct PackedPicture {
    std::string name;
    Rect place, frame;
};

// An open .vmpk: textures, most of them atlases of many pictures. Opening one needs no graphics device, so the worker thread can do it.
class Pack {
public:
    struct Entry {
        std::string name;                    // without extension; a plain file name
        std::vector<PackedPicture> pictures; // a plain texture is one picture with the entry's name
        AstcTexture texture;                 // refers to the pack's bytes
        std::span<const u8> description;     // as well: compressed XML; empty for a plain texture

        // The entry as a separate file. An atlas (.xmltex): the length of its description, high byte first, the description and the
        // texture. A plain texture (.tex): the compressed texture.
        Bytes alone() const;
    };

    explicit Pack(Bytes file);          // throws if anything in it is damaged
    static Pack ofHead(Bytes inflated); // reads only the beginning of a pack: the textures have no blocks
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
