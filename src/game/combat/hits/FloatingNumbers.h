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

// Draws all numbers that float up from creatures. To save time, they are no display objects of their own.
class FloatingNumbers final : public DisplayObject, public One<FloatingNumbers, Lifetime::map> {
public:
    FloatingNumbers();

    void HealthShowChange(BaseCreature&, i64 value, int kind = HEALTH_TYPE_DEFAULT);

    struct Number {
        CreatureId creature;
        Milliseconds began;
        Point start; // its top left corner, in map pixels
        u8 style;
        bool isCritical;
        u8 length;
        std::array<u8, 11> glyphs; // indices in the strip of its style
    };
    std::span<const Number> inFlight() const { return numbers; }
    std::string textOf(const Number&) const; // its digits and sign, without the label
    Rect bounds() const override { return {}; }

private:
    class Strip : public Image {
    public:
        void cut(Point glyphSize, std::size_t count);
        void write(Painter&, const Inherited&, std::span<const u8> glyphs, float left) const;

    private:
        struct Glyph {
            Rect place; // relative to the glyph's corner
            Painter::Source from;
        };
        std::vector<Glyph> all;
        float advance = 0;
    };
    struct Stamps {
        Stamps(); // declared because clang finds no implicit constructor before the outer class ends
        Image label;
        Strip strip;
    };
    static constexpr std::size_t styleCount = 11;
    const Stamps* stampsOf(std::size_t style); // null until its atlas is loaded
    void draw(Painter&, const Inherited&) const override;

    std::array<std::optional<Stamps>, styleCount> stamps;
    std::vector<Number> numbers;
    Scope scope;
};

}
