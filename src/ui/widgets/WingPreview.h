#pragma once

#include "engine/component/Q8Component.h"
#include "engine/display/AtlasHandle.h"

// Shows a pair of beating wings at full size in the middle of the holder, which takes no touches.
class WingPreview final : public Q8Component {
public:
    explicit WingPreview(Q8Component& holder, float belowCentre = 0);

    void setLook(int); // 0: nothing shows
    int look() const { return shown; }

private:
    void showFrame();

    const Point middle; // of the picture, in the holder
    AtlasHandle pack;
    Image image;
    int shown = 0, frame = 1;
};
