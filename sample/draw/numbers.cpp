/*
 * Paints metal lettering: strips of single glyphs in equal cells, and words centred in a picture.
 * The builders only pack names, sizes and a drawing function into a Picture; painting happens when
 * that function is called with a canvas. The list at the end sets the glyphs, cell sizes and
 * metals of the two number strips.
 */
#include "kit.h"

namespace kit {
void digitStrip(Canvas& c, const std::string& glyphs, const Ramp& metal, Color edge) {
    // The tighter of height and cell width sets the size: 14 glyphs on 280 by 28 give cells of 20
    // and min(28.56, 31) = 28.56.
    const double cell = c.width / static_cast<double>(glyphs.size()), size = std::min(c.height * 1.02, cell * 1.55);
    for (std::size_t i = 0; i < glyphs.size(); ++i) {
        const double x = cell * (static_cast<double>(i) + 0.5);
        const char glyph = glyphs[i];
        const Point at{x, glyph == ',' ? c.height * 0.8 : c.height / 2};
        // Lays the glyph down afresh for each step below. The edge is stroked first so that the
        // metal face lies on top of it.
        auto letter = [&]() -> Canvas& { return c.text(sans, glyph == '/' ? size * 0.8 : size, at, std::string(1, glyph)); };
        letter().stroke(edge, size * 0.13);
        letter().relief(metal, size * 0.045, 0.72);
        letter().inside([&] {
            c.box(x - cell / 2, 0, cell, c.height)
                .fill(Paint::down(c.height * 0.15, c.height * 0.9,
                                  {{0, faded(paint::white, 0.35)}, {0.5, faded(paint::white, 0)}, {1, faded(edge, 0.35)}}));
        });
    }
}

void word(Canvas& c, const std::string& words, const Ramp& metal, Color edge) {
    const double size = c.height * 0.78;
    auto letters = [&]() -> Canvas& { return c.text(serif, size, {c.width / 2, c.height / 2}, words); };
    letters().stroke(edge, size * 0.16);
    letters().relief(metal, size * 0.05, 0.7);
}

// The drawing function outlives this call, so it captures copies of the glyphs and the look, which
// may be temporaries.
Picture digits(const std::string& pack, const std::string& name, const std::string& glyphs, int glyphWidth, int height,
               const Lettering& look) {
    return {pack,
            name,
            glyphWidth * static_cast<int>(glyphs.size()),
            height,
            [=](Canvas& c) { digitStrip(c, glyphs, look.metal, look.edge); },
            4};
}

Picture caption(const std::string& pack, const std::string& name, const std::string& words, int width, int height,
                const Lettering& look) {
    return {pack, name, width, height, [=](Canvas& c) { word(c, words, look.metal, look.edge); }, 4};
}

Pictures numbers() {
    return {
        digits("ui_base", "goldnum_1", "0123456789+-,/", 20, 28, {material::gold, outline::brown}),
        digits("ui_base", "whitenum_1", "0123456789+-,/", 16, 24, {material::silver, outline::night}),
    };
}
}
