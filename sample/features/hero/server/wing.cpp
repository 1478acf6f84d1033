// All heroes of a player have the same wing.

#include "features/hero/server/Companions.h"
#include "features/items/server/Belongings.h"

namespace hero::server {

namespace {

// The item the heroes wear as a wing, the level at which advancing stops, and the paid steps that
// make up one level.
constexpr int heroWingItem = 2410, lastHeroWingLevel = 30, stepsOfAWingLevel = 2;

items::stItem* heroWingOf(Visitor& visitor) {
    return visitor.role.state<items::server::Belongings>().at(items::TYPE_EQUIP, items::EQUIP_HERO_WING);
}

// Without a wing the price is 200, so the panel can ask before there is one. Level 10 still costs
// 200, level 11 costs 5,000.
int goldOfAWingStep(const items::stItem* wing) { return wing && wing->dwLevel > 10 ? 5'000 : 200; }

void tellWingCost(Visitor& visitor) { visitor.script("opendialog`HeroDialog`3+" + toText(goldOfAWingStep(heroWingOf(visitor)))); }

void setHeroWing(Visitor& visitor, int level, int exp) {
    using namespace items;
    stItem* wing = heroWingOf(visitor);
    if (!wing)
        wing = &visitor.role.state<items::server::Belongings>().add({.dwBaseID = heroWingItem, .dwCount = 1}, TYPE_EQUIP,
                                                                    EQUIP_HERO_WING);
    wing->dwLevel = level;
    // At the last level the bar is full, 2 of 2, whatever exp was passed in.
    wing->curExp = level == lastHeroWingLevel ? stepsOfAWingLevel : exp;
    wing->maxExp = stepsOfAWingLevel;
    wing->dwEffId = wing->row().getEffectId(enumCreature::JOB_WARRIOR) + level;
    visitor.send(BagItemUpdateDecoder{TYPE_EQUIP, wing->record()});
}

void changeHeroWing(Visitor& visitor, int level, int exp = 0) {
    setHeroWing(visitor, level, exp);
    visitor.realm.state<items::server::Hooks>().wornChanged(visitor);
}

void advanceHeroWing(Visitor& visitor, const Fields<','>&) {
    const items::stItem* wing = heroWingOf(visitor);
    // Payment comes last in the test, so nothing is charged when there is no wing or it has
    // reached level 30.
    if (!wing || wing->dwLevel >= lastHeroWingLevel || !items::server::pay(visitor, goldOfAWingStep(wing)))
        return visitor.script("opendialog`HeroDialog`4");
    // Progress 0 becomes 1 at the same level; progress 1 becomes 2, which gives one level more and
    // progress 0.
    const int exp = wing->curExp + 1;
    changeHeroWing(visitor, wing->dwLevel + exp / stepsOfAWingLevel, exp % stepsOfAWingLevel);
    tellWingCost(visitor);
}

}

void installWing(Realm& realm) {
    ScriptAnswers& answers = realm.answers;
    answers.onRequest("heroWingPanel", [](Visitor& visitor, const Fields<','>&) { tellWingCost(visitor); });
    answers.onRequest("activeHeroWing", [](Visitor& visitor, const Fields<','>&) {
        // The check for an existing wing keeps a repeated request from putting it back to level 1.
        if (companionsOf(visitor).job != 0 && !heroWingOf(visitor)) changeHeroWing(visitor, 1);
    });
    answers.onRequest("advanceHeroWing", advanceHeroWing);
    answers.addWord("herowing", 1, [](Visitor& visitor, const Fields<' '>& words) {
        setHeroWing(visitor, words.number(0), words.number(1));
        return true;
    });
}

}
