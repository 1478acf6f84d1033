#pragma once

#include "engine/component/Q8Component.h"

// The frame around the chosen row of a list or a tree, from the nine pictures of "selectrect" in reading order: the corners keep
// their size, the others stretch.
class SelectionFrame final : public Q8Component {
public:
    SelectionFrame();
    void surround(Q8Component& row);

private:
    void addtexture() override;
    void onResized() override;

    std::array<Image, 9> pieces;
};
