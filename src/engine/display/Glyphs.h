#pragma once

#include "engine/display/Painter.h"

#include <memory>
#include <optional>
#include <unordered_map>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct FT_StrokerRec_;

// Draws the letters of the game's font to texture pages, once for each `Look`. The font is the device's "Microsoft YaHei", else
// assets/fonts/mobileFont, else another Chinese font of the device.
class Glyphs : public One<Glyphs, Lifetime::run> {
public:
    Glyphs();
    ~Glyphs();

    bool has(char32_t) const;
    bool usable() const { return has(U'国'); }  // false: there is no Chinese font
    float advance(char32_t, bool bold) const;   // as a fraction of the font size
    float middle() const { return bodyMiddle; } // from the baseline to a Chinese character's middle, relative to the font size

    struct Look {
        float size;        // window pixels
        float outline = 0; // pixels by which the letter is thickened on all sides
        bool bold = false, italic = false;
    };
    struct Glyph {
        Rect place; // whole pixels, from the letter's origin on the baseline
        Painter::Source from{};
        std::uint8_t page = 0;
    };
    // `step` moves the letter to the right by quarters of a pixel, without blurring it.
    static constexpr int steps = 4;
    const Glyph& get(char32_t, Look, int step);

    // A white point on the first letter page, for boxes and lines of one colour.
    static constexpr float whitePlace = 2.f / float(Graphics::pageSize(Graphics::letters));
    static constexpr Painter::Source white{whitePlace, whitePlace, whitePlace, whitePlace};

    // Call it before each frame is drawn. It calls `start` if too many pages are in use.
    void beginFrame();
    void start();                              // empties the pages; earlier glyphs are then invalid
    int generation() const { return started; } // changes with each `start`
    int drawn = 0;
    int pageCount() const { return pages; }

private:
    struct Shelf {
        int page, y, height, used;
    };
    struct Place {
        int page, x, y;
    };
    std::optional<Place> take(int width, int height); // empty if there is no room for another page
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
