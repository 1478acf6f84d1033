#pragma once

#include "engine/component/Q8Panel.h"

namespace hero {

// A stage of the meridians in Chinese numerals, written from top to bottom.
class StageNumber {
public:
    struct Sign {
        std::string picture;
        float y = 0;
        bool operator==(const Sign&) const = default;
    };
    static std::vector<Sign> signsOf(int stage); // above 100, only the word for "stage"

    explicit StageNumber(Q8Component& holder);
    void show(int stage);

private:
    std::array<Q8Panel, 4> panels;
};

}
