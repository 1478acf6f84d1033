/*
 * Draws pictures and boxes as quads through a `Painter`. The setters of `Image` store a state and
 * `settle` works out its quad in advance, so `Image::draw` has little left to do. The subclasses
 * for parts, grids and digits work out rectangles when drawn and hand each to `drawPiece`, which
 * cuts it to the stored area, stretches it and mirrors it. `Box` has no texture: it colours the
 * white point on the letter page.
 */
#include "engine/display/Image.h"

#include "engine/display/Glyphs.h"

#include <array>
#include <numbers>
#include <utility>

void Image::setTexture(TextureRef texture) {
    // The size is reset to that of the full picture, so `setSize` has to follow this call. Without
    // a texture the size is zero.
    shown = std::move(texture);
    size = shown ? Point{shown->framewidth, shown->frameheight} : Point{};
    settle();
}

void Image::setSize(float width, float height) {
    size = {width, height};
    settle();
}

void Image::setMirrored(bool on) {
    mirrored = on;
    settle();
}

void Image::setTint(Colour c) {
    colour = c;
    usual.colour = colour.premultiplied(1, additive);
}

void Image::setAdditive(bool on) {
    additive = on;
    usual.colour = colour.premultiplied(1, additive);
}

// A setter that changes the texture, the size or the mirroring must end here, or `draw` uses an
// old quad. Trimmed borders remain as empty space: a frame of 100 stretched to 200, with frameX
// -10 and width 60, gives x 20 and width 120; mirrored, x is 200 - 140 = 60.
void Image::settle() {
    if (!shown) return;
    usual.page = shown->page;
    const float x = size.x / shown->framewidth, y = size.y / shown->frameheight;
    place = {-shown->frameX * x, -shown->frameY * y, shown->width * x, shown->height * y};
    from = {shown->left, shown->top, shown->right, shown->bottom};
    if (!mirrored) return;
    place.x = size.x - place.right();
    std::swap(from.left, from.right);
}

void Image::draw(Painter& painter, const Inherited& mine) const {
    if (!shown) return;
    if (mine.alpha >= 1 && mine.grey == 0) [[likely]]
        painter.quad(mine.matrix, place, from, usual);
    else painter.quad(mine.matrix, place, from, look(mine));
}

// Callers check `shown` first. A piece can reach into the trimmed border, where nothing is stored,
// so the target shrinks in step: if the stored area begins at 10, a piece from 0 to 50 keeps 40
// pixels, and its target from 0 to 100 becomes 20 to 100.
void Image::drawPiece(Painter& painter, const Inherited& mine, Rect piece, Rect target) const {
    const Rect stored{-shown->frameX, -shown->frameY, shown->width, shown->height};
    const Rect kept = piece.shared(stored);
    if (kept.empty() || target.empty()) return;
    const float x = target.width / piece.width, y = target.height / piece.height;
    target = {target.x + (kept.x - piece.x) * x, target.y + (kept.y - piece.y) * y, kept.width * x, kept.height * y};

    const float u = (shown->right - shown->left) / shown->width, v = (shown->bottom - shown->top) / shown->height;
    Painter::Source source{shown->left + (kept.x - stored.x) * u, shown->top + (kept.y - stored.y) * v, 0, 0};
    source.right = source.left + kept.width * u;
    source.bottom = source.top + kept.height * v;
    if (mirrored) {
        target.x = size.x - target.right();
        std::swap(source.left, source.right);
    }
    painter.quad(mine.matrix, target, source, look(mine));
}

void PartImage::setPart(Side side, float share) {
    share = std::clamp(share, 0.f, 1.f);
    part = side == left ? Rect{0, 0, share, 1} : Rect{0, 1 - share, 1, share};
    sector = -1;
}

// An angle of 0 still selects the sector instead of `part`, and then nothing is drawn.
void PartImage::setColdingData(float angle) { sector = std::clamp(angle, 0.f, 2 * std::numbers::pi_v<float>); }

void PartImage::draw(Painter& painter, const Inherited& mine) const {
    if (!shown) return;
    if (sector >= 0) return drawSector(painter, mine);
    const float w = shown->framewidth, h = shown->frameheight;
    drawPiece(painter, mine, {part.x * w, part.y * h, part.width * w, part.height * h},
              {part.x * size.x, part.y * size.y, part.width * size.x, part.height * size.y});
}

