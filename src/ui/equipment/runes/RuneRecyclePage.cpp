/*
 * Shows how many spare runes each recycling group has, and orders the recycling of one group or of
 * all. draw() counts again from the carried and worn runes when the page is shown or the item
 * store changes.
 */
#include "ui/equipment/runes/RuneRecyclePage.h"

#include "game/equipment/runes.h"
#include "game/items/ItemStore.h"
#include "game/script/orders.h"

namespace equipment {

namespace {

// `button` is a control id, `name` is the key in `byGroup`, and `argument` goes to the server.
struct RecycleGroup {
    int button;
    const char* name;
    int argument;
};
// The server has no group for the second rebirth.
constexpr RecycleGroup recycleGroups[] = {{78, "lvl70", 0}, {79, "rlvl1", 1},  {80, "rlvl3", 3}, {81, "rlvl4", 4},
                                          {82, "rlvl5", 5}, {83, "rlvl6", 6},  {84, "rlvl7", 7}, {85, "rlvl8", 8},
                                          {86, "rlvl9", 9}, {87, "rlvl10", 10}};
// Sent in place of a group's argument, so it must differ from all of those.
constexpr int everyGroup = -1;

}

RuneRecyclePage::RuneRecyclePage(Q8Dialog& frame, RuneLists& lists) : Page(frame, {.name = "recycle"}), lists(lists) {
    // The captured reference stays valid because the table is static.
    for (const RecycleGroup& group : recycleGroups)
        get<Q8Button>(group.button).onTap([&group] { order("runeRecycle", group.argument); });
    get<Q8Button>(88).onTap([] { order("runeRecycle", everyGroup); });
    redraw.on(items::ItemStore::getme().changed);
}

void RuneRecyclePage::onShow() {
    lists.showBagAlone();
    redraw.now();
}

void RuneRecyclePage::draw() {
    if (!isShown()) return;
    SpareRunes spare = spareRunes(carriedRunes(), wornRunes());
    for (const RecycleGroup& group : recycleGroups) {
        const int count = spare.byGroup[group.name];
        Q8Button& button = get<Q8Button>(group.button);
        button.formatText(count);
        button.setEnabled(count > 0);
    }
    yield.setText(toText(spare.essence));
}

}
