/*
 * Checks the choice functions and the rules for sparing players with tables, one row per case. The
 * functions get all they need as arguments, so no game has to be set up. Each loop reports the
 * row's index, and a failure doesn't stop the rows after it.
 */
#include "game/combat/autoplay/attackChoice.h"
#include "game/creatures/pkModes.h"

#include <gtest/gtest.h>

namespace {

using namespace combat;
using namespace enumCreature;

TEST(AttackChoice, OfTheWarrior) {
    using enum Attack::Kind;
    // `me` stays at {0, 0}, so each target is also the offset from the warrior. Several rows arm
    // more than one skill to check the order of preference: with all four ready at one step, 1004
    // wins; without the fire blow, 1007 does.
    const std::pair<WarriorSituation, Attack> cases[] = {
        {{.target = {1, 1}, .steps = 1}, {hit, 1000}},
        {{.target = {1, 0}, .steps = 1, .pierce = true, .sweep = true, .fireBlow = true, .heavyBlow = true}, {hit, 1004}},
        {{.target = {1, 0}, .steps = 1, .pierce = true, .sweep = true, .heavyBlow = true}, {hit, 1007}},
        {{.target = {1, 0}, .steps = 1, .pierce = true, .sweep = true, .monstersInFront = 2}, {hit, 1003}},
        {{.target = {1, 0}, .steps = 1, .pierce = true, .sweep = true, .monstersInFront = 1}, {hit, 1001}},
        {{.target = {1, 0}, .steps = 1, .pierce = true, .sweep = true, .monsterTwoAhead = true, .monstersInFront = 3},
         {hit, 1001}},
        {{.target = {1, 0}, .steps = 1, .sweep = true}, {hit, 1003}},
        {{.target = {0, 0}, .fireBlow = true}, {step, 0, {-1, 1}}},
        {{.target = {4, -4}, .steps = 4, .heavyBlow = true}, {hit, 1007}},
        {{.target = {5, 0}, .steps = 5, .heavyBlow = true}, {pursue}},
        {{.target = {2, 1}, .steps = 2, .pierce = true, .heavyBlow = true}, {pursue}},
        {{.target = {2, 2}, .steps = 2, .pierce = true, .wayIsFree = true}, {hit, 1001}},
        {{.target = {2, 2}, .steps = 2, .pierce = true, .fireBlow = true, .wayIsFree = true}, {step, 0, {1, 1}}},
        {{.target = {2, 2}, .steps = 2, .pierce = true, .fireBlow = true}, {hit, 1001}},
        {{.target = {0, 2}, .steps = 2}, {closeIn}}};
    // `row` must be a reference, since its address minus the start of the array gives the index.
    for (const auto& row : cases) EXPECT_EQ(warriorChoice(row.first), row.second) << "row " << &row - cases;
}

TEST(AttackChoice, OfTheCasters) {
    using enum Attack::Kind;
    // The three helpers differ in two flags. If the choice falls to the usual spell, near leads to
    // a cast, far to closing in and cooling to waiting.
    const auto near = [](int skill) { return SpellOption{skill, true, true}; };
    const auto far = [](int skill) { return SpellOption{skill, true, false}; };
    const auto cooling = [](int skill) { return SpellOption{skill, false, true}; };
    // A far poison still beats a near usual spell, so the taoist closes in; the mage instead
    // passes over a far fire rain.
    const std::pair<Attack, Attack> cases[] = {{mageChoice({near(2006), near(2005), near(2002), true}), {cast, 2006}},
                                               {mageChoice({far(2006), near(2005), near(2002), true}), {cast, 2005}},
                                               {mageChoice({cooling(2006), near(2005), near(2002), false}), {cast, 2002}},
                                               {mageChoice({far(2006), far(2005), far(2002), true}), {closeIn}},
                                               {mageChoice({far(2006), cooling(2005), cooling(2002), true}), {wait}},
                                               {taoistChoice({near(3001), near(3002), false}), {cast, 3001}},
                                               {taoistChoice({far(3001), near(3002), false}), {closeIn}},
                                               {taoistChoice({near(3001), near(3002), true}), {cast, 3002}},
                                               {taoistChoice({cooling(3001), far(3002), false}), {closeIn}},
                                               {taoistChoice({near(3001), cooling(3002), true}), {wait}}};
    for (const auto& row : cases) EXPECT_EQ(row.first, row.second) << "row " << &row - cases;
}

TEST(PkRules, TheHuntAndTheAttackSpareDifferentPlayers) {
    // In the short form, the values are team, guild, camp and evil, so {4, 7} is team 4 and guild
    // 7. Empty braces are a player without any of them.
    const struct {
        PkModel mode;
        Allegiance own, other;
        bool byHunt, byAttack;
    } cases[] = {{PKMODEL_PEACEMODE, {}, {1, 2, 3, true}, true, true},
                 {PKMODEL_TEAMMODE, {}, {}, true, false},
                 {PKMODEL_TEAMMODE, {.team = 4}, {.team = 4}, true, true},
                 {PKMODEL_TEAMMODE, {4, 7}, {5, 7}, false, false},
                 {PKMODEL_GUILDMODE, {}, {}, true, false},
                 {PKMODEL_GUILDMODE, {.guild = 7}, {.guild = 7}, true, true},
                 {PKMODEL_GUILDMODE, {4, 7}, {4, 8}, false, false},
                 {PKMODEL_GUILDWARMODE, {}, {}, true, false},
                 {PKMODEL_GUILDWARMODE, {.camp = 1}, {.camp = 2}, false, false},
                 {PKMODEL_GOODANDEVILMODE, {}, {}, false, true},
                 {PKMODEL_GOODANDEVILMODE, {}, {.isEvil = true}, false, false},
                 {PKMODEL_ALLTHEMODE, {.camp = 1}, {.camp = 1}, false, true},
                 {PKMODEL_ALLTHEMODE, {4, 7}, {4, 7}, false, false}};
    for (const auto& row : cases) {
        // Neither rule includes the other: between players without a team, team mode spares in the
        // hunt only, while the good-and-evil mode spares a player who isn't evil from the attack
        // only.
        EXPECT_EQ(huntSpares(row.mode, row.own, row.other), row.byHunt) << "row " << &row - cases;
        EXPECT_EQ(attackSpares(row.mode, row.own, row.other), row.byAttack) << "row " << &row - cases;
    }
}

}
