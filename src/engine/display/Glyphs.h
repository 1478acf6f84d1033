#pragma once

#include "engine/display/Painter.h"

#include <memory>
#include <unordered_map>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct FT_StrokerRec_;

// The letters of the game's font. Each is drawn to a texture page once for every `Look` that is needed. The font is the device's
// "Microsoft YaHei", or else assets/fonts/mobileFont, or else another Chinese font of the device.
class Glyphs : public One<Glyphs, Lifetime::run> {
public:
    Glyphs();
    ~Glyphs();

    bool has(char32_t) const;
    bool usable() const { return has(U'国'); }  // false: no font has Chinese letters, and the player must be told
    float advance(char32_t, bool bold) const;   // as a share of the font size
    float middle() const { return bodyMiddle; } // of a Chinese character, above the baseline, as a share of the font size

    struct Look {
        float size;        // window pixels
        float outline = 0; // pixels around the letter, which is filled
        bool bold = false, italic = false;
    };
    struct Glyph {
        Rect place; // whole pixels, from the letter's origin on the baseline
        Painter::Source from{};
        std::uint8_t page = 0;
    };
    // A letter is drawn anew for each quarter of a pixel, since moving its picture by less than a pixel would blur it.
    static constexpr int steps = 4;
    const Glyph& get(char32_t, Look, int step);

    // The middle of a white square in the corner of the first letter page. Whatever has a single colour is drawn from it.
    static constexpr float whitePlace = 2.f / float(Graphics::pageSize(Graphics::letters));
    static constexpr Painter::Source white{whitePlace, whitePlace, whitePlace, whitePlace};

    // Call it first in a frame. It calls `start` if there are more pages than usual.
    void beginFrame();
    void start(); // empties the pages: from now on all letters are drawn anew, and whoever keeps glyphs must get them again
    int generation() const { return started; } // changes with each `start`
    int drawn = 0;                             // how many glyphs have been drawn so far
    int pageCount() const { return pages; }

private:
    struct Shelf {
        int page, y, height, used;
    };
    struct Place {
        int page, x, y;
    };
    Place take(int width, int height);
    Glyph draw(char32_t, Look, int step);

    template <class T> using Held = std::unique_ptr<T, void (*)(T*)>;
    Held<FT_LibraryRec_> library;
    const Bytes own; // the font file of the assets; empty if the device's font is used
    Held<FT_FaceRec_> regular, bold;
    Held<FT_StrokerRec_> stroker;
    float bodyMiddle = 0.38f;

    std::unordered_map<std::uint64_t, Glyph> glyphs;
    mutable std::unordered_map<char32_t, float> regularAdvances, boldAdvances; // a cache: the font library is slow
    std::vector<Shelf> shelves;
    std::vector<std::uint8_t> pixels;
    int pages = 0, nextShelf = 0; // `nextShelf`: the height that is used on the last page
    int started = 0;
};
