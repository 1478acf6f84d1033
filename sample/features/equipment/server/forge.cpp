/*
 * Keeps the strengthening levels and soul stones of the player and his hero, and handles the
 * requests to show, raise and activate them and to advance legend equipment. A request names a
 * side and a position, positionIn or stoneIn turns them into a place in the role's Forged state,
 * and a cost struct or function gives the price. trade must accept the price before anything is
 * raised; then the client is told. addForged turns the same state into properties whenever
 * strength is worked out. installForge ties the handlers to requests and hooks.
 */
#include "features/equipment/server/forge.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "features/equipment/server/rules.h"
#include "features/hero/server/Companions.h"
#include "game/equipment/forgeBonuses.h"
#include "game/items/soulChains.h"

namespace equipment::server {

namespace {

using namespace items;
using ForgeArguments = Fields<','>;

// What the player has forged for himself (side 0) and for his hero (side 1).
struct Forged {
    // Soul stones may be raised only where hasStones is set; strengthening does not need it. A
    // level of 0 means nothing has been forged yet.
    struct Position {
        int level = 0, progress = 0;
        bool hasStones = false;
        std::array<int, MAX_SOUL_STONE_POS> stones{};
    };
    // A role that is not `given` keeps all zeros, and so does the hero's side in either case.
    // `levels` needs an entry for every base position.
    explicit Forged(const SampleRole& role) {
        if (!role.given) return;
        constexpr int levels[] = {5, 6, 8, 7, 5, 4, 17, 5, 3, 0};
        for (std::size_t i = 0; i < sides[0].size(); ++i) sides[0][i] = {.level = levels[i], .hasStones = i < EQUIP_RING_RIGHT};
        // Must follow the loop, which replaces whole positions and would clear the stones again.
        // Stones left out of a list are 0.
        sides[0][EQUIP_WEAPONS].stones = {6, 6, 5, 5, 5, 5};
        sides[0][EQUIP_CLOTHES].stones = {3, 3, 2};
        sides[0][EQUIP_HEADDRESS].stones = {1, 1};
    }
    std::array<std::array<Position, MAX_BASE_EQUIP_COUNT>, 2> sides;
    // Counts paid attempts at strengthening, over all positions and both sides together;
    // strengthen derives failure from it.
    int tries = 0;
};

// `asked` begins with the side and the position.
Forged::Position* positionIn(Visitor& visitor, const ForgeArguments& asked) {
    // The position comes from the client and is used as an index below, so it is tested first;
    // callers must expect null. Any side other than 0 means the hero.
    if (!isBasePosition(asked.number(1))) return nullptr;
    return &visitor.role.state<Forged>().sides[asked.number(0) != 0][std::size_t(asked.number(1))];
}

std::string listOfPositions(const std::function<std::string(std::size_t)>& entry) {
    std::string list;
    for (std::size_t position = 0; position < MAX_BASE_EQUIP_COUNT; ++position)
        list += (position > 0 ? "," : "") + entry(position);
    return '[' + list + ']';
}

// Adds only the effect of the highest step that `level` reaches.
void addChain(Properties& strength, const Chain& chain, int level) {
    // Looks for the first step above `level` and uses the one before it, so the chain must be
    // sorted by rising lvl. With steps at 5, 10 and 15, level 12 finds 15 and adds the effect of
    // 10. Below the first step, or with an empty chain, nothing is added; past the last step, the
    // last one counts.
    const auto next = std::ranges::find_if(chain, [level](const ChainStep& step) { return step.lvl > level; });
    if (next != chain.begin()) items::server::add(strength, getItemEffect((next - 1)->effId));
}

// The bonuses for the levels of all equipment but clothes and weapon, and for ten pieces of legend equipment.
void addWornChains(Visitor& visitor, int side, int job, Properties& strength) {
    items::server::Belongings& own = visitor.role.state<items::server::Belongings>();
    const int first = side == 0 ? 0 : hero::server::firstPositionOf(job);
    int level = INT_MAX;
    for (int position = 0; position < MAX_BASE_EQUIP_COUNT; ++position) {
        if (position == EQUIP_CLOTHES || position == EQUIP_WEAPONS) continue;
        const stItem* worn = own.at(TYPE_EQUIP, first + position);
        // The lowest piece decides, and an empty position counts as 0, so one gap lowers the whole
        // chain to level 0.
        level = std::min(level, worn ? worn->row().wearlvl : 0);
    }
    addChain(strength, getLvlEffect(job), level);

    const auto isWornLegend = [](const stItem& item) {
        return item.location.btLocation == TYPE_EQUIP && isGodPosition(item.slot());
    };
    // Every legend position must be filled, and this bonus goes to the player alone.
    if (side == 0 && std::ranges::count_if(own.all, isWornLegend) == MAX_BASE_EQUIP_COUNT)
        items::server::add(strength, getItemEffect(textNumber("chensSoulChain", job)));
}

// Strengthening

struct StrengtheningCost {
    // At the highest level the constructor returns early and every field keeps its 0; callers read
    // `ore == 0` as "cannot go further". The count starts again with the second ore: level 14
    // costs 16 of the first and 3000 gold, level 15 costs 2 of the second and 3200 gold.
    explicit StrengtheningCost(int level) {
        constexpr int firstHeart = 15;
        if (level >= MAX_STREN_COUNT) return;
        ore = level < firstHeart ? IRON_MINE_ITEM_ID : IRON_MINE2_ITEM_ID;
        count = 2 + level % firstHeart;
        gold = 200 * (level + 1);
    }
    int ore = 0, count = 0, gold = 0;
};

// Sends one message for each side: code 1 for the player, 2 for the hero.
void tellStrengthening(Visitor& visitor, const ForgeArguments&) {
    int code = 1;
    for (const auto& side : visitor.role.state<Forged>().sides)
        visitor.script(
            formatText("equipStrenLvls`%d`%s", code++, listOfPositions([&](auto at) { return toText(side[at].level); })));
}

void tellStrengtheningCost(Visitor& visitor, const ForgeArguments& asked) {
    const Forged::Position* position = positionIn(visitor, asked);
    if (!position) return;
    const StrengtheningCost cost{position->level};
    // At the highest level the progress fields are left out and the costs are sent as 0.
    const std::string progress = cost.ore == 0 ? "" : formatText(R"(, "curexp": %d, "maxexp": 100)", position->progress);
    visitor.script(formatText(R"(opendialog`EquipDialog`1`{"lvl": %d, "gold": %d, "itemid": %d, "count": %d%s})", position->level,
                              cost.gold, cost.ore, cost.count, progress));
}

// The price is paid before the outcome is known, so a failure costs as much as a success. Either
// way the panel is refreshed at the end, after a success with the price of the new level.
void strengthen(Visitor& visitor, const ForgeArguments& asked) {
    constexpr int progressOfFailure = 35;
    Forged::Position* position = positionIn(visitor, asked);
    if (!position) return;
    const StrengtheningCost cost{position->level};
    // The test for ore must come before trade, because a price of nothing would be accepted and
    // the level would pass its limit.
    if (cost.ore == 0 || !trade(visitor, formatText("%d*%d gold*%d", cost.ore, cost.count, cost.gold))) return;
    visitor.role.variables["strengthenings"] = "1"; // the daily tasks read it
    // Not random: the counter is 0, 3, 6 and so on at the first, fourth and seventh paid attempts,
    // and these fail. The two after each failure succeed.
    const bool fails = visitor.role.state<Forged>().tries++ % 3 == 0;
    // A failure sets the progress to 35 and does not add to it; a success clears it.
    position->progress = fails ? progressOfFailure : 0;
    if (!fails)
        visitor.script(formatText(R"(equipStrenLvls`3`{"type": %d, "pos": %d, "lvl": %d})", asked.number(0), asked.number(1),
                                  ++position->level));
    visitor.realm.state<items::server::Hooks>().wornChanged(visitor);
    visitor.script(fails ? "opendialog`EquipDialog`1002" : "opendialog`EquipDialog`1001");
    tellStrengtheningCost(visitor, asked);
}

// Soul stones

constexpr int stoneKey = 116, keysToActivate = 2, ingotsToActivate = 200, firstSoulStone = 210;

// Sends three lists, each in the order of the positions: the stone levels of the player, those of
// the hero, and for each position whether either side has opened it and at what price.
void tellSoulStones(Visitor& visitor, const ForgeArguments&) {
    const auto& sides = visitor.role.state<Forged>().sides;
    const auto stonesOf = [&](std::size_t side) {
        return listOfPositions([&](std::size_t at) {
            const auto& s = sides[side][at].stones;
            return formatText(R"({"1": %d, "2": %d, "3": %d, "4": %d, "5": %d, "6": %d})", s[0], s[1], s[2], s[3], s[4], s[5]);
        });
    };
    const std::string terms = listOfPositions([&](std::size_t at) {
        return formatText(R"({"pbj": %d, "hbj": %d, "yuanbao": %d, "item": {"index": %d, "num": %d}})",
                          int(sides[0][at].hasStones), int(sides[1][at].hasStones), ingotsToActivate, stoneKey, keysToActivate);
    });
    visitor.script(
        formatText(R"(equipStrenLvls`4`{"playerlvl": %s, "herolvl": %s, "openlvl": %s})", stonesOf(0), stonesOf(1), terms));
}

// Steps count from 1, the array from 0, so step 1 is stones[0]. Null stands for a wrong position
// as well as a wrong step.
int* stoneIn(Visitor& visitor, const ForgeArguments& asked) {
    Forged::Position* position = positionIn(visitor, asked);
    const int step = asked.number(2);
    return position && step >= 1 && step <= MAX_SOUL_STONE_POS ? &position->stones[std::size_t(step - 1)] : nullptr;
}

int essenceToRaise(int level) { return 20 * (level + 1); }

void tellStoneCost(Visitor& visitor, const ForgeArguments& asked) {
    if (const int* level = stoneIn(visitor, asked))
        visitor.script(formatText(R"(opendialog`EquipDialog`3`{"curexp": %s, "needexp": %d})", visitor.variable("soulEssence"),
                                  essenceToRaise(*level)));
}

// Last argument 1: a player with too little essence pays in ingots instead.
void raiseStone(Visitor& visitor, const ForgeArguments& asked) {
    int* level = stoneIn(visitor, asked);
    if (!level || *level >= MAX_SOUL_LEVEL) return;
    // stoneIn has already accepted the position, so positionIn cannot return null here.
    if (!positionIn(visitor, asked)->hasStones) return visitor.script("ShowBtnTips`EquipDialog`184,请先激活该部位");
    const int price = essenceToRaise(*level);
    // Ingots replace the whole price, not just the shortage. Raising a stone from level 5 costs
    // 120: with 100 essence and the last argument 1, the player pays 120 ingots and keeps his
    // essence.
    const bool paysIngots = asked.number(3) == 1 && leadingInt(visitor.variable("soulEssence")) < price;
    if (!trade(visitor, (paysIngots ? "ingots*" : "soulEssence*") + toText(price))) return;
    // The level rises inside the argument list, so the message already carries the new one. This
    // must stay behind the trade.
    visitor.script(formatText(R"(equipStrenLvls`5`{"type": %d, "pos": %d, "step": %d, "lvl": %d})", asked.number(0),
                              asked.number(1), asked.number(2), ++*level));
    visitor.realm.state<items::server::Hooks>().wornChanged(visitor);
    visitor.script("opendialog`EquipDialog`9");
}

void activateStones(Visitor& visitor, const ForgeArguments& asked) {
    Forged::Position* position = positionIn(visitor, asked);
    const std::string price =
        asked.number(2) == 1 ? formatText("%d*%d", stoneKey, keysToActivate) : formatText("ingots*%d", ingotsToActivate);
    // trade stands last, so nothing is paid for a wrong position or one that is already active.
    // Player and hero pay separately for the same position.
    if (!position || position->hasStones || !trade(visitor, price)) return;
    position->hasStones = true;
    tellSoulStones(visitor, asked);
}

// Listens to every used item, so it leaves `taken` alone for others than its own three: 210 gives
// 20 essence, 211 gives 100 and 212 gives 500. The trade has no costs, only a gain.
void absorbSoulStone(Visitor& visitor, const stItemBase& used, bool& taken) {
    constexpr int essence[] = {20, 100, 500};
    const int kind = used.id - firstSoulStone;
    if (kind < 0 || kind >= std::ssize(essence)) return;
    taken = trade(visitor, "for soulEssence*" + toText(essence[kind]));
}

// Legend equipment

const stItem* legendToAdvance(Visitor& visitor, int slot) {
    // Null covers a slot that is not for legends, an empty slot, and a piece without an upgradeid,
    // which is the end of its line.
    const stItem* worn = isGodPosition(slot) ? visitor.role.state<items::server::Belongings>().at(TYPE_EQUIP, slot) : nullptr;
    return worn && worn->row().upgradeid > 0 ? worn : nullptr;
}

struct LegendCost {
    // A piece of level 1 costs 5 drills and nothing else; level 3 costs 15 drills and 2 spirits
    // and asks for 1 rebirth. The maximum keeps level 1 from giving -1 rebirths.
    explicit LegendCost(const stItem& worn)
        : drills(5 * worn.row().level), spirits(worn.row().level - 1), rebirths(std::max(worn.row().level - 2, 0)) {}
    int drills, spirits, rebirths;
};

void tellLegendCost(Visitor& visitor, const ForgeArguments& asked) {
    const stItem* worn = legendToAdvance(visitor, asked.number(0));
    if (!worn) return;
    const LegendCost cost{*worn};
    const std::string spirits =
        cost.spirits == 0 ? "" : formatText(R"(, "soulid": %d, "soulnum": %d)", int(CHENS_SPIRIT_ITEM_ID), cost.spirits);
    visitor.script(formatText(R"(opendialog`EquipDialog`4`{"drillid": %d, "drillnum": %d, "zslvl": %d%s})",
                              int(CHENS_DRILL_ITEM_ID), cost.drills, cost.rebirths, spirits));
}

void advanceLegend(Visitor& visitor, const ForgeArguments& asked) {
    const stItem* worn = legendToAdvance(visitor, asked.number(0));
    if (!worn) return;
    const LegendCost cost{*worn};
    // Rebirths are a condition and are not spent, so they stay out of the trade.
    if (leadingInt(visitor.variable("rebirths")) < cost.rebirths) return;
    // The new piece is given with @slot, which removes the old one, so the old one is not listed
    // as a cost. The text is complete before trade runs; `worn` must not be used after it.
    trade(visitor, formatText("%d*%d %d*%d for %d@%d", int(CHENS_DRILL_ITEM_ID), cost.drills, int(CHENS_SPIRIT_ITEM_ID),
                              cost.spirits, worn->row().upgradeid, worn->slot()));
}

// Gives legend equipment and materials to a character that the account has from the start.
void giveForgeItems(Visitor& visitor) {
    items::server::Belongings& own = visitor.role.state<items::server::Belongings>();
    // The legend weapon serves as the mark that the gifts were made, so a later login with it on
    // adds nothing.
    if (!visitor.role.given || own.at(TYPE_EQUIP, EQUIP_GOD_WEAPON)) return;
    // The table's subtype is the slot. The pieces are marked as activated here, so activateLegends
    // passes over them.
    for (const int id : {4105, 4111, 4132, 4143})
        own.add({.dwBaseID = id, .dwCount = 1, .btBinding = activatedLegend}, TYPE_EQUIP, mydb_gamecfg::getme().item(id).subtype);
    for (const auto& [id, count] : {std::pair{stoneKey, 3}, {CHENS_DRILL_ITEM_ID, 24}, {CHENS_SPIRIT_ITEM_ID, 3}, {4161, 1}})
        own.add({.dwBaseID = id, .dwCount = count}, TYPE_BAG, own.freeSlot(TYPE_BAG));
}

void activateLegends(Visitor& visitor) {
    for (stItem& item : visitor.role.state<items::server::Belongings>().all) {
        // Pieces already marked are skipped, so the client hears of each activation once and not
        // at every change of equipment.
        if (item.location.btLocation != TYPE_EQUIP || !isGodPosition(item.slot()) || (item.btBinding & activatedLegend)) continue;
        item.btBinding |= activatedLegend;
        tellItem(visitor, item);
    }
}

}

// Adds the bonus of each level and stone, then the chains. The strengthening chain follows the
// weakest position, so one position at 0 holds it back; the stone chain follows the sum of all
// stones. The starting stones give 32 + 8 + 2 = 42. A side other than 0 or 1 makes `at` throw.
void addForged(Visitor& visitor, int side, int job, Properties& strength) {
    int position = 0, least = MAX_STREN_COUNT, stones = 0;
    for (const Forged::Position& forged : visitor.role.state<Forged>().sides.at(std::size_t(side))) {
        items::server::add(strength, strenBonus(job, position++, forged.level));
        least = std::min(least, forged.level);
        for (int step = 1; const int level : forged.stones) {
            items::server::add(strength, soulStoneBonus(job, step++, level));
            stones += level;
        }
    }
    addChain(strength, strengthenChain(job), least);
    addChain(strength, soulStoneChain(job), stones);
    addWornChains(visitor, side, job, strength);
}

int strengtheningOf(Visitor& visitor) {
    int sum = 0;
    for (const Forged::Position& position : visitor.role.state<Forged>().sides[0]) sum += position.level;
    return sum;
}

// The request names are what the client sends and must be kept letter by letter.
void installForge(Realm& realm) {
    ScriptAnswers& answers = realm.answers;
    answers.onRequest("sendEquipIntensify", tellStrengthening);
    answers.onRequest("IntensifyPanel", tellStrengtheningCost);
    answers.onRequest("equipIntensify", strengthen);
    answers.onRequest("soulStoneLevel", tellSoulStones);
    answers.onRequest("soulStonePanel", tellStoneCost);
    answers.onRequest("upgradeSoulStone", raiseStone);
    answers.onRequest("SoulStoneActive", activateStones);
    answers.onRequest("legednEquipPanel", tellLegendCost);
    answers.onRequest("advanceLegendEquip", advanceLegend);

    items::server::Hooks& hooks = realm.state<items::server::Hooks>();
    realm.listen(realm.loggedIn, giveForgeItems); // before the items are sent
    realm.listen(hooks.used, absorbSoulStone);
    realm.listen(hooks.wornChanged, activateLegends);
    // Covers the player alone; for a hero, addForged has to be called with side 1.
    realm.listen(hooks.strengthDue,
                 [](Visitor& visitor, Properties& strength) { addForged(visitor, 0, visitor.role.info.Feature.job, strength); });
}

}
