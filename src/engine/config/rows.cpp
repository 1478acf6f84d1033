/*
 * Holds the conversions that need more than one plain cell: colours by number or class, numbered
 * columns, and lists nested in a single text.
 */
#include "engine/config/itemRows.h"
#include "engine/config/mapRows.h"

namespace {
constexpr u32 plainColor = 0xE9E0C3;
}

u32 getQualityColor(int quality) {
    constexpr std::array<u32, 6> colors{plainColor, 0x2ABA00, 0x00BDFF, 0xC158F2, 0xFF8A18, 0xFF8A18};
    return quality >= 1 && quality <= std::ssize(colors) ? colors[quality - 1] : plainColor;
}

u32 itemNameColor(std::string_view colorClass) {
    constexpr std::array<u32, 6> colors{0xF3F2E4, 0x00FF00, 0x1387EA, 0xC751F8, 0xFE7D2F, 0xFECB00};
    return colorClass.size() == 1 && colorClass[0] >= '1' && colorClass[0] <= '6' ? colors[colorClass[0] - '1'] : plainColor;
}

std::vector<stMinimapDoor> stMinimapDoor::list(std::string_view linkdata) {
    std::vector<stMinimapDoor> doors;
    // Skips empty parts: "东门#3#4|西门#5#6|" gives two doors.
    for (const std::string_view part : splitText(linkdata, '|'))
        if (const Fields<'#'> door{part}; !door.empty()) doors.push_back({door[0], door.number(1), door.number(2)});
    return doors;
}

std::array<int, 22> stMapUiConfig::switches() const {
    std::array<int, 22> all{};
    // Starts at 6 because the columns do. Elements 0 to 5 stay 0, so an index equals its column's
    // number.
    for (std::size_t i = 6; i < all.size(); ++i) all[i] = number("param" + std::to_string(i));
    return all;
}

std::vector<stSafeZone> stSafeZone::list(std::string_view zones) {
    std::vector<stSafeZone> all;
    for (const std::string_view part : splitText(zones, ',')) {
        const Fields<'#'> zone{part};
        const Fields<'&'> numbers{zone[1]};
        // A map without corners, such as "103", gets no zone, so looking it up finds nothing.
        if (numbers.empty()) continue;
        auto& corners = all.emplace_back(stSafeZone{zone.number(0)}).corners;
        // Takes the values in pairs. "5&5&6" gives (5, 5) and (6, 0), as a missing y reads as 0.
        for (std::size_t i = 0; i < numbers.size(); i += 2) corners.push_back({numbers.number(i), numbers.number(i + 1)});
    }
    return all;
}
