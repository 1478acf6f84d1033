#pragma once

#include "engine/display/Image.h"
#include "engine/runtime/Scope.h"
#include "game/creatures/BaseCreature.h"

namespace combat {

// The kinds of floating number; a hit's damage type is one of them.
enum HealthType : int {
    HEALTH_TYPE_DEFAULT,
    HEALTH_TYPE_SUPER_HIT,
    HEALTH_TYPE_MISS,
    HEALTH_TYPE_WITHSTAND,
    HEALTH_TYPE_DRAGON_CRIT,
    HEALTH_TYPE_OVERAWE,
    HEALTH_TYPE_GOD = 10,
    HEALTH_TYPE_EXP,
    HEALTH_TYPE_HERO_EXP,
    HEALTH_TYPE_INNER_EXP
};

// All numbers that float up from creatures, as one display object. Their places are computed as they are drawn, so a number is no
// object and costs no allocation. It disappears after its motion, or with its creature.
class FloatingNumbers final : public DisplayObject, public One<FloatingNumbers, Lifetime::map> {
public:
    FloatingNumbers();

    void HealthShowChange(BaseCreature&, i64 value, int kind = HEALTH_TYPE_DEFAULT); // an unknown kind shows nothing

    struct Number {
        CreatureId creature;
        Milliseconds began;
        Point start; // its top left corner, in map pixels
        u8 style;
        bool isCritical;
        u8 length;
        std::array<u8, 11> glyphs; // their places in the strip
    };
    std::span<const Number> inFlight() const { return numbers; }
    std::string textOf(const Number&) const; // its glyphs
    Rect bounds() const override { return {}; }

private:
    // A picture of glyphs side by side. It is cut once, since a battle draws some two thousand glyphs in each frame.
    class Strip : public Image {
    public:
        void cut(Point glyphSize, std::size_t count);
        void write(Painter&, const Inherited&, std::span<const u8> glyphs, float left) const;

    private:
        struct Glyph {
            Rect place; // where it is drawn, from the glyph's corner; the atlas leaves out empty edges
            Painter::Source from;
        };
        std::vector<Glyph> all;
        float advance = 0;
    };
    // What draws all numbers of one style.
    struct Stamps {
        Stamps(); // declared, since clang finds no implicit one before the end of the outer class
        Image label;
        Strip strip;
    };
    static constexpr std::size_t styleCount = 11;
    const Stamps* stampsOf(std::size_t style); // null while its atlas is missing
    void draw(Painter&, const Inherited&) const override;

    std::array<std::optional<Stamps>, styleCount> stamps;
    std::vector<Number> numbers; // the oldest first
    Scope scope;
};

}
