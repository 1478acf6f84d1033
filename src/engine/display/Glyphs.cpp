/*
 * Turns characters into opacity bitmaps with FreeType and packs them on the pages of the letter
 * store. `get` looks a glyph up by character, look and step; a miss goes to `draw`, which renders
 * it, asks `take` for room and uploads it. A font from the assets is tried only if the usual one
 * isn't installed; otherwise fontconfig picks one. `start` empties caches and pages together, and
 * `beginFrame` may call it only between frames, because it invalidates glyphs handed out earlier.
 * The constructor already uploads, so it needs a live `Graphics`.
 */
#include "engine/display/Glyphs.h"

#include "engine/runtime/Files.h"
#include "engine/runtime/log.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <cstring>

namespace {

constexpr int pageSize = Graphics::pageSize(Graphics::letters);
constexpr int usualPages = 8, mostPages = 64;
constexpr int gap = 1; // empty pixels around each glyph, for smooth edges
constexpr float largestLetter = 600;
constexpr char32_t aChineseCharacter = U'国';
constexpr auto usualFont = "Microsoft YaHei", ownFont = "assets/fonts/mobileFont";

FT_LibraryRec_* openLibrary() {
    FT_Library library = nullptr;
    if (FT_Init_FreeType(&library) != 0) filelog("error", "the letter library does not start");
    return library;
}

bool deviceHas(const char* family) {
    FcPattern* wanted = FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, family, nullptr);
    FcObjectSet* values = FcObjectSetCreate();
    FcFontSet* found = FcFontList(nullptr, wanted, values);
    const bool has = found && found->nfont > 0;
    if (found) FcFontSetDestroy(found);
    FcObjectSetDestroy(values);
    FcPatternDestroy(wanted);
    return has;
}

Bytes fontOfAssets() {
    const Files* files = Files::live();
    if (!files || deviceHas(usualFont)) return {};
    return files->assets.read(ownFont).value_or(Bytes{});
}

// FreeType reads from `own` for as long as the face is open and doesn't copy it, so the bytes must
// outlive the face. The member order in `Glyphs` ensures that.
FT_FaceRec_* openFace(FT_Library library, const Bytes& own) {
    FT_Face face = nullptr;
    if (own.empty() || FT_New_Memory_Face(library, own.data(), FT_Long(own.size()), 0, &face) != 0) return nullptr;
    // Index 0 means that the font lacks the character; a font without Chinese is refused.
    if (FT_Get_Char_Index(face, aChineseCharacter) != 0) return face;
    FT_Done_Face(face);
    return nullptr;
}

FT_FaceRec_* openFace(FT_Library library, const Bytes& own, bool bold) {
    if (FT_FaceRec_* face = openFace(library, own)) return face;
    const std::string name = std::string{usualFont} + ",sans:lang=zh-cn" + (bold ? ":bold" : "");
    FcPattern* wanted = FcNameParse(reinterpret_cast<const FcChar8*>(name.c_str()));
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result{};
    FcPattern* found = FcFontMatch(nullptr, wanted, &result);
    FcChar8* file = nullptr;
    int index = 0;
    FT_Face face = nullptr;
    // `file` belongs to `found`, so `found` is destroyed only after the face is open.
    if (found && FcPatternGetString(found, FC_FILE, 0, &file) == FcResultMatch) {
        FcPatternGetInteger(found, FC_INDEX, 0, &index);
        FT_New_Face(library, reinterpret_cast<const char*>(file), index, &face);
    }
    if (!face) filelog("error", "no font to write with");
    FcPatternDestroy(wanted);
    if (found) FcPatternDestroy(found);
    return face;
}

FT_StrokerRec_* openStroker(FT_Library library) {
    FT_Stroker stroker = nullptr;
    FT_Stroker_New(library, &stroker);
    return stroker;
}

float advanceIn(FT_Face face, char32_t c) {
    FT_Fixed advance = 0;
    // Unscaled advances are in font units: 1024 with 2048 units per em give 0.5.
    if (!face || c < ' ' || FT_Get_Advance(face, FT_Get_Char_Index(face, c), FT_LOAD_NO_SCALE, &advance) != 0) return 0;
    return float(advance) / float(face->units_per_EM);
}

int rounded(float value) { return int(std::lround(value)); }

}

Glyphs::Glyphs()
    : library(openLibrary(), [](FT_LibraryRec_* p) { FT_Done_FreeType(p); }), own(fontOfAssets()),
      regular(openFace(library.get(), own, false), [](FT_FaceRec_* p) { FT_Done_Face(p); }),
      bold(openFace(library.get(), own, true), [](FT_FaceRec_* p) { FT_Done_Face(p); }),
      stroker(openStroker(library.get()), [](FT_StrokerRec_* p) { FT_Stroker_Done(p); }) {
    // With a bearing of 1700, a height of 1800 and 2048 units per em, the middle is (1700 - 900) /
    // 2048 = 0.39. If the character can't be loaded, the default stays.
    if (regular && FT_Load_Char(regular.get(), aChineseCharacter, FT_LOAD_NO_SCALE) == 0) {
        const FT_Glyph_Metrics& body = regular->glyph->metrics;
        bodyMiddle = (float(body.horiBearingY) - float(body.height) / 2) / float(regular->units_per_EM);
    }
    start();
}

Glyphs::~Glyphs() = default;

bool Glyphs::has(char32_t c) const { return regular && FT_Get_Char_Index(regular.get(), c) != 0; }

float Glyphs::advance(char32_t c, bool isBold) const {
    const auto [at, isNew] = (isBold ? boldAdvances : regularAdvances).try_emplace(c);
    if (isNew) at->second = advanceIn((isBold ? bold : regular).get(), c);
    return at->second;
}

