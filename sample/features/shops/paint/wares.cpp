#include "kit.h"

namespace {
void feather(Canvas& c, const Ramp& vane) {
    c.oval(35, 28, 28, 10, -50);
    kit::carve(c, vane, 4, 0.7);
    c.oval(29, 35, 32, 1.4, -50).fill(paint::cream);
}

void rebirthPill(Canvas& c, const Ramp& stuff) {
    c.circle(32, 32, 22).glow(pick(stuff, 0.6), 4, 1).relief(stuff, 10, 0.55);
    c.text(serif, 24, {32, 32}, "转").shadow(paint::black, 1.5, 0, 1).fill(paint::cream);
}

Pictures wareIcons() {
    const std::pair<int, std::function<void(Canvas&)>> icons[] = {
        {619, [](Canvas& c) { feather(c, material::jade); }},     {620, [](Canvas& c) { feather(c, material::blue); }},
        {621, [](Canvas& c) { feather(c, material::violet); }},   {1401, [](Canvas& c) { rebirthPill(c, material::blue); }},
        {1402, [](Canvas& c) { rebirthPill(c, material::red); }},
    };
    Pictures all;
    for (const auto& [number, draw] : icons) all.push_back({"itemicons", "itemicon_" + std::to_string(number), 64, 64, draw, 4});
    return all;
}

const Painter paintsWareIcons{wareIcons};
}
