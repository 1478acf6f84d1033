/*
 * Shows the player's internal force and sends upgrade requests. A server message is parsed into an
 * InternalForce, which replaces the previous one whole, and onMsg then redraws the labels, lights,
 * glyphs, bar and glow from it. The upgrade button works from that same stored state, so what it
 * refuses matches what is shown.
 */
#include "ui/character/internalforce/InternalDialog.h"

#include "engine/config/BdfManager.h"
#include "game/hud/gates.h"
#include "game/items/effects.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/widgets/Grade.h"
#include "ui/widgets/travelLink.h"

#include <fmt/format.h>

#include <cmath>

namespace character {

// The server's message is "CODE+LEVEL+KEY=SHARE+NEEDED+EXP+VALUE+REFRESH+TOP".
InternalForce InternalForce::from(const Fields<'+'>& fields) {
    // At a needed amount of 0 the current amount is used instead, so the force counts as full: 25
    // of 0 becomes 25 of 25.
    const i64 needed = fields.number64(3), exp = fields.number64(4);
    return {.level = fields.number(1),
            .topLevel = fields.number(7),
            .exp = exp,
            .expNeeded = needed != 0 ? needed : exp,
            .value = fields.number64(5),
            .refresh = fields.number64(6),
            .share = Fields<'='>{fields[2]}.number(1)};
}

i64 InternalForce::fightPower() const {
    using namespace items;
    // The part from the value loses its fraction before the part from the share is added, and the
    // sum is cut again. With factors 0.6 and 5, value 100 and share 1234 give 60 + 61.7, so 121.
    const double ofValue = std::trunc(double(value) * getFightFactorByIdx(PROP_INDEX_INTERNAL));
    return i64(ofValue + percent() * getFightFactorByIdx(PROP_INDEX_INTERNAL_REST));
}

InternalDialog::InternalDialog(Q8Dialog& frame)
    : Page(frame, {.name = "internalforce", .layout = "juese_neigong", .into = 888, .deafUntilShown = true}) {
    for (const int decoration : {58, 785}) get<Q8Panel>(decoration).touchable = false;
    // No message has come yet, so the bar starts empty against the default need.
    expBar.setValue(0, double(force.expNeeded));
    expHint.stop();
    get<Q8Label>(877).setText("");
    showLights(0);

    upgradeButton.onTap([this] { upgrade(); });
    mapLink.onTap([this] { openWorldMap(); });
    onCode(3, &InternalDialog::onMsg);
    // An upgrade asks for its answer under code 33, which carries the same fields as code 3 and so
    // shares the handler.
    onCode(33, &InternalDialog::onMsg);
}

void InternalDialog::onMsg(const Fields<'+'>& fields) {
    constexpr int wordForLevel = 15;
    force = InternalForce::from(fields);
    experience.answered();
    get<Q8Label>(226).setText(text("system", wordForLevel) + "：" + toText(force.level));
    get<Q8Label>(62).setText(toText(force.value));
    get<Q8Label>(63).setText(fmt::format("{:.2f}%", force.percent()));
    get<Q8Label>(877).formatText(force.refresh);
    power.setNumber(force.fightPower());

    // Ten stars make a tier: level 10 is ten stars of tier 1, and level 11 is one star of tier 2.
    const Grade grade = Grade::of(force.level);
    showLights(grade.stars);
    showTierGlyphs(grade.tier);
    // Must come with each message, since the effect requested in upgrade() starts once a higher
    // level is shown.
    levelUp.showLevel(force.level);

    get<Q8Label>(172).setText(toText(force.exp) + '/' + toText(force.expNeeded));
    expBar.setValue(double(force.exp), double(force.expNeeded));
    if (force.hasExpForUpgrade()) expBar.setRatio(1); // `setValue` shows 0 of 0 as empty

    // A missing top level reads as 0, which makes any level the top and hides the upgrade
    // controls.
    const bool isAtTop = force.level >= force.topLevel;
    get<Q8Panel>(67).setVisible(!isAtTop);
    get<Q8Panel>(206).setVisible(isAtTop);
    upgradeGlow.set(!isAtTop && force.hasExpForUpgrade());

    ask(*this, "shuxingxitong_huoqukeshengji", answerTo("99")); // makes the server renew the upgrade hints
}

void InternalDialog::showLights(int lit) {
    constexpr int firstLight = 681, firstMark = 662;
    for (int i = 0; i < Grade::starsInTier; ++i) {
        get<Q8Panel>(firstLight + i).setVisible(i < lit);
        get<Q8Panel>(firstMark + i).setVisible(i < lit);
    }
}

// A tier above ten is shown by two pictures, one below the other: ten, and the rest.
void InternalDialog::showTierGlyphs(int tier) {
    // Tier 11 shows picture 10 above picture 1. Both the holder and the upper picture shift to
    // make room for the second one.
    constexpr int ten = 10;
    const bool takesTwo = tier > ten;
    Q8Panel& upper = get<Q8Panel>(563);
    Q8Panel& lower = get<Q8Panel>(608);
    get<Q8Panel>(562).setPosition(43, takesTwo ? 135 : 85);
    upper.setBgImage("neigongjiezi" + toText(std::min(tier, ten)), "1");
    upper.setPosition(-18, takesTwo ? -135 : -75);
    lower.setVisible(takesTwo);
    if (!takesTwo) return;
    lower.setBgImage("neigongjiezi" + toText(tier - ten), "1");
    lower.setPosition(-16, -67);
}

void InternalDialog::upgrade() {
    // While a result is awaited the stored experience may be out of date, so the shortage is not
    // reported and the request is left to orderAttempt.
    if (!force.hasExpForUpgrade() && !Answers::getme().awaitsResult()) {
        notice("内功经验不足，无法升级", upgradeButton);
        expHint.start(2);
        return;
    }
    // The level is noted only if the order went out, so that a later message can be compared with
    // it.
    if (orderAttempt("shuxingxitong_shengji", answerTo("33,5"))) levelUp.requestedAt(force.level);
}

void InternalDialog::openWorldMap() {
    // A refused gate leaves the window open. Otherwise the map is asked for first and this window
    // closes after it.
    if (!passesLinkGate(LinkBase::character, mapLink.ID)) return;
    hud::openOrAlert("minimapDialog", {.page = "world"});
    frame.Close();
}

}
