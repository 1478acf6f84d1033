/*
 * Chooses between the city's tab and those of the races, by their hints.
 */
#include "game/events/firstOpeningTab.h"

namespace events {

std::string_view firstOpeningTab(const hints::Hints& hints) {
    constexpr std::string_view royalCity = "lcjb", races[] = {"djjj", "yxdj", "gyjj", "lhjj", "gzjj", "hsjj", "xfjj"};
    const hints::Hints ofCity = hints.about(royalCity);
    // Yielding only lowers the city's rank: it is still returned if no race is hinted.
    const bool cityYields = ofCity.available() > 0 && ofCity.sum() <= 0; // its hint has no count, so the races come first
    if (!ofCity.entries.empty() && !cityYields) return royalCity;
    // The order of `races` decides, not that of the hints.
    const auto hinted =
        std::ranges::find_if(races, [&hints](std::string_view race) { return !hints.about(race).entries.empty(); });
    if (hinted != std::end(races)) return *hinted;
    return cityYields ? royalCity : "";
}

}
