#pragma once

#include "engine/component/Q8Component.h"

// The frame around the selected row of a list or tree. It is made of the pictures selectrect_1 to selectrect_9, in reading order;
// the corners keep their size and the others stretch.
class SelectionFrame final : public Q8Component {
public:
    SelectionFrame();
    void surround(Q8Component& row);

private:
    void addtexture() override;
    void onResized() override;

    std::array<Image, 9> pieces;
};
