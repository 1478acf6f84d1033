#pragma once

#include "engine/component/Q8Panel.h"
#include "engine/display/AtlasHandle.h"

namespace equipment {

// A large picture of a legend piece in the middle of its holder. Weapon and clothes have an animation of six pictures for each
// item. The other positions have one still picture, with a border and a glow for each level.
class LegendPreview final : public Scope {
public:
    LegendPreview(Q8Panel& holder, Q8Panel& qualityFrame);

    struct Piece {
        int position = 0; // as `foldedPosition` returns it
        int itemId = 0;   // 0: nothing shows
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
