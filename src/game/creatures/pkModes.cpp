/*
 * Decides whom an attack mode spares by looking up one row of a table of rules. A row holds
 * separate rules for automatic hunting, for attacks and for the warning; they compare two
 * `Allegiance` values, except `atHome`, which asks the current map instead. The public functions
 * reach the table through `rowOf`, so an unknown mode number is harmless to them.
 */
#include "game/creatures/pkModes.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/Player.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"

using namespace enumCreature;

namespace {

using Spares = bool (*)(const Allegiance& own, const Allegiance& other);

bool nobody(const Allegiance&, const Allegiance&) { return false; }
bool everybody(const Allegiance&, const Allegiance&) { return true; }
bool atHome(const Allegiance&, const Allegiance&) { return !gamemap::getme().BoKuafuMap(); }
bool sameTeam(const Allegiance& own, const Allegiance& other) { return own.team == other.team; }
bool teamMates(const Allegiance& own, const Allegiance& other) { return own.team != 0 && sameTeam(own, other); }
bool sameGuild(const Allegiance& own, const Allegiance& other) { return own.guild == other.guild; }
bool guildMates(const Allegiance& own, const Allegiance& other) { return own.guild != 0 && sameGuild(own, other); }
bool sameCamp(const Allegiance& own, const Allegiance& other) { return own.camp == other.camp; }
bool theGood(const Allegiance&, const Allegiance& other) { return !other.isEvil; }

struct PkModeRow {
    enum Use { unused, byServer, chosen } use;
    Spares huntSpares, attackSpares, warning;
    int warningText = 0; // an entry of the text section "system"
};
// The mode number is the index, so the order matters. Hunting and attacking can differ: for two
// players with team 0, `sameTeam` spares the other one from hunting, but `teamMates` lets an
// attack through.
constexpr PkModeRow rows[] = {
    // in the order of `PkModel`
    {PkModeRow::chosen, everybody, everybody, atHome, 217},      // peace
    {PkModeRow::chosen, sameTeam, teamMates, teamMates, 216},    // team
    {PkModeRow::chosen, sameGuild, guildMates, guildMates, 215}, // guild
    {PkModeRow::unused, sameCamp, nobody, nobody},               // guild war
    {PkModeRow::unused, nobody, nobody, nobody},                 // class
    {PkModeRow::chosen, nobody, theGood, nobody},                // good and evil
    {PkModeRow::chosen, nobody, nobody, nobody},                 // all
    {PkModeRow::byServer, nobody, nobody, everybody, 253}        // safe zone
};
// Notices a missing row, but not two swapped ones.
static_assert(std::size(rows) == PKMODEL_SAFEMODE + 1);

// A number outside the table, such as -1 or 8, gets a row that spares nobody, warns of nothing and
// is neither chosen nor shown.
const PkModeRow& rowOf(int mode) {
    static constexpr PkModeRow unknown{PkModeRow::unused, nobody, nobody, nobody};
    return mode >= 0 && mode < std::ssize(rows) ? rows[mode] : unknown;
}

}

Allegiance Allegiance::of(const BaseCreature& creature) {
    // Null for a creature that isn't a `Player`, which therefore never counts as evil.
    const auto* human = dynamic_cast<const Player*>(&creature);
    return {creature.groupId(), creature.guildId(), creature.guildWarId(), human && human->pkValue() > 0};
}

bool huntSpares(int pkMode, Allegiance own, Allegiance other) { return rowOf(pkMode).huntSpares(own, other); }

bool attackSpares(int pkMode, Allegiance own, Allegiance other) {
    // Camp 0 means no camp; without this test, two creatures without one would be allies.
    const bool isAlly = own.camp != 0 && sameCamp(own, other); // in every mode
    return isAlly || rowOf(pkMode).attackSpares(own, other);
}

void warnOfPkMode(int pkMode, Allegiance own, Allegiance other) {
    if (rowOf(pkMode).warning(own, other)) notice(text("system", rowOf(pkMode).warningText));
}

bool canChoosePkMode(int pkMode) { return rowOf(pkMode).use == PkModeRow::chosen; }
bool isPkModeShown(int pkMode) { return rowOf(pkMode).use != PkModeRow::unused; }
