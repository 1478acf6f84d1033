/*
 * Draws the numbers and labels that float up from creatures. `HealthShowChange` picks a row of
 * `numberStyles`, has `stampsOf` fetch that row's pictures, and stores a small `Number` with glyph
 * indices and a start point. `draw` works out place, size and alpha from the number's age, so
 * nothing is updated between frames. Numbers leave the list when their motion is over or their
 * creature is removed. A row's index links `numberStyles`, `stamps` and `Number::style`.
 */
#include "game/combat/hits/FloatingNumbers.h"

#include "engine/display/AssetManager.h"
#include "engine/display/Tweens.h"
#include "game/creatures/CreatureManager.h"
#include "game/map/MapView.h"
#include "game/scene/marks.h"

#include <charconv>

namespace combat {

namespace {

// Glyphs of equal width stand side by side in `picture`. A character's position in `glyphs` is
// also its position in the picture and the index that a `Number` stores.
struct GlyphStrip {
    std::string_view picture, glyphs;
    Point size;
};
constexpr GlyphStrip lossStrip{"bldsubnumgp_1", "0123456789-", {18, 24}}, gainStrip{"bldaddnumgp_1", "0123456789-+", {18, 24}};
constexpr GlyphStrip largeStrip{"bldsuperhitgp_1", "0123456789", {36, 54}};
constexpr GlyphStrip goldStrip{"godnumgp_1", "0123456789-+", {22, 28}};

struct NumberStyle {
    int kind;
    std::string_view atlas, label;
    GlyphStrip strip = {};
};
constexpr int healing = -1; // replaces `HEALTH_TYPE_DEFAULT` for a value of 0 or more
// Rows are found by `kind`, not by position: `HEALTH_TYPE_GOD` is 10 but stands at index 7. A new
// row also needs a higher `styleCount`.
constexpr NumberStyle numberStyles[] = {
    {HEALTH_TYPE_DEFAULT, "bloodAtlas", "", lossStrip},
    {healing, "bloodAtlas", "", gainStrip},
    {HEALTH_TYPE_SUPER_HIT, "bloodAtlas", "bldcirtnm_1", largeStrip},
    {HEALTH_TYPE_MISS, "bloodAtlas", "bldmissnm_1"},
    {HEALTH_TYPE_WITHSTAND, "bloodAtlas", "bldwithstand_1"},
    {HEALTH_TYPE_DRAGON_CRIT, "bloodAtlas", "blddgnm_1", largeStrip},
    {HEALTH_TYPE_OVERAWE, "bloodAtlas", "bldscarenm_1", largeStrip},
    {HEALTH_TYPE_GOD, "ui_control", "control_spgold_1", goldStrip},
    {HEALTH_TYPE_EXP, "ui_control", "control_spexp_1", goldStrip},
    {HEALTH_TYPE_HERO_EXP, "ui_control", "control_sphexp_1", goldStrip},
    {HEALTH_TYPE_INNER_EXP, "ui_control", "control_spng_1", goldStrip},
};

// A number grows while it moves along `firstWay`, may pause, and shrinks and fades along `secondWay`.
struct NumberMotion {
    Tween::Curve firstCurve;
    Point firstWay, secondWay;
    Milliseconds pause, second;
    float lastAlpha;

