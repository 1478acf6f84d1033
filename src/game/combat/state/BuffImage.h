#pragma once

#include "engine/display/Image.h"
#include "engine/runtime/Scope.h"

namespace combat {

// Icons under the main player's health bar: the temporary buffs of passive skills, at most the four oldest. Needs a `WorldScene`.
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
