/*
 * Turns text into letters, lines and finally quads. readLetters() decodes the source, layOut()
 * breaks, shrinks and aligns the lines, and draw() collects quads for the scale it meets. A change
 * enters at the first step it affects and the later ones follow: text and format at the letters,
 * size and alignment at the layout, an outline at the quads. Setting `generation` to 0 marks the
 * quads as outdated, which relies on Glyphs::generation() not being 0.
 */
#include "engine/display/TextField.h"

#include "engine/display/Glyphs.h"
#include "engine/runtime/utf8.h"

#include <array>
#include <utility>

namespace {

constexpr float lineHeight = 1.2f; // of the font size

// The order matters, because alignment(int) uses the code as an index: 0 is the middle, 5 the top
// left.
constexpr std::array<std::pair<std::string_view, Alignment>, 9> alignments{{{"center", {0.5f, 0.5f}},
                                                                            {"top", {0.5f, 0}},
                                                                            {"left", {0, 0.5f}},
                                                                            {"bottom", {0.5f, 1}},
                                                                            {"right", {1, 0.5f}},
                                                                            {"topleft", {0, 0}},
                                                                            {"topright", {1, 0}},
                                                                            {"bottomright", {1, 1}},
                                                                            {"bottomleft", {0, 1}}}};

// Latin words stay whole. Chinese text breaks anywhere, except before closing and after opening punctuation.
bool breaksBetween(char32_t before, char32_t after) {
    constexpr std::u32string_view closing = U"，。、；：？！）》】」』”’…,.;:?!)", opening = U"（《【「『“‘(";
    if (closing.find(after) != closing.npos || opening.find(before) != opening.npos) return false;
    const auto wide = [](char32_t c) { return c >= 0x2E80; };
    // A blank stays with the word before it, so "ab cd" can break only between the blank and the
    // c.
    return after != ' ' && (before == ' ' || wide(before) || wide(after));
}

}

Alignment alignment(std::string_view name) {
    const auto at = std::ranges::find(alignments, name, [](const auto& a) { return a.first; });
    return at == alignments.end() ? Alignment{} : at->second;
}

Alignment alignment(int code) {
    return code >= 0 && code < int(alignments.size()) ? alignments[std::size_t(code)].second : Alignment{};
}

void TextField::take(std::string text, bool html) {
    // Setting the same text again costs no layout and emits no signal. The same string with
    // mark-up switched on or off is read anew.
    if (text == source && html == markup) return;
    source = std::move(text);
    markup = html;
    readLetters();
}

void TextField::setFormat(const TextFormat& format) {
    // Each letter holds a copy of its format and an advance that depends on it, so a new base
    // format means reading all letters again.
    if (std::exchange(base, format) != format) readLetters();
}

void TextField::setOutline(std::optional<Outline> line) {
    // An outline doesn't affect the layout, only the number of quads and what they show.
    if (std::exchange(outline, line) != line) reserveQuads();
}

void TextField::readLetters() {
    letters.clear();
    letters.reserve(countCharacters(source));
    const auto add = [this](std::string_view text, const TextFormat& format) {
        for (const Glyphs& glyphs = Glyphs::getme(); !text.empty();) {
            const char32_t c = takeCharacter(text);
            // The advance is kept at full size; whoever uses it multiplies by `shrunk`, so
            // shrinking needn't read the letters again. endLine() sets the final x.
            letters.push_back({c, format, glyphs.advance(c, format.bold) * format.size, 0});
        }
    };
    if (markup) readMarkup(source, base, add);
    else if (!source.empty()) add(source, base);
    reserveQuads();
    layOut();
}

void TextField::reserveQuads() {
    const auto underlined = std::ranges::count_if(letters, [](const Letter& l) { return l.format.underline; });
    quads.clear();
    // The most that collect() can add, so that drawing needn't allocate: 10 letters, 3 of them
    // underlined, with an outline take (10 + 3) * 2 = 26.
    quads.reserve((letters.size() + std::size_t(underlined)) * (outline ? 2 : 1));
    generation = 0;
}

