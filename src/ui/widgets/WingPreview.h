#pragma once

#include "engine/component/Q8Component.h"
#include "engine/display/AtlasHandle.h"

// A pair of wings at full size, beating in eight frames in the middle of the holder, which takes no touches from then on. It
// stands still while it is off the screen.
//
//     WingPreview wings{get<Q8Panel>(656), 30};
//     wings.setLook(row.looks + tier);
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
