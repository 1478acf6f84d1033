/*
 * Lets a character put on, raise and pay for his treasures. The worn item holds the level, and a
 * variable of the role holds the points collected towards the next one. Client requests end in
 * setTreasure, which derives item id, effect and properties from a level, and changeTreasure then
 * tells the listeners of `wornChanged`. Shards, essences and used tokens become points;
 * raiseTreasure spends them.
 */
#include "features/equipment/server/treasures.h"

#include "engine/config/mydb_gamecfg.h"
#include "features/equipment/server/rules.h"
#include "game/equipment/treasures.h"

namespace equipment::server {

namespace {

constexpr int shieldShard = 111, shieldEssence = 112, pointsOfShard = 50, pointsOfEssence = 150, innerForceOfLevel = 10;
// The grades have consecutive ids: tokens 52 to 54, pearls 55 to 57.
constexpr int firstMeritToken = 52, firstSoulPearl = 55, gradesOfToken = 3;

// Null if nothing is worn at the treasure's position.
items::stItem* wornTreasure(Visitor& visitor, const Treasure& treasure) {
    return visitor.role.state<items::server::Belongings>().at(items::TYPE_EQUIP, treasure.position);
}

std::string pointsName(const Treasure& treasure) { return "treasurePoints_" + std::string{treasure.page}; }
int pointsOf(Visitor& visitor, const Treasure& treasure) { return leadingInt(visitor.variable(pointsName(treasure))); }
// A negative number spends points. The caller checks that there are enough.
void addPoints(Visitor& visitor, const Treasure& treasure, int points) {
    visitor.role.variables[pointsName(treasure)] = toText(pointsOf(visitor, treasure) + points);
}

// Without a worn treasure it is 100; at level 15 it is 250.
int pointsForNextLevel(const items::stItem* worn) { return 100 + 10 * (worn ? worn->dwLevel : 0); }

// An effect's id ends in two digits for the stage and two for the star.
int levelOfEffect(int effect) { return (effect / 100 % 100 - 1) * 10 + effect % 100; }

// Levels count from 1, ten to a stage. Level 10 is stage 0 with star 9, and level 11 is stage 1
// with star 0. Level 23 uses the third item and the third effect of its stage. It doesn't raise
// `wornChanged`; use changeTreasure for that.
void setTreasure(Visitor& visitor, const Treasure& treasure, int level) {
    const int stage = (level - 1) / 10, star = (level - 1) % 10;
    const int baseId = treasure.firstStageItem(visitor.role.info.Feature.job) + stage;
    items::stItem* worn = wornTreasure(visitor, treasure);
    // A treasure that isn't worn yet is created directly on its position, not in the bag.
    if (!worn)
        worn = &visitor.role.state<items::server::Belongings>().add({.dwBaseID = baseId, .dwCount = 1}, items::TYPE_EQUIP,
                                                                    treasure.position);
    if (stage > 0) worn->dwBaseID = baseId; // the first shield (item 2041) keeps its id through the first stage
    worn->dwLevel = level;
    worn->dwEffId = mydb_gamecfg::getme().item(baseId).effectid1 + star;
    // The whole list is replaced, so the value of the old level doesn't remain. Level 9 gives 90.
    if (treasure.kind == Treasure::shield) worn->Nonpareils = {{1, items::PROP_INDEX_INTERNAL, level * innerForceOfLevel}};
    tellItem(visitor, *worn);
}

// The first shield has level 0 when it is put on.
void raiseFirstShield(Visitor& visitor) {
    // Runs as a listener of `wornChanged`. It calls setTreasure and not changeTreasure, so it
    // doesn't raise the same event again, and the test for level 0 makes it act once for an item.
    constexpr int levelOfFirstShield = 9;
    const Treasure& shield = Treasure::of(Treasure::shield);
    const items::stItem* worn = wornTreasure(visitor, shield);
    if (worn && worn->dwLevel == 0) setTreasure(visitor, shield, levelOfFirstShield);
}

// The essence is used once no shards are left.
int shieldMaterial(Visitor& visitor) {
    // With neither material in the bag it names the shard, and `trade` then refuses and tells the
    // player.
    const auto& own = visitor.role.state<items::server::Belongings>();
    return own.count(shieldShard) == 0 && own.count(shieldEssence) > 0 ? shieldEssence : shieldShard;
}

void tellTreasure(Visitor& visitor, const Treasure& treasure) {
    const items::stItem* worn = wornTreasure(visitor, treasure);
    // The dialog's number is the kind plus 1. Material and inner force are sent for the other
    // treasures too.
    visitor.script(formatText(R"(opendialog`treasureSystemDialog`%d`{"isactive": %d, "score": %d, "curscore": %d, "isfull": %d, )"
                              R"("id": %d, "value": %d})",
                              treasure.kind + 1, worn ? 1 : 0, pointsForNextLevel(worn), pointsOf(visitor, treasure),
                              worn && worn->dwLevel >= Treasure::topLevel ? 1 : 0, shieldMaterial(visitor), innerForceOfLevel));
}

// The item is changed first, so that the listeners find the new level.
void changeTreasure(Visitor& visitor, const Treasure& treasure, int level) {
    setTreasure(visitor, treasure, level);
    visitor.realm.state<items::server::Hooks>().wornChanged(visitor);
}

// Returns 0 if the treasure isn't worn, or has its last level.
int nextLevel(const items::stItem* worn) {
    // The worn effect's own `effectid1` names the effect that follows it. An id that ends in 0203
    // means level (2 - 1) * 10 + 3 = 13.
    const stItemEffect* effect = worn ? items::getItemEffect(worn->dwEffId) : nullptr;
    return effect && effect->effectid1 != 0 ? levelOfEffect(effect->effectid1) : 0;
}

// Raises by one level at most, and does nothing if points are lacking. Points beyond the price
// stay for the next level.
void raiseTreasure(Visitor& visitor, const Treasure& treasure) {
    const items::stItem* worn = wornTreasure(visitor, treasure);
    // The price depends on the present level, so it is read before the treasure changes.
    const int level = nextLevel(worn), needed = pointsForNextLevel(worn);
    if (level == 0 || pointsOf(visitor, treasure) < needed) return;
    addPoints(visitor, treasure, -needed);
    changeTreasure(visitor, treasure, level);
}

void upgradeTreasure(Visitor& visitor, const Treasure& treasure) {
    // Leaves before the payment, so no material is lost on a treasure that is at its last level or
    // isn't worn.
    if (nextLevel(wornTreasure(visitor, treasure)) == 0) return;
    const bool isShield = treasure.kind == Treasure::shield;
    // The material is kept in a variable, because shieldMaterial may answer differently once the
    // payment is made. If the payment fails, points saved earlier can still raise the shield
    // below.
    if (const int material = shieldMaterial(visitor); isShield && trade(visitor, toText(material)))
        addPoints(visitor, treasure, material == shieldEssence ? pointsOfEssence : pointsOfShard);
    raiseTreasure(visitor, treasure);
    // One essence may be enough for two levels. If it was the last, the client doesn't ask for the second.
    if (isShield) raiseTreasure(visitor, treasure);
    tellTreasure(visitor, treasure);
}

// Setting `taken` reports that the item was handled here. The price in the item's table entry
// serves as its number of points.
void useToken(Visitor& visitor, const stItemBase& row, bool& taken) {
    for (const auto& [first, kind] : {std::pair{firstMeritToken, Treasure::seal}, {firstSoulPearl, Treasure::dragonSoul}}) {
        if (row.id < first || row.id >= first + gradesOfToken) continue;
        taken = true;
        addPoints(visitor, Treasure::of(kind), row.price);
    }
}

void sellForTreasure(Visitor& visitor, const Fields<','>& arguments) {
    const stItemBase* row = items::getItemBase(arguments.number(0));
    // `trade` itself tells the player why it refuses, so only success needs a notice.
    if (row && trade(visitor, formatText("ingots*%d for %d", row->price, row->id))) visitor.notice("购买成功");
}

}

void installTreasures(Realm& realm) {
    ScriptAnswers& answers = realm.answers;
    for (const Treasure::Kind kind : {Treasure::bloodJade, Treasure::shield, Treasure::seal, Treasure::dragonSoul}) {
        const Treasure& treasure = Treasure::of(kind);
        // The stored handler refers to the Treasure after this loop has ended, so `Treasure::of`
        // must return an object that lasts.
        const auto answer = [&](std::string_view request, void (*handler)(Visitor&, const Treasure&)) {
            answers.onRequest(std::string{request},
                              [&treasure, handler](Visitor& visitor, const Fields<','>&) { handler(visitor, treasure); });
        };
        answer(treasure.panelRequest, tellTreasure);
        answer(treasure.upgradeRequest, upgradeTreasure);
        answer(treasure.activateRequest, [](Visitor& visitor, const Treasure& wanted) {
            // A worn treasure is left alone; otherwise a repeated request would set it back to
            // level 1.
            if (!wornTreasure(visitor, wanted)) changeTreasure(visitor, wanted, 1);
        });
    }
    answers.onRequest("BaoWuBuyItem", sellForTreasure);
    // In answer files: treasure KIND LEVEL, where KIND is a number of Treasure::Kind.
    answers.addWord("treasure", 2, [](Visitor& visitor, const Fields<' '>& words) {
        // Sets the level without points or payment, and without raising `wornChanged`.
        setTreasure(visitor, Treasure::of(Treasure::Kind(words.number(0))), words.number(1));
        return true;
    });
    realm.listen(realm.state<items::server::Hooks>().used, useToken);
    realm.listen(realm.state<items::server::Hooks>().wornChanged, raiseFirstShield);
}

}
