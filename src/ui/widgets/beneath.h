#pragma once

#include "engine/component/Q8Component.h"

// Moves a child behind the parent's other controls, but in front of its skin.
inline void putBeneath(Q8Component& parent, DisplayObject& child) {
    std::size_t index = 0;
    for (const DisplayObject* other : parent.children()) {
        if (other == &child) continue;
        if (dynamic_cast<const Q8Component*>(other)) break;
        ++index;
    }
    parent.addChildAt(child, index);
}
