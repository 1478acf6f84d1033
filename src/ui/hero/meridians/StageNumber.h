#pragma once

#include "engine/component/Q8Panel.h"

namespace hero {

// A stage of the meridians in Chinese numerals, written downwards and closed by the word for "stage".
class StageNumber {
public:
    struct Sign {
        std::string picture;
        float y = 0;
        bool operator==(const Sign&) const = default;
    };
    static std::vector<Sign> signsOf(int stage); // a stage above 100 has only the closing word

    explicit StageNumber(Q8Component& holder);
    void show(int stage);

private:
    std::array<Q8Panel, 4> panels;
};

}
