/*
 * Finds the text for the day's stage and reads its two sides, parted by "^", as lists of prizes.
 */
#include "game/shops/TreasurePreviews.h"

#include "engine/config/BdfManager.h"

namespace shops {

TreasurePreviews TreasurePreviews::ofDay(int day) {
    constexpr int firstStageText = 100;
    constexpr int lastDayOfStage[] = {1, 3, 7, 14, 35};
    // Counts the stages that are over: day 8 is past 1, 3 and 7, which gives text 103. From day 36
    // it is 105.
    const int stage = int(std::ranges::count_if(lastDayOfStage, [day](int last) { return day > last; }));
    const Fields<'^'> sides{text("treasure", firstStageText + stage)};
    return {readPrizes(sides[0]), readPrizes(sides[1])};
}

items::Rewards readPrizes(std::string_view entries) {
    items::Rewards prizes;
    for (const std::string& entry : Fields<'+'>{entries}) {
        const Fields<'='> prize{entry};
        if (!entry.empty()) prizes.push_back({prize.number(0), prize.number64(1)});
    }
    return prizes;
}

}
