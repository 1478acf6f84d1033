/*
 * Keeps each role's fight soul, a total level with eight positions, and answers the client's
 * requests about it. The tell functions turn this state into scripts for the client; upgrading
 * spends soul, while exchanges and slain bosses bring it in. The total rises first, and past 60
 * upgrades also raise the chosen position. When the role's strength is reckoned, addFightSoul adds
 * what the total and the open positions give. installFightSoul connects all of this to the realm.
 */
#include "features/character/server/fightSoul.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "features/combat/server/Arena.h"
#include "features/combat/server/Fighter.h"
#include "features/items/server/Belongings.h"
#include "game/hud/GameData.h"
#include "game/items/soulChains.h"

#include <cmath>

namespace character::server {

namespace {

constexpr int soulPositions = 8, advancedTotal = 60, lastSoulTotal = 80, soulOfExchange = 500, goldForSoul = 10'000;

struct FightSoul {
    // A given role starts at 58, two upgrades before the positions begin to matter; others start
    // at 0.
    explicit FightSoul(const SampleRole& role) : total(role.given ? advancedTotal - 2 : 0) {}

    int total, soul = 900;
    std::map<int, int> levels; // by position; a missing one isn't open yet

    // The client gets 999 as the level of a position that isn't open.
    int toldLevel(int position) const { return levels.contains(position) ? levels.at(position) : 999; }
    // Below a total of 60 the price is 200 everywhere. After that it depends on the position: 300
    // while it isn't open, 350 at level 1, 400 at level 2.
    int price(int position) const {
        if (total < advancedTotal) return 200;
        return 300 + 50 * (levels.contains(position) ? levels.at(position) : 0);
    }
    bool mayRaise(int position) const {
        if (position < 1 || position > soulPositions || total >= lastSoulTotal) return false;
        // Below 60 any of the eight positions will do, as just the total rises. From 60 on, a
        // position also needs the total found in its own text, numbers 31 to 38.
        return total < advancedTotal || total >= textNumber("fightSoulMsg", 30 + position);
    }
    void raise(int position) {
        // The comparison uses the total before the increase: going from 59 to 60 opens nothing,
        // going from 60 to 61 gives the position level 1. The levels therefore always add up to
        // the total above 60, at most 20.
        if (total++ >= advancedTotal) ++levels[position];
    }
    std::string fieldsOf(int position) const {
        return formatText(R"("lvl": %d, "addpro": 0, "curexp": 0, "maxexp": %d)", toldLevel(position), price(position));
    }
};

void tellSoulSummary(Visitor& visitor) {
    const FightSoul& own = visitor.role.state<FightSoul>();
    std::string levels;
    for (int position = 1; position <= soulPositions; ++position)
        levels += formatText(R"("%d": %d, )", position, own.toldLevel(position));
    visitor.script(formatText(R"(equipStrenLvls`6`{%s"totallvl": %d})", levels, own.total));
}

void tellSoulPanel(Visitor& visitor) {
    const FightSoul& own = visitor.role.state<FightSoul>();
    std::string positions;
    for (int position = 1; position <= soulPositions; ++position)
        positions += formatText(R"(%s"%d": {%s})", position > 1 ? ", " : "", position, own.fieldsOf(position));
    visitor.script(formatText(R"(opendialog`characterDialog`201`{"wstab": {%s}, "totallvl": %d, "curexp": %d, "maxexp": %d, )"
                              R"("exchangetab": {"exp": %d, "gold": %d, "soul": %d}})",
                              positions, own.total, own.soul, own.price(1), combat::server::experienceOfExchange, goldForSoul,
                              soulOfExchange));
}

void tellSoulPosition(Visitor& visitor, const Fields<','>& arguments) {
    const FightSoul& own = visitor.role.state<FightSoul>();
    const int position = arguments.number(0);
    visitor.script(formatText(R"(opendialog`characterDialog`202`{"pos": %d, %s, "totallvl": %d, "cursoul": %d})", position,
                              own.fieldsOf(position), own.total, own.soul));
}

// The total level gives fixed values. Each open position also gives a percentage of the values of the equipment worn there.
void addFightSoul(Visitor& visitor, items::Properties& strength) {
    using namespace items;
    // The row for job and total is added in full: the least amount goes to the lower property of a
    // range and the most to the upper one.
    const FightSoul& own = visitor.role.state<FightSoul>();
    const int job = visitor.role.info.Feature.job;
    const stFightSoul& row = mydb_gamecfg::getme().fightSoul(job, own.total);
    const std::tuple<PropRange, int, int> ranges[] = {{attackRange(job), row.aminattk, row.amaxattk},
                                                      {rangeOf(PROP_INDEX_MAXAC), row.amindef, row.amaxdef},
                                                      {rangeOf(PROP_INDEX_MAXMAC), row.aminmdef, row.amaxmdef}};
    for (const auto& [range, least, most] : ranges) {
        strength[std::size_t(range.floor)] += least;
        strength[std::size_t(range.ceil)] += most;
    }
    // Positions that aren't open have no entry in the map and so add nothing here.
    for (const auto& [slot, level] : own.levels) {
        const int first = hud::GameData::transRealPos(slot);
        // The bool counts as 0 or 1, so a position whose slot is the left of a pair covers both
        // slots and any other just one.
        for (int position = first; position <= first + isLeftOfPair(first); ++position) {
            const stItem* worn = visitor.role.state<items::server::Belongings>().at(TYPE_EQUIP, position);
            const stItemEffect* effect = worn ? effectFor(worn->row(), job) : nullptr;
            // An empty slot, or equipment without an effect for this job, gives nothing.
            if (!effect) continue;
            // The factor is a percentage of the item's own value: a value of 200 with a factor of
            // 5 adds 10.
            for (const auto& [range, least, most] : ranges)
                for (const int property : {range.floor, range.ceil})
                    strength[std::size_t(property)] +=
                        std::llround(getValue(*effect, property) * getFightSoulFactor(level) / 100);
        }
    }
}

void upgradeSoul(Visitor& visitor, const Fields<','>& arguments) {
    FightSoul& own = visitor.role.state<FightSoul>();
    const int position = arguments.number(0);
    // A refused upgrade changes nothing and sends no answer.
    if (!own.mayRaise(position) || own.soul < own.price(position)) return;
    // The price must be taken before raising, because raising changes it: at a total of 59 it is
    // 200, and afterwards 300.
    own.soul -= own.price(position);
    own.raise(position);
    tellSoulPosition(visitor, arguments);
    // The new level changes the strength, so the client needs its ability figures again.
    combat::server::tellAbility(visitor);
}

void exchangeSoul(Visitor& visitor, const Fields<','>&) {
    FightSoul& own = visitor.role.state<FightSoul>();
    // Tested before the payment, so a role with a full total isn't charged.
    if (own.total >= lastSoulTotal) return visitor.notice("战魂已圆满，无需兑换");
    if (!combat::server::payForExchange(visitor, goldForSoul)) return;
    own.soul += soulOfExchange;
    tellSoulPanel(visitor);
}

// In answer files, `fightsoul TOTAL` upgrades the positions in turn until the total level is TOTAL.
bool raiseSoulTo(Visitor& visitor, const Fields<' '>& words) {
    FightSoul& own = visitor.role.state<FightSoul>();
    // Positions follow each other from 1 to 8, and one that may not be raised yet is passed over.
    // No soul is spent. A target above 80 counts as 80, and one below the present total changes
    // nothing.
    for (int turn = 0; own.total < std::min(words.number(0), lastSoulTotal); ++turn)
        if (const int position = turn % soulPositions + 1; own.mayRaise(position)) own.raise(position);
    tellSoulSummary(visitor);
    return true;
}

}

void installFightSoul(Realm& realm) {
    ScriptAnswers& answers = realm.answers;
    answers.onRequest("sendWarSoulLevel", [](Visitor& visitor, const Fields<','>&) { tellSoulSummary(visitor); });
    answers.onRequest("warSoulPanel", [](Visitor& visitor, const Fields<','>&) { tellSoulPanel(visitor); });
    answers.onRequest("updatelWarSoulPanel", tellSoulPosition);
    answers.onRequest("upgradeWarSoul", upgradeSoul);
    answers.onRequest("exchangeWarSoulExp", exchangeSoul);
    answers.addWord("fightsoul", 1, raiseSoulTo);
    // The texts "hunli" contain the same amounts.
    realm.listen(realm.state<combat::server::Arena>().slain, [](Visitor& winner, int monster, MapPlace) {
        // Bosses give ten times their level, so one of level 50 brings 500 soul. Other monsters
        // give none.
        const stMonsterInfo& row = mydb_gamecfg::getme().monster(monster);
        if (row.isboss) winner.role.state<FightSoul>().soul += row.level * 10;
    });
    // Without this link the levels would be shown and paid for but add nothing to the role's
    // strength.
    realm.listen(realm.state<items::server::Hooks>().strengthDue, addFightSoul);
}

}