    static constexpr Milliseconds first = 300ms;
    static constexpr float swelling = 0.15f;
    Milliseconds duration() const { return first + pause + second; }
};
// At 300 ms a rising number is 50 right of and 80 above its start, at 1.15 times its size. At 800
// ms it is 55 above the start, back at its own size, with a quarter of its alpha.
constexpr NumberMotion rising{ease::cubicOut, {50, -80}, {0, 25}, 0ms, 500ms, 0.25f};
constexpr NumberMotion critical{ease::quadOut, {-10, -50}, {0, -20}, 200ms, 200ms, 0.3f};

const NumberMotion& motionOf(const FloatingNumbers::Number& number) { return number.isCritical ? critical : rising; }
// The clamp gives 0 before a phase begins and 1 after it has ended, so `draw` can evaluate both
// phases at any age.
float shareOf(Milliseconds time, Milliseconds whole) { return std::clamp(float(time.count()) / float(whole.count()), 0.f, 1.f); }

// A value that is too long gets no glyphs.
void spell(FloatingNumbers::Number& number, i64 value, const GlyphStrip& strip) {
    constexpr u8 minus = 10; // every strip begins with the ten digits
    // As long as `Number::glyphs`: 11 characters, just enough for "-2147483648".
    std::array<char, std::tuple_size_v<decltype(number.glyphs)>> text;
    const auto [end, error] = std::to_chars(text.begin(), text.end(), value);
    if (error != std::errc{}) return;
    for (const char sign : std::span{text.begin(), end}) {
        // A strip without signs has only ten glyphs, so the minus is dropped: -300 becomes "300"
        // in `largeStrip` but "-300" in `lossStrip`.
        if (sign != '-') number.glyphs[number.length++] = u8(sign - '0');
        else if (strip.glyphs.size() > minus) number.glyphs[number.length++] = minus;
    }
}

}

// Computes each glyph's place and texture coordinates once, so that `write` only has to look them
// up. Without a picture `all` stays empty, and `HealthShowChange` then spells no glyphs.
void FloatingNumbers::Strip::cut(Point glyphSize, std::size_t count) {
    if (!shown) return;
    advance = glyphSize.x;
    // The part of the full picture that the atlas really stores, in the full picture's pixels. `u`
    // and `v` map such pixels to texture coordinates.
    const Rect stored{-shown->frameX, -shown->frameY, shown->width, shown->height};
    const auto u = [&](float x) { return std::lerp(shown->left, shown->right, (x - stored.x) / stored.width); };
    const auto v = [&](float y) { return std::lerp(shown->top, shown->bottom, (y - stored.y) / stored.height); };
    for (std::size_t i = 0; i < count; ++i) {
        const float left = advance * float(i);
        // A glyph's cell may reach beyond the stored part. If that part begins at x = 2, glyph 0
        // of an 18 wide strip keeps 2 to 18 and is placed 2 to the right of its corner.
        const Rect kept = Rect{left, 0, glyphSize.x, glyphSize.y}.shared(stored);
        all.push_back(
            {{kept.x - left, kept.y, kept.width, kept.height}, {u(kept.x), v(kept.y), u(kept.right()), v(kept.bottom())}});
    }
}

void FloatingNumbers::Strip::write(Painter& painter, const Inherited& mine, std::span<const u8> glyphs, float left) const {
    const Painter::Look faded = look(mine);
    for (const u8 glyph : glyphs) {
        const auto& [place, from] = all[glyph];
        if (!place.empty()) painter.quad(mine.matrix, {left + place.x, place.y, place.width, place.height}, from, faded);
        // The step is the full cell width, even for a glyph with nothing to draw, so the spacing
        // stays even.
        left += advance;
    }
}

FloatingNumbers::FloatingNumbers() {
    static_assert(std::size(numberStyles) == styleCount);
    MapView::getme().BaseCreatureBlood.addChild(*this);
    CreatureManager& creatures = CreatureManager::getme();
    scope.listen(creatures.effectsDue, [this](Milliseconds now) {
        // The limit depends on the motion: 800 ms for a rising number, 700 ms for a critical one.
        std::erase_if(numbers, [now](const Number& number) { return now - number.began >= motionOf(number).duration(); });
    });
    scope.listen(creatures.removing, [this](const BaseCreature& leaving) {
        std::erase_if(numbers, [id = leaving.id()](const Number& number) { return number.creature == id; });
    });
}

FloatingNumbers::Stamps::Stamps() = default;

const FloatingNumbers::Stamps* FloatingNumbers::stampsOf(std::size_t style) {
    // Built once per style. The pointer stays valid as the array never moves its elements.
    if (stamps[style]) return &*stamps[style];
    const NumberStyle& row = numberStyles[style];
    const AtlasHandle atlas = AssetManager::getme().getTextureAtlas(row.atlas);
    // Nothing is stored in this case, so the next number of this style tries again.
    if (!atlas.loaded()) return nullptr;
    Stamps& made = stamps[style].emplace();
    made.label.setTexture(atlas.texture(row.label));
    made.strip.setTexture(atlas.texture(row.strip.picture));
    made.strip.cut(row.strip.size, row.strip.glyphs.size());
    return &made;
}

void FloatingNumbers::HealthShowChange(BaseCreature& creature, i64 value, int kind) {
    constexpr float belowBar = 30, extraBelow = 60;
    const Milliseconds now = Clock::getme().now();
    // Set even if no number follows. `getsNumber` in hits.cpp measures its pause from this time.
    creature.m_lastHealthChangeTime = now;
    const auto style =
        std::ranges::find(numberStyles, kind == HEALTH_TYPE_DEFAULT && value >= 0 ? healing : kind, &NumberStyle::kind);
    const auto index = std::size_t(style - numberStyles);
    // The check for `kind >= 0` keeps callers from asking for the internal `healing` row. An
    // unknown kind gives `styleCount` as its index; `style` then points past the table and must
    // not be read.
    const Stamps* pictures = kind >= 0 && index < styleCount ? stampsOf(index) : nullptr;
    if (!pictures) return;

    // `length` and `glyphs` start as zeros, which `spell` relies on when it appends.
    Number number{
        .creature = creature.id(), .began = now, .style = u8(index), .isCritical = kind == HEALTH_TYPE_SUPER_HIT && value < 0};
    if (pictures->strip.texture()) spell(number, value, style->strip);

    // Centres label and glyphs together. A loss of 250 has four glyphs of 18, so its glyphs add 72
    // to the width and move the start 36 to the left.
    const float width = pictures->label.width() + style->strip.size.x * number.length;
    // The start is fixed here, so the number doesn't follow a creature that walks on. The extra 60
    // keeps an overawe number below the main number of the same hit.
    number.start = creature.drawPoint() +
                   Point{-width / 2, healthBarTop(creature) + belowBar + (kind == HEALTH_TYPE_OVERAWE ? extraBelow : 0)};
    numbers.push_back(number);
}

std::string FloatingNumbers::textOf(const Number& number) const {
    std::string text;
    for (const u8 glyph : std::span{number.glyphs}.first(number.length)) text += numberStyles[number.style].strip.glyphs[glyph];
    return text;
}

void FloatingNumbers::draw(Painter& painter, const Inherited& mine) const {
    const Milliseconds now = Clock::getme().now();
    for (const Number& number : numbers) {
        const NumberMotion& motion = motionOf(number);
        const Milliseconds age = now - number.began;
        const float first = motion.firstCurve(shareOf(age, motion.first));
        const float second = ease::quadOut(shareOf(age - motion.first - motion.pause, motion.second));
        // The second way is added to the first, which stays at its full length once its phase is
        // over.
        const Point at = number.start + motion.firstWay * first + motion.secondWay * second;
        // The matrix scales about the top left corner, so a number swells to the right and
        // downwards.
        const float scale = 1 + motion.swelling * (first - second);
        const Inherited own{mine.matrix * Matrix{scale, 0, 0, scale, at.x, at.y},
                            mine.alpha * (1 - (1 - motion.lastAlpha) * second)};

        // This is filled for each number in the list, because `HealthShowChange` adds one only
        // after `stampsOf` has succeeded.
        const auto& [label, strip] = *stamps[number.style];
        if (label.texture()) label.paint(painter, own);
        strip.write(painter, own, std::span{number.glyphs}.first(number.length), label.width());
    }
}

}
