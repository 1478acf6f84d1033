/*
 * Handles two items, the medal and the experience jade. A medal is raised star by star for gold
 * and score, where the score is kept in a role variable and grows when tokens are used. Stars and
 * prices follow from a single step number, which `medalStep` reads from the worn item and
 * `wearMedal` writes back to it. A full jade is exchanged for experience, which is multiplied if
 * the player pays.
 */
#include "features/events/server/medal.h"

#include "engine/config/mydb_gamecfg.h"
#include "features/equipment/server/rules.h"

namespace events::server {

namespace {

// Step 59 is the fifth star of the twelfth medal, 160012.
constexpr int firstMedal = 160001, starsOfAMedal = 5, lastMedalStep = 59;
constexpr int sampleJade = 398;

items::stItem* medalOf(Visitor& visitor) {
    return visitor.role.state<items::server::Belongings>().at(items::TYPE_EQUIP, items::EQUIP_MEDAL);
}

// Each star of each medal is a step. The first is step 0.
int medalStep(const items::stItem* worn) { return worn ? (worn->dwBaseID - firstMedal) * starsOfAMedal + worn->dwLevel - 1 : 0; }
// Both prices are for leaving `step`: going from step 7 to 8 costs 450 score and 40000 gold.
int medalScoreFor(int step) { return 100 + 50 * step; }
int medalGoldFor(int step) { return 5000 * (step + 1); }

int medalScore(const Visitor& visitor) { return leadingInt(visitor.variable("medalScore")); }
void addMedalScore(Visitor& visitor, int points) { visitor.role.variables["medalScore"] = toText(medalScore(visitor) + points); }

void wearMedal(Visitor& visitor, int step) {
    items::stItem* worn = medalOf(visitor);
    if (!worn)
        worn = &visitor.role.state<items::server::Belongings>().add({.dwBaseID = firstMedal, .dwCount = 1}, items::TYPE_EQUIP,
                                                                    items::EQUIP_MEDAL);
    // Step 7 becomes medal 160002 with 3 stars. The base ID must be set before `row()` is read;
    // the effect of the third star is then found by following `effectid1` twice from the first.
    worn->dwBaseID = firstMedal + step / starsOfAMedal;
    worn->dwLevel = 1 + step % starsOfAMedal;
    worn->dwEffId = worn->row().effectid1;
    for (int star = 1; star < worn->dwLevel; ++star) worn->dwEffId = mydb_gamecfg::getme().effect(worn->dwEffId).effectid1;
    equipment::server::tellItem(visitor, *worn);
    visitor.realm.state<items::server::Hooks>().wornChanged(visitor);
}

void tellMedal(Visitor& visitor, const Fields<','>&) {
    const items::stItem* worn = medalOf(visitor);
    const int step = medalStep(worn);
    visitor.script(
        formatText(R"(opendialog`AchievementDialog`3`{"lvl": 10, "gold": %d, "curscore": %d, "score": %d, "zhlvl": %d})",
                   worn ? medalGoldFor(step) : 0, medalScore(visitor), worn ? medalScoreFor(step) : 0, step / starsOfAMedal));
}

void upgradeMedal(Visitor& visitor, const Fields<','>& arguments) {
    const int step = medalStep(medalOf(visitor));
    // Step 0 stands for no medal as well as for the first star, so the medal itself is checked
    // too.
    if (!medalOf(visitor) || step == lastMedalStep || medalScore(visitor) < medalScoreFor(step)) return;
    // Payment is the last condition, so an upgrade refused above costs nothing.
    if (!items::server::pay(visitor, medalGoldFor(step))) return;
    addMedalScore(visitor, -medalScoreFor(step));
    wearMedal(visitor, step + 1);
    tellMedal(visitor, arguments);
}

void useMeritToken(Visitor& visitor, const stItemBase& row, bool& taken) {
    constexpr int tokens[] = {26, 84, 91};
    if (std::ranges::count(tokens, row.id) == 0) return;
    taken = true;
    addMedalScore(visitor, row.price);
}

// Sends the newest jade as empty and then as full, as if it had just filled up.
bool fillJade(Visitor& visitor, const Fields<' '>&) {
    auto& all = visitor.role.state<items::server::Belongings>().all;
    const auto jade = std::find_if(all.rbegin(), all.rend(), [](const auto& item) { return item.dwBaseID == sampleJade; });
    if (jade == all.rend()) return false;
    // The full value comes last, so the jade stays full afterwards.
    for (const int experience : {0, jade->maxExp}) {
        jade->curExp = experience;
        equipment::server::tellItem(visitor, *jade);
    }
    return true;
}

// The texts "superJade" must show the same prices.
void redeemJade(Visitor& visitor, const Fields<','>& arguments) {
    constexpr u32 prices[] = {0, 20, 60, 120};
    const int multiple = arguments.number(0);
    items::server::Belongings& own = visitor.role.state<items::server::Belongings>();
    const auto jade = std::ranges::find(own.all, arguments[1], &items::stItem::getItemId);
    // The range of `multiple` is checked before it serves as an index: 1 is free and 4 costs 120.
    if (jade == own.all.end() || !jade->isFull() || multiple < 1 || multiple > std::ssize(prices)) return;
    if (!items::server::payMoney(visitor, prices[multiple - 1])) return;
    // Worked out before `take`, after which the jade may be gone. The value is widened to 64 bits
    // before it is multiplied, so that a large product still fits.
    const i64 experience = i64{jade->maxExp} * multiple;
    items::server::take(visitor, *jade, 1);
    visitor.realm.state<items::server::Hooks>().experienceWon(visitor, experience);
}

}

void installMedalAndJade(Realm& realm) {
    ScriptAnswers& answers = realm.answers;
    answers.onRequest("MedalPanel", tellMedal);
    answers.onRequest("upgradeMedal", upgradeMedal);
    answers.onRequest("activeMedal", [](Visitor& visitor, const Fields<','>&) {
        // Without this check, a second request would put a worn medal back to its first star.
        if (!medalOf(visitor)) wearMedal(visitor, 0);
    });
    // In answer files: medal STEP
    answers.addWord("medal", 1, [](Visitor& visitor, const Fields<' '>& words) {
        wearMedal(visitor, words.number(0));
        return true;
    });
    realm.listen(realm.state<items::server::Hooks>().used, useMeritToken);

    answers.onRequest("JYY_LiangQu", redeemJade);
    answers.addWord("filljade", 0, fillJade);
}

}