void TextField::layOut() {
    generation = 0;
    shrunk = 1;
    breakLines();
    // Starts at full size and shrinks until the text fits. Without wrapping, a text twice as wide
    // as the field gets 0.5 at once. With wrapping, a step takes off at most 7%, because smaller
    // letters also break differently and may need less; 20 steps end near 0.23. A single line of
    // size 20 is 24 high but fits into 20, as 20 / 24 * 1.2 = 1.
    for (int tries = 0; shrinks && tries < 20; ++tries) {
        // The space above and below a single line needn't fit.
        const float tight = std::min(given.x / covered.width, given.y / covered.height * (lines.size() == 1 ? lineHeight : 1));
        // Written as a negation so that NaN, from an empty text in a field without size, also ends
        // the loop. A field with no width or height gives 0 and shrinks nothing.
        if (!(tight < 0.999f) || tight <= 0) break;
        shrunk *= wraps ? std::max(tight, 0.93f) : tight;
        breakLines();
    }

    size = given;
    if (grows == horizontal) size.x = covered.width;
    if (grows == vertical) size.y = covered.height;
    // The free space is shared out by the alignment: text 60 high in a field of 100 moves down by
    // 20 when centred. If the text is larger, the space is negative and centred text sticks out
    // equally on both sides.
    covered.y = (size.y - covered.height) * aligned.y;
    covered.x = (size.x - covered.width) * aligned.x;
    for (Line& line : lines) {
        line.x = (size.x - line.width) * aligned.x;
        line.top += covered.y;
        line.baseline += covered.y;
    }
    // While a notice is pending, further changes add none, so several setters in a row lead to one
    // signal.
    if (textredrawed.heard() && !notice.running())
        notice = scope.every(
            0ms, [this] { textredrawed(); }, 1);
}

void TextField::breakLines() {
    lines.clear();
    covered = {};
    if (letters.empty()) return;
    // No limit if the text may not wrap, if the width follows the text, or if no width is given.
    // The small extra keeps rounding errors from wrapping text that just fits.
    const float most = wraps && grows != horizontal && given.x > 0 ? given.x + 0.01f : INFINITY;
    std::size_t first = 0, chance = 0; // where the line begins, and where the next line could begin
    float x = 0;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const char32_t c = letters[i].character;
        if (c == '\n') {
            endLine(first, i, false);
            // The line break itself belongs to no line. One at the very end leaves an empty last
            // line, added by the call after the loop.
            first = chance = i + 1;
            x = 0;
            continue;
        }
        if (i > first && breaksBetween(letters[i - 1].character, c)) chance = i;
        const float advance = letters[i].advance * shrunk;
        // Blanks never start a new line, and i > first leaves at least one letter in each, so that
        // even a field narrower than a letter gets to the end.
        while (c != ' ' && i > first && x + advance > most) {
            const std::size_t next = chance > first ? chance : i; // a word longer than a line breaks anywhere
            endLine(first, next, true);
            first = chance = next;
            x = 0;
            // Letters after the break move to the new line and count there. With advances of 10
            // and a width of 45, "aa bbb" overflows at the second b; the line ends after the
            // blank, and x restarts at 10 for the first b.
            for (std::size_t moved = next; moved < i; ++moved) x += letters[moved].advance * shrunk;
        }
        x += advance;
    }
    endLine(first, letters.size(), false);
}

// Places the letters of one line and appends it below the previous ones. The calls must go from
// top to bottom, because covered.height is the running total: with size 20 and a leading of 2, the
// lines begin at 0 and 26, and two of them cover 50.
void TextField::endLine(std::size_t first, std::size_t end, bool wrapped) {
    Line line{.first = first,
              .end = end,
              .x = 0,
              .top = lines.empty() ? 0 : covered.height + base.leading * shrunk,
              .width = 0,
              .height = 0,
              .baseline = 0};
    float largest = 0, x = 0;
    for (std::size_t i = first; i < end; ++i) {
        Letter& letter = letters[i];
        letter.x = x;
        x += letter.advance * shrunk;
        if (!wrapped || letter.character != ' ') line.width = x; // blanks at the end of a wrapped line may lie beyond the edge
        largest = std::max(largest, letter.format.size);
    }
    // An empty line is as high as its line break's format asks, or the base format at the end of
    // the text.
    if (first == end) largest = first < letters.size() ? letters[first].format.size : base.size;
    largest *= shrunk;
    line.height = largest * lineHeight;
    line.baseline = line.top + largest * (lineHeight / 2 + Glyphs::getme().middle());
    lines.push_back(line);
    covered.width = std::max(covered.width, line.width);
    covered.height = line.top + line.height;
}

