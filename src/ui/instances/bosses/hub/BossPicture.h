#pragma once

#include "engine/component/Q8Panel.h"

namespace instances {

// The full-size picture of a boss. It appears when the atlas of all bosses has loaded.
class BossPicture {
public:
    static constexpr float DEFALUT_SCALE = 1.5f;
    explicit BossPicture(Q8Panel& frame);

    void show(int dressId);
    void clear();

private:
    void draw();

    Q8Panel& frame;
    AtlasHandle atlas;
    Image image;
    std::optional<int> dress;
};

}
