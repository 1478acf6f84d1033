/*
 * Lets a player trade cultivation points for rebirths, which strengthen him through an item
 * effect. Points come from pills or from a limited number of paid exchanges, and both paths meet
 * in cultivate. The points live in the role's state, but the number of rebirths is a text
 * variable, written through setRebirths so that the summary and the ability shown to the client
 * follow. The client's panels are opened by script messages that carry the current numbers.
 */
#include "features/character/server/rebirth.h"

#include "features/combat/server/Fighter.h"
#include "features/hero/server/Companions.h"
#include "features/items/server/Belongings.h"

namespace character::server {

namespace {

// Rebirths count from 0 to lastRebirth, so the last one is made from 14.
constexpr int lastRebirth = 15, firstRebirthEffect = 192000;
constexpr int rebirthPill = 1401, superRebirthPill = 1402;
constexpr int cultivationOfExchange = 20, goldOfExchange = 20'000;

struct Cultivation {
    int points = 80, exchangesLeft = 3;
};

// Other features read this variable too.
int rebirthsOf(const Visitor& visitor) { return leadingInt(visitor.variable("rebirths")); }
// The price of the next rebirth: 100 points for the first, 1500 for the fifteenth.
int cultivationNeeded(int rebirths) { return 100 * (rebirths + 1); }
int levelForRebirth(int rebirths) { return 40 + 5 * rebirths; }

// From 0 rebirths the sum is 100 + 200 + ... + 1500 = 12000. After the last rebirth the loop
// doesn't run and the sum is 0, so the answer is yes and further points are refused.
bool hasEnoughCultivation(Visitor& visitor) { // for all rebirths that are left
    int needed = 0;
    for (int rebirths = rebirthsOf(visitor); rebirths < lastRebirth; ++rebirths) needed += cultivationNeeded(rebirths);
    return visitor.role.state<Cultivation>().points >= needed;
}

// Each job has its own block of 100 effect ids. Job 2 with 3 rebirths gives 192000 + 200 + 3 =
// 192203.
int effectOfRebirths(const Visitor& visitor) {
    return firstRebirthEffect + 100 * visitor.role.info.Feature.job + rebirthsOf(visitor);
}

// Changes to the count should go through here, or the client keeps showing the old summary and
// ability.
void setRebirths(Visitor& visitor, int rebirths) {
    visitor.role.variables["rebirths"] = toText(rebirths);
    hero::server::tellSummary(visitor);
    combat::server::tellAbility(visitor);
}

// "beforelvl" is the level that a rebirth needs; "afterlvl" is the level after it. Here a rebirth costs no levels.
// After the last one the bar stays full.
void tellRebirth(Visitor& visitor) {
    const int rebirths = rebirthsOf(visitor), level = levelForRebirth(rebirths);
    // With 15 rebirths the price is taken from the step before, so both "xw" and "maxxw" become
    // 1500.
    const int needed = cultivationNeeded(std::min(rebirths, lastRebirth - 1));
    visitor.script(formatText(
        R"(opendialog`characterDialog`5`{"xw": %d, "maxxw": %d, "xwlvl": %d, "beforelvl": %d, "afterlvl": %d, "effid": %d})",
        rebirths < lastRebirth ? visitor.role.state<Cultivation>().points : needed, needed, rebirths, level,
        std::max(level, int(visitor.role.info.nlevel)), effectOfRebirths(visitor)));
}

void tellCultivationExchange(Visitor& visitor) {
    visitor.script(
        formatText(R"(opendialog`characterDialog`6`{"xw": %d, "count": %d, "exp": %d, "gold": %d, "pill": %d, "superpill": %d})",
                   cultivationOfExchange, visitor.role.state<Cultivation>().exchangesLeft, combat::server::experienceOfExchange,
                   goldOfExchange, rebirthPill, superRebirthPill));
}

void cultivate(Visitor& visitor, int points) {
    // The addition happens inside the message: the points are stored first, and the new total is
    // sent, not the gain.
    visitor.script("opendialog`characterDialog`7+" + toText(visitor.role.state<Cultivation>().points += points));
}

void exchangeCultivation(Visitor& visitor, const Fields<','>&) {
    int& left = visitor.role.state<Cultivation>().exchangesLeft;
    if (hasEnoughCultivation(visitor)) return visitor.notice("修为已足够，无需兑换");
    if (left == 0) return visitor.notice("今日的兑换次数已用完");
    // Payment is the last condition, so a refused exchange costs nothing. If it fails, the count
    // and the points stay unchanged.
    if (!combat::server::payForExchange(visitor, goldOfExchange)) return;
    --left;
    cultivate(visitor, cultivationOfExchange);
    tellCultivationExchange(visitor);
}

void beReborn(Visitor& visitor, const Fields<','>&) {
    // A copy from before the change. The price, the new count and the test for the first rebirth
    // below all rely on the old number.
    const int rebirths = rebirthsOf(visitor);
    // A reference, so that the subtraction below reaches the stored state.
    int& points = visitor.role.state<Cultivation>().points;
    if (rebirths >= lastRebirth) return visitor.notice("转生已圆满");
    if (points < cultivationNeeded(rebirths)) return;
    if (visitor.role.info.nlevel < levelForRebirth(rebirths)) return visitor.notice("等级不足，无法转生");
    points -= cultivationNeeded(rebirths);
    setRebirths(visitor, rebirths + 1);
    if (rebirths == 0) visitor.answer("Ring_Reborn");
    // Comes last, so that the panel shows the reduced points and the new count.
    tellRebirth(visitor);
}

}

void installRebirth(Realm& realm) {
    ScriptAnswers& answers = realm.answers;
    answers.onRequest("zhuanShengPanel(0)", [](Visitor& visitor, const Fields<','>&) { tellRebirth(visitor); });
    answers.onRequest("getXiuWeiPanel(0)", [](Visitor& visitor, const Fields<','>&) { tellCultivationExchange(visitor); });
    answers.onRequest("exchangeXiuWei(0)", exchangeCultivation);
    answers.onRequest("zhuanSheng(0)", beReborn);
    // Sets the count directly, without taking points or asking for a level.
    answers.addWord("rebirths", 1, [](Visitor& visitor, const Fields<' '>& words) {
        setRebirths(visitor, words.number(0));
        return true;
    });
    auto& hooks = realm.state<items::server::Hooks>();
    // The effect is looked up from the current count whenever strength is summed up, so no bonus
    // has to be stored or taken back.
    realm.listen(hooks.strengthDue, [](Visitor& visitor, items::Properties& strength) {
        items::server::add(strength, items::getItemEffect(effectOfRebirths(visitor)));
    });
    // The verdict is written for the two pills alone. For other items it must stay as other
    // listeners left it.
    realm.listen(hooks.considered, [](Visitor& visitor, int baseId, bool& useless) {
        if (baseId == rebirthPill || baseId == superRebirthPill) useless = hasEnoughCultivation(visitor);
    });
    realm.listen(hooks.used, [](Visitor& visitor, const stItemBase& item, bool& taken) {
        if (item.id != rebirthPill && item.id != superRebirthPill) return;
        // Tells the caller that this listener has dealt with the item.
        taken = true;
        cultivate(visitor, item.id == rebirthPill ? 50 : 250);
    });
}

}
