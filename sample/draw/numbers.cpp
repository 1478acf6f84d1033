#include "Picture.h"
#include "ornaments.h"

namespace {
// Glyphs side by side in cells of equal width.
void digitStrip(Canvas& c, const std::string& glyphs, const Ramp& metal, Color edge) {
    const double cell = c.width / static_cast<double>(glyphs.size()), size = std::min(c.height * 1.02, cell * 1.55);
    for (std::size_t i = 0; i < glyphs.size(); ++i) {
        const double x = cell * (static_cast<double>(i) + 0.5);
        const char glyph = glyphs[i];
        const Point at{x, glyph == ',' ? c.height * 0.8 : c.height / 2};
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
}

Pictures numbers() {
    struct Strip {
        const char *pack, *name, *glyphs;
        int width, height; // of one glyph
        const Ramp& metal;
        Color edge;
    };
    const Color brown = rgb(0x2a1204), night = rgb(0x070b14), blood = rgb(0x2c0303), forest = rgb(0x03210f), deep = rgb(0x06163a);
    Pictures all;
    for (const auto& s : {
             Strip{"ui_base", "goldnum_1", "0123456789+-,/", 20, 28, material::gold, brown},
             Strip{"ui_base", "whitenum_1", "0123456789+-,/", 16, 24, material::silver, night},
             Strip{"ui_control", "fpnumgp_1", "0123456789", 15, 22, material::gold, brown},
             Strip{"ui_control", "fpnumgphero_1", "0123456789", 15, 22, material::gold, brown},
             Strip{"ui_control", "lvlnumgp_1", "0123456789", 15, 23, material::silver, night},
             Strip{"ui_control", "expnum_1", "0123456789/", 13, 20, material::silver, night},
             Strip{"ui_control", "zdl_1", "0123456789", 22, 38, material::gold, brown},
             Strip{"ui_control", "fpaddnumgp_1", "0123456789+,", 22, 38, material::jade, forest},
             Strip{"ui_control", "godnumgp_1", "0123456789-+", 22, 28, material::gold, brown},
             Strip{"bloodAtlas", "bldsubnumgp_1", "0123456789-", 18, 24, material::red, blood},
             Strip{"bloodAtlas", "bldaddnumgp_1", "0123456789-+", 18, 24, material::jade, forest},
             Strip{"bloodAtlas", "bldsuperhitgp_1", "0123456789", 36, 54, material::gold, blood},
         })
        all.push_back({s.pack, s.name, s.width * static_cast<int>(std::string_view{s.glyphs}.size()), s.height,
                       [s](Canvas& c) { digitStrip(c, s.glyphs, s.metal, s.edge); }, 4});

    struct Word {
        const char *pack, *name, *text;
        int width, height;
        const Ramp& metal;
        Color edge;
    };
    for (const auto& w : {
             Word{"bloodAtlas", "bldcirtnm_1", "暴击", 92, 54, material::gold, blood},
             Word{"bloodAtlas", "bldmissnm_1", "闪避", 60, 34, material::silver, night},
             Word{"bloodAtlas", "bldwithstand_1", "格挡", 60, 34, material::blue, deep},
             Word{"bloodAtlas", "blddgnm_1", "龙威", 92, 54, material::violet, night},
             Word{"bloodAtlas", "bldscarenm_1", "震慑", 92, 54, material::red, blood},
             Word{"ui_control", "control_spgold_1", "金币", 56, 28, material::gold, brown},
             Word{"ui_control", "control_spexp_1", "经验", 56, 28, material::silver, night},
             Word{"ui_control", "control_sphexp_1", "英雄经验", 108, 28, material::silver, night},
             Word{"ui_control", "control_spng_1", "内功", 56, 28, material::jade, forest},
         })
        all.push_back({w.pack, w.name, w.width, w.height, [w](Canvas& c) { word(c, w.text, w.metal, w.edge); }, 4});
    return all;
}
