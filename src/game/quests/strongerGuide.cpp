/*
 * Builds the guide's groups of links for a level from the config text. suggestAt picks the groups
 * and offers decides on each entry, using the server's settings and the markers in the player's
 * settings. Asking is not free of effects: offers may set a marker and send the settings.
 */
#include "game/quests/strongerGuide.h"

#include "engine/config/BdfManager.h"
#include "engine/network/names.h"
#include "game/settings/UserSettings.h"

namespace quests {

namespace {

void remember(const std::string& flag) {
    UserSettings::getme().setMarker(flag);
    UserSettings::getme().send();
}

bool offers(const Json& entry, int level) {
    const std::string flag = entry.text("serverflag", "");
    if (!wire::GetValue(settinginfo(), flag)) return false;
    const bool isMarked = UserSettings::getme().marker(flag);
    // With showlv 60, reaching 60 sets the marker, and the entry stays after a fall to 58. If both
    // keys are present, showlv wins.
    if (entry.has("showlv")) {
        const bool isDue = level >= entry.number("showlv");
        if (isDue && !isMarked) remember(flag);
        return isDue || isMarked;
    }
    if (!entry.has("hidelv")) return false;
    // With hidelv 60 the entry is still offered at 60; at 61 it is marked and stays hidden even if
    // the level drops again.
    const bool hasExpired = level > entry.number("hidelv");
    if (hasExpired) remember(flag);
    return !hasExpired && !isMarked;
}

}

std::vector<Suggestions> suggestAt(int level) {
    constexpr int countEntry = 99, firstGroup = 100;
    const auto isMarked = [](const Json& entry) { return UserSettings::getme().marker(entry.text("serverflag", "")); };

    std::vector<Suggestions> shown;
    for (int i = 0; i < textNumber("strongerguide", countEntry); ++i) {
        const Json group = textJson("strongerguide", firstGroup + i);
        const std::vector<Json> entries = group.list("content");
        // One marked entry keeps the group open below its minimum level.
        if (level < group.number("minlv", 0) && std::ranges::none_of(entries, isMarked)) continue;
        shown.push_back({.title = group.text("title", "")});
        for (const Json& entry : entries)
            if (offers(entry, level)) shown.back().links.push_back({entry.text("dis", ""), entry.text("params", "")});
    }
    return shown;
}

}
