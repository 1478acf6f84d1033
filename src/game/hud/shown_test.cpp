/*
 * Tests `whatShows` with a table, in which each case gives a situation, one field of `Shown` and
 * the value expected there. The rows that the cases point to are built first and must outlive the
 * table, as a `Situation` holds just a pointer. Fields that a case leaves out keep the defaults of
 * `Situation`, such as open icons and level 0.
 */
#include "engine/config/mapRows.h"
#include "game/hud/shown.h"

#include <gtest/gtest.h>

namespace hud {
namespace {

TEST(WhatShows, FollowsTheMapItsRowTheLevelAndTheHolds) {
    // `row{}` zeroes the switches that aren't listed. A blank row therefore differs from no row at
    // all: it hides the quest area, which a null row shows.
    const auto rowWith = [](std::initializer_list<std::pair<std::size_t, int>> switches) {
        stMapUiConfig row{};
        for (const auto& [param, value] : switches) row.param[param] = value;
        return row;
    };
    // The first number of each pair is the position in `param`: 9 for the icons button, 10 for the
    // quest area, 18 for a battlefield.
    const stMapUiConfig blank = rowWith({}), usual = rowWith({{10, 1}}), forcedButton = rowWith({{9, 1}}),
                        noButton = rowWith({{9, 2}}), battlefield = rowWith({{18, 1}});
    const struct {
        Situation situation;
        // A pointer to a member lets each case pick the one block it checks.
        bool Shown::*block;
        bool shows;
    } cases[] = {
        {{.map = 7}, &Shown::questArea, true},
        {{.map = 7, .row = &blank}, &Shown::questArea, false},
        {{.map = 7, .row = &usual}, &Shown::questArea, true},
        {{.map = 1311, .row = &usual}, &Shown::questArea, false},
        {{.map = 7, .questAreaHeld = true}, &Shown::questArea, false},
        {{.map = 4012}, &Shown::usualBlocks, false},
        {{.map = 4012}, &Shown::chatStrip, false},
        {{.map = 7, .barIsOut = true}, &Shown::chatStrip, false},
        {{.map = 4012, .row = &blank}, &Shown::iconsButton, false},
        {{.map = 4012, .row = &forcedButton}, &Shown::iconsButton, true},
        {{.map = 7, .row = &blank}, &Shown::iconsButton, true},
        {{.map = 7, .row = &noButton}, &Shown::iconsButton, false},
        {{.map = 7, .iconsHeld = true}, &Shown::icons, false},
        {{.map = 7, .level = 49}, &Shown::offlineButton, false},
        {{.map = 7, .level = 50}, &Shown::offlineButton, true},
        {{.map = 7, .row = &battlefield, .level = 50}, &Shown::offlineButton, false},
        {{.map = 7, .row = &battlefield}, &Shown::shopButton, false},
        {{.map = 3031}, &Shown::huntButton, false},
        {{.level = 99}, &Shown::cleanScreenButton, false},
        {{.level = 10, .cleanScreenLevel = 10}, &Shown::cleanScreenButton, true},
    };
    // `c` must be a reference into the array, since the index printed for a failed case is
    // computed from its address.
    for (const auto& c : cases) EXPECT_EQ(whatShows(c.situation).*c.block, c.shows) << &c - cases;
}

}
}
