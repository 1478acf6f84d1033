/*
 * Goes through every row of the item table and expects a recexp1 other than zero on each piece of
 * equipment at a base position, up to QUALITY_SAINT.
 */
#include "engine/config/mydb_gamecfg.h"
#include "game/items/stItem.h"
#include "server/TestGuest.h"

#include <gtest/gtest.h>

namespace items {

TEST(SampleRecycling, PaysForEachPieceThatItTakes) {
    const Host host;
    for (const stItemBase& row : mydb_gamecfg::getme().item) {
        const bool isTaken = isEquip(row) && isBasePosition(row.subtype) && row.quality <= QUALITY_SAINT;
        EXPECT_FALSE(isTaken && row.recexp1 == 0) << row.id << ' ' << row.showname;
    }
}

}