std::string TextField::shownText() const {
    std::u32string characters;
    for (const Letter& letter : letters) characters += letter.character;
    return encodeUtf8(characters);
}

std::vector<Rect> TextField::inkBounds() const {
    std::vector<Rect> runs;
    for (const Line& line : lines) {
        const float height = line.height / lineHeight;
        bool inRun = false;
        for (std::size_t i = line.first; i < line.end; ++i) {
            const Letter& letter = letters[i];
            const Rect ink{line.x + letter.x, line.top + (line.height - height) / 2, letter.advance * shrunk, height};
            const bool blank = letter.character == ' ' || letter.character == U'\u00A0' || letter.character == U'\u3000';
            if (!blank && inRun) runs.back() = runs.back().around(ink);
            else if (!blank) runs.push_back(ink);
            inRun = !blank;
        }
    }
    return runs;
}

Point TextField::caret(std::size_t index) const {
    if (lines.empty()) return {covered.x, covered.y};
    index = std::min(index, letters.size());
    const auto after = std::ranges::upper_bound(lines, index, {}, &Line::first);
    // There is always a line before `after`, since the first one begins at index 0. In "ab\ncd"
    // the lines begin at 0 and 3, so index 2 is the end of the first line and 3 the start of the
    // second.
    const Line& line = *std::prev(after);
    if (index < line.end) return {line.x + letters[index].x, line.top};
    const float end = line.end == line.first ? 0 : letters[line.end - 1].x + letters[line.end - 1].advance * shrunk;
    return {line.x + end, line.top};
}

std::size_t TextField::caretAt(Point at) const {
    if (lines.empty()) return 0;
    const auto below = std::ranges::upper_bound(lines, at.y, {}, &Line::top);
    // Points above the text go to the first line and points below it to the last. Within a line,
    // the caret goes behind a letter once the point is past its middle.
    const Line& line = below == lines.begin() ? lines.front() : *std::prev(below);
    std::size_t index = line.first;
    while (index < line.end && at.x > line.x + letters[index].x + letters[index].advance * shrunk / 2) ++index;
    return index;
}

void TextField::collect(float scale) const {
    quads.clear();
    if (outline) collectLetters(scale, outline->radius * scale, outline->colour);
    // Marks where the outlines end and the letters begin, as draw() gives the two different
    // alphas.
    outlines = quads.size();
    collectLetters(scale, 0, {});
    drawnScale = scale;
    generation = Glyphs::getme().generation();
}

void TextField::collectLetters(float scale, float outlined, std::optional<Colour> colour) const {
    Glyphs& glyphs = Glyphs::getme();
    for (const Line& line : lines) {
        // Each line begins on a whole pixel, so that equal lines look equal.
        const float left = std::round(line.x * scale), baseline = std::round(line.baseline * scale);
        for (std::size_t i = line.first; i < line.end; ++i) {
            const Letter& letter = letters[i];
            const TextFormat& format = letter.format;
            const float size = format.size * shrunk * scale, x = left + letter.x * scale;
            // Positions are rounded to quarters of a pixel, which needs Glyphs::steps to be 4: x =
            // 10.3 gives 41 steps, so pixel 10 and the glyph for one quarter. The shift rounds
            // down, so it also works left of the origin: -1 becomes pixel -1 and three quarters.
            const int steps = int(std::lround(x * Glyphs::steps)), whole = steps >> 2;
            const Glyphs::Glyph& glyph = glyphs.get(
                letter.character, {.size = size, .outline = outlined, .bold = format.bold, .italic = format.italic}, steps & 3);
            const Colour shown = colour.value_or(format.colour);
            if (!glyph.place.empty())
                quads.push_back({{glyph.place.x + float(whole), glyph.place.y + baseline, glyph.place.width, glyph.place.height},
                                 glyph.from,
                                 shown,
                                 glyph.page});
            if (format.underline) {
                // Both ends are rounded, so the pieces under neighbouring letters meet without a
                // gap. Blanks get a piece too.
                const float begin = std::round(x), end = std::round(x + letter.advance * shrunk * scale),
                            border = std::round(outlined);
                // At size 50 the line begins 6 pixels below the baseline and is 3 thick; small
                // sizes still get one pixel.
                const float top = baseline + std::round(size * 0.12f), thick = std::max(1.f, std::round(size * 0.06f));
                quads.push_back(
                    {{begin - border, top - border, end - begin + 2 * border, thick + 2 * border}, Glyphs::white, shown, 0});
            }
        }
    }
}

