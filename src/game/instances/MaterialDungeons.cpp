/*
 * Rebuilds the list of dungeons from the server's JSON, where the key of each member gives the row
 * in the dialog.
 */
#include "game/instances/MaterialDungeons.h"

namespace instances {

void MaterialDungeons::replace(const Json& list) {
    std::vector<Dungeon> read;
    for (const auto& [place, entry] : list.members())
        read.push_back({.place = std::max(leadingInt(place), 1),
                        .index = entry.number("index"),
                        .name = entry.text("name"),
                        .caption = entry.text("name1"),
                        .openingLevel = entry.number("openlv"),
                        .entriesLeft = entry.number("leftcnt"),
                        .blocked = entry.number("caninto") > 0});
    // Swapped in only after the whole list is read; dungeons missing from the new list disappear.
    dungeons = std::move(read);
}

}