// Draws the picture once per quarter turn, each time clipped by a triangle from its centre outwards.
void PartImage::drawSector(Painter& painter, const Inherited& mine) const {
    constexpr float half = std::numbers::pi_v<float>;
    const Point centre = size * 0.5f;
    // It must be long enough to keep a wedge's outer edge off the picture. For 40 by 30 it is 70:
    // at a quarter turn that edge is 49.5 from the centre, while the corners are 25 away.
    const float reach = size.x + size.y;
    const auto spoke = [&](float angle) { return centre + Point{std::sin(angle), -std::cos(angle)} * reach; };
    const Rect whole{0, 0, shown->framewidth, shown->frameheight};
    for (float from = 0; from < sector; from += half / 2) {
        const float to = std::min(from + half / 2, sector);
        const Point wedge[] = {centre, spoke(from), spoke(to)};
        const Painter::Clip before = painter.clip(mine.matrix, std::span<const Point, 3>{wedge});
        drawPiece(painter, mine, whole, {0, 0, size.x, size.y});
        // The next wedge must start from the caller's clip, not from this wedge's.
        painter.restore(before);
    }
}

void GridImage::draw(Painter& painter, const Inherited& mine) const {
    if (!shown) return;
    // The edges of the three columns or rows: `from` in the picture, `to` in the object.
    struct Bands {
        float from[4], to[4];
    };
    // A picture 100 wide with a centre of 60 at 20 has its edges at 0, 20, 80, 100; at length 200
    // they go to 0, 20, 180, 200. At length 30 the corners need 40, so they shrink by 0.75 and
    // leave no middle: 0, 15, 15, 30.
    const auto bands = [](float full, float start, float middle, float length) {
        const float end = full - start - middle, fixed = start + end;
        const float shrink = fixed > length ? length / fixed : 1; // the corners shrink if they don't fit
        return Bands{{0, start, start + middle, full}, {0, start * shrink, length - end * shrink, length}};
    };
    Bands columns = bands(shown->framewidth, grid.x, grid.width, size.x);
    const Bands rows = bands(shown->frameheight, grid.y, grid.height, size.y);
    if (openEnd) columns.to[2] = size.x;
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < (openEnd ? 2 : 3); ++column)
            drawPiece(
                painter, mine,
                {columns.from[column], rows.from[row], columns.from[column + 1] - columns.from[column],
                 rows.from[row + 1] - rows.from[row]},
                {columns.to[column], rows.to[row], columns.to[column + 1] - columns.to[column], rows.to[row + 1] - rows.to[row]});
}

void DigitImage::setNumData(std::string words, int glyphWidth, int glyphHeight, std::string characters) {
    set = std::move(characters);
    glyph = {float(glyphWidth), float(glyphHeight)};
    // Characters outside the set are dropped, so `find` in `draw` can't fail: with the default
    // set, "1,250" becomes "1250".
    std::erase_if(words, [&](char c) { return set.find(c) == set.npos; });
    text = std::move(words);
    setSize(glyph.x * float(text.size()), glyph.y);
}

void DigitImage::draw(Painter& painter, const Inherited& mine) const {
    if (!shown) return;
    for (std::size_t i = 0; i < text.size(); ++i)
        drawPiece(painter, mine, {glyph.x * float(set.find(text[i])), 0, glyph.x, glyph.y},
                  {glyph.x * float(i), 0, glyph.x, glyph.y});
}

void Box::draw(Painter& painter, const Inherited& mine) const {
    constexpr float white = Glyphs::whitePlace;
    const Painter::Look look{colour.premultiplied(mine.alpha), 0, Vertex::letter, mine.grey};
    const auto quad = [&](Rect area) { painter.quad(mine.matrix, area, {white, white, white, white}, look); };
    if (corner == 0) return quad(bounds());
    // A larger radius would give the rectangles below negative sizes.
    const float r = std::min({corner, size.x / 2, size.y / 2});
    quad({0, r, size.x, size.y - 2 * r});
    quad({r, 0, size.x - 2 * r, r});
    quad({r, size.y - r, size.x - 2 * r, r});
    constexpr int steps = 6; // straight lines in each rounded corner
    for (int quarter = 0; quarter < 4; ++quarter) {
        // The quarters run clockwise from the top left. Quarter 0 spans 180 to 270 degrees, from
        // left to up, because y grows downwards. Fans and rectangles meet without overlapping, so
        // a translucent box isn't darker anywhere.
        const Point centre{quarter % 3 == 0 ? r : size.x - r, quarter < 2 ? r : size.y - r};
        std::array<Painter::Corner, steps + 2> fan{{{centre, white, white}}};
        for (int i = 0; i <= steps; ++i) {
            const float angle = std::numbers::pi_v<float> / 2 * (float(quarter + 2) + float(i) / steps);
            fan[std::size_t(i + 1)] = {centre + Point{std::cos(angle), std::sin(angle)} * r, white, white};
        }
        painter.polygon(mine.matrix, fan, look);
    }
}