void TextField::draw(Painter& painter, const Inherited& mine) const {
    if (lines.empty()) return;
    const Matrix& m = mine.matrix;
    // The root of the determinant ignores rotation: a matrix that doubles both directions gives 2,
    // at any angle.
    const float scale = std::sqrt(std::abs(m.a * m.d - m.b * m.c));
    const float over = lines.front().height + (outline ? outline->radius : 0); // italic letters and outlines are larger
    if (scale == 0 || !painter.sees(m, {covered.x - over, covered.y - over, covered.width + 2 * over, covered.height + 2 * over}))
        return;
    // While the scale keeps changing, the existing glyphs are stretched, up to twice their size.
    const bool rests = scale == lastScale || drawnScale == 0 || scale > 2 * drawnScale;
    const bool differs = std::abs(scale - drawnScale) > 0.002f * drawnScale;
    // If the glyph pages have changed during an animation, the quads are collected again at the
    // old scale. A new scale is taken once it has been drawn twice in a row, or when it exceeds
    // twice the old one.
    if (generation != Glyphs::getme().generation() || (rests && differs)) collect(rests ? scale : drawnScale);
    lastScale = scale;

    // Crisp means upright, not mirrored and at the scale the glyphs were made for, so that their
    // pixels can match the screen's. The origin is then rounded to whole pixels.
    const bool crisp =
        m.upright() && m.a > 0 && std::abs(m.a - drawnScale) <= 0.002f * drawnScale && std::abs(m.d - m.a) <= 0.002f * m.a;
    // Quads are measured in pixels at drawnScale, so this turns them back into points before the
    // matrix applies.
    const float back = 1 / drawnScale;
    const Matrix pixels =
        crisp ? Matrix{1, 0, 0, 1, std::floor(m.tx + 0.5f), std::floor(m.ty + 0.5f)} : m * Matrix{back, 0, 0, back, 0, 0};
    // A turned or scaled glyph needs its empty border for smooth edges.
    const float border = crisp ? 0 : 0.5f, onPage = border / float(Graphics::pageSize(Graphics::letters));

    const auto draw = [&](std::size_t first, std::size_t end, float alpha) {
        Colour colour;
        // Begins with the same colour as `colour`, so that the comparison below is right for the
        // first quad as well.
        Painter::Look look{colour.premultiplied(alpha), 0, Vertex::letter, mine.grey};
        for (std::size_t i = first; i < end; ++i) {
            const Quad& quad = quads[i];
            if (quad.colour != colour) {
                colour = quad.colour;
                look.colour = colour.premultiplied(alpha);
            }
            look.page = quad.page;
            const Rect& p = quad.place;
            const Painter::Source& f = quad.from;
            painter.quad(pixels, {p.x - border, p.y - border, p.width + 2 * border, p.height + 2 * border},
                         {f.left - onPage, f.top - onPage, f.right + onPage, f.bottom + onPage}, look);
        }
    };
    // Outlines of the whole text go first, so that none covers a neighbouring letter.
    if (outline) draw(0, outlines, mine.alpha * outline->strength);
    draw(outlines, quads.size(), mine.alpha);
}