const Glyphs::Glyph& Glyphs::get(char32_t c, Look look, int step) {
    // Rounding to quarter pixels lets nearly equal sizes share a glyph: 17.3 becomes 69 quarters,
    // which is 17.25.
    const int size = rounded(std::clamp(look.size, 1.f, largestLetter) * 4),
              outline = rounded(std::clamp(look.outline, 0.f, 60.f) * 4);
    look.size = float(size) / 4;
    look.outline = float(outline) / 4;
    // The fields mustn't overlap: 21 bits for the character, 12 for the size (at most 2400), 8 for
    // the outline (at most 240), 2 for the step, which must be 0 to 3, and one each for bold and
    // italic. A higher limit may need a wider field.
    const std::uint64_t key = std::uint64_t(c) | std::uint64_t(size) << 21 | std::uint64_t(outline) << 33 |
                              std::uint64_t(step) << 41 | std::uint64_t(look.bold) << 43 | std::uint64_t(look.italic) << 44;
    const auto [at, isNew] = glyphs.try_emplace(key);
    // A glyph that couldn't be drawn is kept as an empty one and isn't tried again until `start`.
    if (isNew) at->second = draw(c, look, step);
    return at->second;
}

Glyphs::Glyph Glyphs::draw(char32_t c, Look look, int step) {
    const FT_Face face = (look.bold ? bold : regular).get();
    if (!face || c <= ' ') return {};
    ++drawn;
    FT_Set_Char_Size(face, 0, rounded(look.size * 64), 72, 72);
    // FT_LOAD_TARGET_LIGHT makes letters sharper without changing their widths.
    if (FT_Load_Char(face, c, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0 || face->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return {};
    // A point moves right by 0x3800 / 0x10000 = 0.21875 of its height: 3.5 pixels at 16 pixels
    // above the baseline.
    if (look.italic) {
        const FT_Matrix slant{0x10000, 0x3800, 0, 0x10000};
        FT_Outline_Transform(&face->glyph->outline, &slant);
    }
    FT_Outline_Translate(&face->glyph->outline, step * 64 / steps, 0);

    // This copies the outline, so the slant and the shift must come before it.
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
    if (look.outline > 0) {
        FT_Stroker_Set(stroker.get(), rounded(look.outline * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker.get(), false, true);
    }
    Glyph made;
    // On success the bitmap replaces the outline in `glyph`; on failure `glyph` is unchanged.
    // Either way the one `FT_Done_Glyph` below frees it.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        const auto bitmapGlyph = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = bitmapGlyph->bitmap;
        const int width = int(bitmap.width), height = int(bitmap.rows), wide = width + 2 * gap, high = height + 2 * gap;
        const bool fits = width > 0 && height > 0 && wide <= pageSize && high <= pageSize && pages < mostPages;
        if (const std::optional<Place> place = fits ? take(wide, high) : std::nullopt) {
            pixels.assign(std::size_t(wide * high), 0);
            for (int row = 0; row < height; ++row)
                std::memcpy(&pixels[std::size_t((row + gap) * wide + gap)], bitmap.buffer + row * bitmap.pitch,
                            std::size_t(width));
            Graphics::getme().upload(Graphics::letters, place->page, place->x, place->y, wide, high, pixels);
            const auto share = [](int pixel) { return float(pixel) / float(pageSize); };
            // FreeType measures `top` upwards, while y grows downwards here. `from` leaves out the
            // gap: a glyph 20 pixels wide, placed at x = 100, spans 101 to 121, divided by 1024.
            made = {.place = {float(bitmapGlyph->left), float(-bitmapGlyph->top), float(width), float(height)},
                    .from = {share(place->x + gap), share(place->y + gap), share(place->x + gap + width),
                             share(place->y + gap + height)},
                    .page = std::uint8_t(place->page)};
        }
    }
    FT_Done_Glyph(glyph);
    return made;
}

void Glyphs::beginFrame() {
    if (pages > usualPages) start();
}

void Glyphs::start() {
    ++started;
    glyphs.clear();
    regularAdvances.clear();
    boldAdvances.clear();
    shelves.clear();
    pages = 1;
    nextShelf = 0;
    // Boxes of one colour are drawn with this white square.
    constexpr int white = 4;
    pixels.assign(white * white, 255);
    // This must be the first `take` after the reset: `whitePlace` is fixed at pixel 2 of the first
    // page, the middle of this square.
    const Place corner = take(white, white).value();
    Graphics::getme().upload(Graphics::letters, corner.page, corner.x, corner.y, white, white, pixels);
}

// A `Shelf` is a row of glyphs of one height.
std::optional<Glyphs::Place> Glyphs::take(int width, int height) {
    // Rounding up to multiples of 4 lets similar heights share a shelf: 21 and 23 both become 24.
    height = (height + 3) / 4 * 4;
    auto shelf = std::ranges::find_if(shelves, [&](const Shelf& s) { return s.height == height && s.used + width <= pageSize; });
    if (shelf == shelves.end()) {
        // A shelf of 24 at 1004 would end at 1028, beyond 1024, so a page is added. Shelves on
        // earlier pages stay in the list and still take glyphs that fit.
        if (nextShelf + height > pageSize) {
            if (!Graphics::getme().reserve(Graphics::letters, pages + 1)) {
                pages = mostPages; // no more letters are drawn until the next frame empties the pages
                return {};
            }
            ++pages;
            nextShelf = 0;
        }
        shelf = shelves.insert(shelf, {.page = pages - 1, .y = nextShelf, .height = height, .used = 0});
        nextShelf += height;
    }
    const Place place{shelf->page, shelf->used, shelf->y};
    shelf->used += width;
    return place;
}
