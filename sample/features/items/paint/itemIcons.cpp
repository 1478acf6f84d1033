#include "kit.h"

namespace {
void unknownItem(Canvas& c) {
    c.text(serif, 40, {32, 32}, "?").shadow(faded(paint::black, 0.8), 2).relief(material::iron, 2, 0.6);
}

Pictures itemIcons() {
    using namespace kit;
    struct Icon {
        int number; // as the item table names it
        std::function<void(Canvas&)> draw;
    };
    const std::vector<Icon> table{
        {0, unknownItem},
        {1, [](Canvas& c) { potion(c, material::red); }},
        {2, [](Canvas& c) { potion(c, material::blue); }},
        {3, [](Canvas& c) { sword(c, material::silver); }},
        {4, staff},
        {5, fan},
        {6, armour},
        {7, [](Canvas& c) { robe(c, material::blue); }},
        {8, [](Canvas& c) { robe(c, material::jade); }},
        {9, helmet},
        {10, boots},
        {11, ring},
        {12, necklace},
        {13, shield},
        {14, crystal},
        {15, scroll},
        {16, book},
        {17, coins},
        {18, ingot},
        {19, key},
        {20, chest},
    };
    Pictures all;
    for (const Icon& icon : table) all.push_back({"itemicons", "itemicon_" + std::to_string(icon.number), 64, 64, icon.draw, 4});
    return all;
}

const Painter paintsItemIcons{itemIcons};
}
