#pragma once

#include "engine/display/Image.h"
#include "engine/runtime/Scope.h"

namespace combat {

// The icons of the main player's passive skills whose buffs run out, under its bars: the four oldest. Needs the map's scene.
class BuffImage final : public DisplayObject, public One<BuffImage, Lifetime::map> {
public:
    BuffImage();

    std::vector<int> shownBuffs() const;
    Rect bounds() const override { return {}; }

private:
    struct Slot {
        int buffId = 0;
        Image buffImage;
    };
    void layOut();
    void draw(Painter&, const Inherited&) const override;

    std::array<Slot, 4> slots;
    std::optional<Scope> untilOneEnds;
    Scope scope;
};

}
