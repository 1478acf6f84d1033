/*
 * Shows the wing that the heroes share, with the values for the current hero's job, and requests
 * the steps that advance it. The server sends the cost with code 3 and ends an automatic run with
 * code 4. Changes of items, job or gold go through `redraw` to refreshWing. A tap passes
 * mayCultivate and then starts the repetition or requests a single step. refreshWing records the
 * tier on view, which requestStep hands to the level-up effect.
 */
#include "ui/hero/wings/HeroWingPanel.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/hero/jobs.h"
#include "game/items/Wearer.h"
#include "game/items/purse.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/widgets/textInk.h"
#include "ui/widgets/travelLink.h"

namespace hero {

namespace {

enum class WingText { enoughColour = 4, shortColour = 5, lacksGold = 6, stop = 8, cultivate = 9, atLastLevel = 30 };
const std::string& wingText(WingText which) { return text("wingMsg", int(which)); }

WingControls heroWingControls() {
    return {.activate = 298,
            .withoutWing = {1601, 1602},
            .withWing = {1603, 184, 185, 236},
            .current = {.numeral = 153, .word = 152, .power = 360, .preview = 145},
            .next = {.numeral = 159, .word = 158, .power = 361, .preview = 157},
            .powerAt = {144, 7},
            .firstStar = 164,
            .bar = 175,
            .experience = 176,
            .rows = 142,
            .rowPattern = 147,
            .row = {.name = 148, .value = 149, .increase = 150, .marker = 151},
            .rowPlaces = {.at = {4, 60}}};
}

// The row that the wing's effect id leads to for this job, or null if the table has none.
const stItemEffect* ownRow(const items::stItem& wing, int job) {
    constexpr int jobStride = 1000;
    return items::getItemEffect(effectIdOfJob(wing.dwEffId, job, jobStride));
}

}

HeroWingPanel::HeroWingPanel(Q8Dialog& frame)
    : Page(frame, {.name = "wings", .deafUntilShown = true}), view(frame, heroWingControls(), "activeHeroWing"),
      repeat(cultivate, {.idle = wingText(WingText::cultivate), .running = wingText(WingText::stop)}, 100ms,
             [this] { requestStep(); }) {
    for (const int decoration : {141, 156, 236}) get<Q8Panel>(decoration).touchable = false;
    shortGlow.stop();
    listen(view.activated, [this] { ask(*this, "heroWingPanel"); });
    cultivate.onTap([this] { cultivateWing(); });
    link.onTap([this] { followLink(); });

    Q8CheckBox& automatic = get<Q8CheckBox>(185);
    // The choice is kept in GameData, not in the panel. Clearing the box also ends a run that is
    // already going.
    automatic.setSelected(data.isHeroWingAuto);
    automatic.onTap([this, &automatic] {
        data.isHeroWingAuto = automatic.selected();
        if (!data.isHeroWingAuto) stopCultivating();
    });

    onCode(3, &HeroWingPanel::takeCost);
    onCode(4, &HeroWingPanel::stopCultivating);
    MainPlayer& player = MainPlayer::getme();
    redraw.on(store.changed);
    redraw.on(player.currentHeroJob.changed);
    // Either kind of gold can change whether the cost is covered, and with it the colour of the
    // price.
    redraw.on(player.m_dwGold.changed);
    redraw.on(player.m_dwBindGold.changed);
}

void HeroWingPanel::takeCost(const Fields<'+'>& fields) {
    // An empty field keeps the previous cost, but still counts as the answer that `price` waits
    // for.
    if (!fields[1].empty()) goldCost = fields.number64(1);
    price.answered();
    refreshCost();
}

void HeroWingPanel::refreshCost() {
    const WingText colour = items::isGoldSatisfy(goldCost) ? WingText::enoughColour : WingText::shortColour;
    get<Q8Label>(180).setText(textInk("wingMsg", int(colour))(toText(goldCost)));
}

void HeroWingPanel::refreshWing() {
    const items::stItem* wing = wornWing();
    // Reset before the early return, so that no tier of an earlier wing remains when none is worn.
    shownTier.reset();
    if (!wing) return view.showNoWing();

    const int job = items::currentHeroJob();
    const auto standing = WingStanding::ofHero(*wing, job);
    // A job that is no hero's gets an empty property list instead of a lookup in heroWingMsg.
    view.show(*wing, standing, isHeroJob(job) ? items::parsePropCfg(text("heroWingMsg", job)) : items::PropList{}, job);
    shownTier = standing.grade.tier;
    tierUp.showLevel(standing.grade.tier);
    refreshCost();

    // The controls about the next tier and the seal replace each other: exactly one of the two
    // sets is visible.
    constexpr int belowTopTier[] = {157, 553, 562, 563, 564}, topSeal = 554;
    for (const int id : belowTopTier) get<Q8Component>(id).setVisible(standing.showsNextTier);
    get<Q8Panel>(topSeal).setVisible(!standing.showsNextTier);
}

// The tables may list this link among the character's links or among the hero's.
void HeroWingPanel::followLink() {
    const bool isCharacters = BdfManager::getme().has("outputcfgs", int(LinkBase::character) + link.ID);
    // The dialog stays open if the link could not be followed.
    if (followTravelLink(isCharacters ? LinkBase::character : LinkBase::hero, link.ID)) frame.Close();
}

void HeroWingPanel::cultivateWing() {
    // The same button starts and stops: a tap during a run ends it, and so does a tap that fails
    // the check.
    if (!mayCultivate() || repeat.isRunning()) stopCultivating();
    else if (data.isHeroWingAuto) repeat.start();
    else requestStep();
}

bool HeroWingPanel::mayCultivate() {
    // While a result is still awaited, too little gold does not refuse the tap, so a running
    // repetition can be stopped without the notice about gold.
    if (!items::isGoldSatisfy(goldCost) && !Answers::getme().awaitsResult()) {
        notice(wingText(WingText::lacksGold), cultivate);
        shortGlow.start(2);
        return false;
    }
    const items::stItem* wing = wornWing();
    const stItemEffect* row = wing ? ownRow(*wing, items::currentHeroJob()) : nullptr;
    if (!row) return false;
    // effectid1 names the row of the next level. If no such row exists, the wing is at its last
    // level.
    const bool hasNextLevel = items::getItemEffect(row->effectid1) != nullptr;
    if (!hasNextLevel) notice(wingText(WingText::atLastLevel));
    return hasNextLevel;
}

// Checks nothing, because the server ends the automatic steps with code 4.
void HeroWingPanel::requestStep() {
    // The effect learns the old tier only if the order went out. refreshWing later gives it the
    // new one through showLevel.
    if (orderAttempt("advanceHeroWing")) tierUp.requestedAt(shownTier);
}

}
