#pragma once

#include "engine/component/Q8Panel.h"
#include "engine/display/AtlasHandle.h"

namespace equipment {

// A large picture of a piece of legend equipment. Weapons and clothes are animated.
class LegendPreview final : public Scope {
public:
    LegendPreview(Q8Panel& holder, Q8Panel& qualityFrame);

    struct Piece {
        int position = 0; // for a right bracelet or ring, pass the left one's position
        int itemId = 0;   // 0: shows nothing
        int level = 0;
        bool framed = true;
    };
    void show(const Piece&);

private:
    bool isAnimated() const;
    void showFrame();
    void place(Image&, const std::string& name);

    Q8Panel& holder;
    Q8Panel& qualityFrame;
    Image picture, glow;
    AtlasHandle pack;
    Piece shown;
    int frame = 1;
};

}
