#pragma once

#include "engine/display/Astc.h"
#include "engine/display/geometry.h"

#include <string>
#include <vector>

// A picture inside a texture. `place` is what is stored of it, in pixels. `frame` is the full picture before transparent borders were
// trimmed away, seen from the place's corner: x and y are 0 or less.
struct PackedPicture {
    std::string name;
    Rect place, frame;
};

// An open .vmpk: textures, most of them atlases of many pictures. Opening one takes no device, so the worker thread can do it.
class Pack {
public:
    struct Entry {
        std::string name;                    // without extension; a plain file name
        std::vector<PackedPicture> pictures; // a texture alone is one picture of its own name
        AstcTexture texture;                 // lies in the pack's bytes
        std::span<const u8> description;     // there too, compressed; empty for a texture alone

        // As a file of its own. An atlas (.xmltex): the length of its description, high byte first, the description and the
        // texture. A texture alone (.tex): compressed.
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
