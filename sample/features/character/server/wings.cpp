/*
 * Gives a player his wing, free or paid, and raises its level with feathers. The wing is an
 * ordinary item at the equipment position EQUIP_WING, and its level and progress are stored in
 * that item. Gifts, feeding and the test word all end in changeWing, which updates the item, the
 * client, the look on the map and the listeners of wornChanged. Hints and feather prices are then
 * worked out again from the item.
 */
#include "features/character/server/wings.h"

#include "features/items/server/Belongings.h"

namespace character::server {

namespace {

using items::server::Belongings;

constexpr int opensAtLevel = 8; // the texts "openLvls" contain the same level
constexpr int lastWingLevel = 21, levelsInWingTier = 10, paidWingPrice = 888;
constexpr int firstFeather = 619, feathersPerLevel = 5, feathersAsGift = 8;

// Null if the player has no wing yet; callers rely on this to tell a first wing from an
// improvement.
items::stItem* wingOf(Visitor& visitor) { return visitor.role.state<Belongings>().at(items::TYPE_EQUIP, items::EQUIP_WING); }

// The second tier begins with the second feather, and ends with the third.
int featherOf(int wingLevel) {
    constexpr int lastOfSecondFeather = 17;
    // Each comparison adds 0 or 1. Levels up to 10 need feather 619, levels 11 to 17 need 620, and
    // from 18 on it is 621.
    return firstFeather + (wingLevel > levelsInWingTier) + (wingLevel > lastOfSecondFeather);
}
int featherFor(const items::stItem* wing) { return wing ? featherOf(wing->dwLevel) : firstFeather; }

void tellFeather(Visitor& visitor) {
    visitor.script(formatText(R"(opendialog`characterDialog`101`{"itemid": %d, "itemnum": %d, "gold": 0})",
                              featherFor(wingOf(visitor)), feathersPerLevel));
}

// Marks the HUD's portrait and the wings' tab if the player can get his first wing or improve the one he has.
void tellHint(Visitor& visitor) {
    const items::stItem* wing = wingOf(visitor);
    // Without a wing the player's level decides. With one, a single matching feather is enough, as
    // long as the last level isn't reached.
    const bool isWaiting = !wing ? visitor.role.info.nlevel >= opensAtLevel
                                 : wing->dwLevel < lastWingLevel && visitor.role.state<Belongings>().count(featherFor(wing)) > 0;
    // If nothing is waiting, the message still goes out with empty content.
    visitor.script(formatText(R"(opendialog`IconTip`1`{"juese": {"juese": {"content": {%s}}}})",
                              isWaiting ? R"("1": {"t2": "gy", "st": 1})" : ""));
}

void changeWing(Visitor& visitor, int level, int exp = 0) {
    using namespace items;
    stItem* wing = wingOf(visitor);
    // The first call creates the wing, so the lines below can rely on the pointer.
    if (!wing) wing = &visitor.role.state<Belongings>().add({.dwBaseID = WING_ITEM_ID, .dwCount = 1}, TYPE_EQUIP, EQUIP_WING);
    wing->dwLevel = level;
    // The last level has no next one, so its bar is shown full, 5 of 5.
    wing->curExp = level == lastWingLevel ? feathersPerLevel : exp;
    wing->maxExp = feathersPerLevel;
    // The effect ids of the levels follow one another: level 1 has the row's own id for this job,
    // level 4 the id 3 higher.
    wing->dwEffId = wing->row().getEffectId(visitor.role.info.Feature.job) - 1 + level;
    visitor.role.variables["wingLevel"] = toText(level);
    visitor.send(BagItemUpdateDecoder{TYPE_EQUIP, wing->record()});
    // On the map, the wings of all tiers look the same.
    visitor.changeLook([](PlayerIntoViewDecoder& looks) { looks.feature.common.dwWingId = 1; });
    visitor.realm.state<items::server::Hooks>().wornChanged(visitor);
}

void grantWing(Visitor& visitor, int level, int ingots = 0) {
    if (visitor.role.info.nlevel < opensAtLevel) return visitor.notice(formatText("光翼%d级开启", opensAtLevel));
    const items::Rewards feathers{{featherOf(level), feathersAsGift}};
    // The order matters: the money is taken only after it is known that there is no wing yet and
    // that the feathers fit in.
    if (wingOf(visitor) || !items::server::hasRoom(visitor, feathers) || !items::server::payMoney(visitor, ingots)) return;
    changeWing(visitor, level);
    items::server::giveAll(visitor, feathers);
    tellHint(visitor);
}

void advanceWing(Visitor& visitor) {
    const items::stItem* wing = wingOf(visitor);
    if (!wing || wing->dwLevel >= lastWingLevel) return;
    const int feather = featherFor(wing);
    // Never more feathers than the current level still lacks. With progress 3 and 4 feathers in
    // the bag, 2 are fed.
    const int fed = std::min(visitor.role.state<Belongings>().count(feather), feathersPerLevel - wing->curExp);
    items::server::take(visitor, feather, fed);
    const int exp = wing->curExp + fed;
    // Progress can reach 5 at most, so one request raises the wing by one level at most: 3 + 2
    // gives the next level with progress 0, and 3 + 1 the same level with progress 4.
    changeWing(visitor, wing->dwLevel + exp / feathersPerLevel, exp % feathersPerLevel);
    // The pointer still refers to the item that changeWing has just altered, so this compares the
    // new level's feather with the old one. They differ after the step from 10 to 11, for example.
    if (featherFor(wing) != feather) tellFeather(visitor);
    tellHint(visitor);
}

// BuyWing(1) asks for the free wing, BuyWing(2) for the paid one.
void buyWing(Visitor& visitor, const Fields<','>& arguments) {
    // The paid wing starts at level 11, the first of the second tier.
    if (arguments.number(0) == 2) grantWing(visitor, levelsInWingTier + 1, paidWingPrice);
    else grantWing(visitor, 1);
    // Asks for the wing itself, not for the success of the purchase, so a player who already had
    // one gets the message too.
    if (wingOf(visitor)) visitor.script("opendialog`WingOpenDialog`2");
}

}

void installWings(Realm& realm) {
    ScriptAnswers& answers = realm.answers;
    answers.onRequest("playerWingPanel", [](Visitor& visitor, const Fields<','>&) { tellFeather(visitor); });
    answers.onRequest("activePlayerWing", [](Visitor& visitor, const Fields<','>&) { grantWing(visitor, 1); });
    answers.onRequest("advancePlayerWing", [](Visitor& visitor, const Fields<','>&) { advanceWing(visitor); });
    answers.onRequest("BuyWing", buyWing);
    answers.onRequest("Wing_Hint", [](Visitor& visitor, const Fields<','>&) { tellHint(visitor); });
    // The two numbers are the level and the progress; feathers and money aren't touched.
    answers.addWord("wing", 1, [](Visitor& visitor, const Fields<' '>& words) {
        changeWing(visitor, words.number(0), words.number(1));
        return true;
    });
}

}
