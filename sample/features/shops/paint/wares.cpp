/*
 * Paints item icons for the shop's wares, feathers and pills that differ in colour.
 */
#include "kit.h"

namespace {
Pictures wareIcons() {
    const std::pair<int, std::function<void(Canvas&)>> icons[] = {
        {619, [](Canvas& c) { kit::feather(c, material::jade); }},
        {620, [](Canvas& c) { kit::feather(c, material::blue); }},
        {621, [](Canvas& c) { kit::feather(c, material::violet); }},
        {1401, [](Canvas& c) { kit::rebirthPill(c, material::blue); }},
        {1402, [](Canvas& c) { kit::rebirthPill(c, material::red); }},
    };
    Pictures all;
    // The item number makes the picture's name, so 619 becomes `itemicon_619`; a new ware needs
    // just another entry above.
    for (const auto& [number, draw] : icons) all.push_back({"itemicons", "itemicon_" + std::to_string(number), 64, 64, draw, 4});
    return all;
}

const Painter paintsWareIcons{wareIcons};
}
