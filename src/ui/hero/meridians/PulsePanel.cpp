/*
 * Shows the current hero's meridians: their level and effects, the costs of the next step, the
 * hero's skills and a drawer for getting spirit. The page's requests are answered by numbered
 * codes, whose handlers store the amounts and redraw the texts. Activation runs by `repeat`, and
 * each step judges the costs last told. When the hero's job changes, these costs no longer count,
 * and the exchange stays disabled until new offers arrive.
 */
#include "ui/hero/meridians/PulsePanel.h"

#include "engine/component/Q8ProgressBar.h"
#include "engine/config/BdfManager.h"
#include "game/combat/skills/Skills.h"
#include "game/creatures/MainPlayer.h"
#include "game/hero/jobs.h"
#include "game/items/Wearer.h"
#include "game/items/purse.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/widgets/Grade.h"
#include "ui/widgets/TabColumn.h"
#include "ui/widgets/attributeSheet.h"
#include "ui/widgets/textInk.h"

namespace hero {

using namespace items;

namespace {

// The numbers are positions in the string table "pulseMsg", so they must change together with it.
// `CostText` does the same for "heroMsg".
enum class PulseText { start = 1, stop = 2, exchangeGate = 3 };
const std::string& pulseText(PulseText which) { return text("pulseMsg", int(which)); }

enum class CostText { shortColour = 4, enoughColour = 5, lacksSpirit = 7, lacksGold = 8 };
const std::string& heroText(CostText which) { return text("heroMsg", int(which)); }

std::string judgedSum(i64 sum, bool isEnough) {
    return textInk("heroMsg", int(isEnough ? CostText::enoughColour : CostText::shortColour))(toText(sum));
}

// The server names the warrior's effect. The row for the hero's own job is found from it with a
// stride of 10,000.
const stItemEffect* meridianRow(int warriorsId, int job) {
    constexpr int jobStride = 10'000;
    return getItemEffect(effectIdOfJob(warriorsId, job, jobStride));
}

// Returns "12" or "3-7", followed in green by what the next level adds.
std::string attributeText(PropRange range, const stItemEffect* now, const stItemEffect* next) {
    // A missing row counts as 0, so before the first level the whole value of the next row shows
    // as gain.
    const auto value = [](const stItemEffect* row, int property) { return row ? i64{getValue(*row, property)} : 0; };
    const auto written = [&](i64 low, i64 high) { return toText(low) + (range.ceil != 0 ? '-' + toText(high) : ""); };
    const i64 low = value(now, range.floor), high = value(now, range.ceil);
    const i64 lowGain = value(next, range.floor) - low, highGain = value(next, range.ceil) - high;
    // A single value shows a gain only if it rises, a range as soon as either end changes. For
    // example, 12-36 followed by 13-39 gives "+1-3".
    const bool gains = next && (range.ceil != 0 ? lowGain != 0 || highGain != 0 : lowGain > 0);
    return written(low, high) + (gains ? GREEN_COLOR('+' + written(lowGain, highGain)) : "");
}

}

PulsePanel::PulsePanel(Q8Dialog& frame)
    : Page(frame, {.name = "meridians", .deafUntilShown = true}),
      repeat(activate, {.idle = pulseText(PulseText::start), .running = pulseText(PulseText::stop)}, 600ms,
             [this] { activePulse(); }) {
    get<Q8Panel>(5).addChild(page);
    page.clipRect = Rect{0, -340, page.width(), 615}; // the page reaches above its origin
    page.addChild(get<Q8Panel>(469));                 // the drawer, in front of all else
    for (const int decoration : {281, 466, 468, 1000}) get<Q8Component>(decoration).touchable = false;
    for (Q8Animation* glow : shortGlows) glow->stop();

    activate.onTap([this] { toggleActivation(); });
    // Unlike `order` below, this lets quick taps through one after another, so the player can
    // exchange several times in a row.
    exchange.onTap([] { orderMore("exchangeRealGas"); });
    if (Q8Component* host = fetch.host()) host->addChild(fetch); // in front of the bar of the stored spirit
    fetch.onTap([] { order("exchangeRealGasByFakeGas"); });
    get<Q8Button>(492).onTap([this] { quickBuy.toggle(); });
    listen(quickBuy.opened, [this] { ask(*this, "getHeroRealGasPanel"); });

    onCode(8, &PulsePanel::takePage);
    onCode(9, &PulsePanel::takeOffers);
    onCode(10, &PulsePanel::takeStore);
    onCode(11, &PulsePanel::takeActivation);

    MainPlayer& player = MainPlayer::getme();
    for (auto* level : {&player.currentHeroLvl, &player.currentHeroRLvl})
        listen(level->changed, [this](int) { refreshExchangeButton(); });
    listen(combat::Skills::getme().changed, [this](int) {
        // A hidden page can skip this, since `onShow` refreshes the skills anyway.
        if (isShown()) skills.refreshMagics();
    });
    listen(player.currentHeroJob.changed, [this](int) { forgetCosts(); });
    for (Watched<u32>* gold : {&player.m_dwGold, &player.m_dwBindGold})
        listen(gold->changed, [this](u32) {
            // While costs are awaited, the stored ones belong to the hero before, and judging them
            // by the new gold would mislead.
            if (!costs.isAwaited()) refreshPulsePanel();
        });
    refreshExchangeButton();
    setPulseLvl(0);
}

void PulsePanel::forgetCosts() {
    costs.await();
    isExchangeTold = false;
    refreshExchangeButton();
    // A closed drawer needs no request here, because opening it sends one.
    if (quickBuy.isOpen()) ask(*this, "getHeroRealGasPanel");
}

// When the window is shown again on this tab, `HeroDialog` doesn't send this request.
void PulsePanel::onShow() {
    ask(*this, "heroJingMaiPanel");
    skills.awaitSwitches();
    skills.refreshMagics();
}

void PulsePanel::takePage(const Json& data) {
    // The slots must know their skills first: `showSwitches` looks up each state by the slot's
    // skill and enables only learnt ones.
    skills.refreshMagics();
    skills.showSwitches(data["skilltab"]);
    storedSpirit = data.number64("fakeGas");
    storeCapacity = data.number64("maxfakegas");
    takeLevel(data, data.number("jingMaiLvl"));
}

void PulsePanel::takeOffers(const Json& data) {
    for (const auto& [label, key] : {std::pair{494, "gas"}, {475, "gold"}, {474, "exp"}, {476, "count"}})
        get<Q8Label>(label).setText(toText(data.number64(key)));
    firstOffer.show(data.number("oneid"), data.number64("onermb"));
    secondOffer.show(data.number("twoid"), data.number64("twormb"));
    isExchangeTold = true;
    refreshExchangeButton();
}

void PulsePanel::takeStore(i64 stored) {
    storedSpirit = stored;
    refreshPulsePanel();
}

void PulsePanel::takeLevel(const Json& data, int level) {
    spirit = data.number64("realGas");
    spiritCost = data.number64("gas");
    goldCost = data.number64("gold");
    // This ends the waiting that `forgetCosts` began, and from here on changes of gold redraw the
    // price again.
    costs.answered();
    refreshPulsePanel();
    showEffectInfo(data.number("effid"), data.number("nextid"));
    setPulseLvl(level);
}

void PulsePanel::setPulseLvl(int level) {
    constexpr int acupoints[] = {288, 294, 289, 295, 290, 296, 291, 297, 293, 292}; // in the order in which they light up
    // A level splits into a tier and the stars within it. Level 12, for example, is the second
    // star of the second tier and lights 288 and 294.
    const Grade grade = Grade::of(level);
    stage = grade.tier;
    stageNumber.show(stage);
    stageUp.showLevel(stage);
    for (int i = 0; i < std::ssize(acupoints); ++i) get<Q8Panel>(acupoints[i]).setVisible(i < grade.stars);
}

void PulsePanel::showEffectInfo(int effectId, int nextId) {
    const int job = currentHeroJob();
    const stItemEffect* now = meridianRow(effectId, job);
    const stItemEffect* next = meridianRow(nextId, effectId != 0 ? job : 0);

    constexpr const char* attackTitles[] = {"pwlgj", "pmfgj", "pdsgj"};
    if (isHeroJob(job)) get<Q8Panel>(603).setBgImage(attackTitles[indexOfJob(job)], "1");

    const i64 present = now ? getFightPower(*now, job) : 0;
    power.setNumber(present);
    // The gain is the difference between the two rows' fight power. Without a next row it stays
    // empty.
    powerGain.setText(next ? '+' + toText(getFightPower(*next, job) - present) : "");
    // The gain stands directly behind the number, one pitch for each digit, so the number must be
    // set before its length is read.
    powerGain.setAlign(DigitStyle::left, powerAt + Point{digitPitch * float(power.text().size()), 0});

    const std::pair<int, PropRange> rows[] = {
        {377, {PROP_INDEX_HP}},         {379, {PROP_INDEX_HIT}},          {380, {PROP_INDEX_CRIT}},
        {385, {PROP_INDEX_HP_RESTORE}}, {386, {PROP_INDEX_MP_RESTORE}},   {391, {PROP_INDEX_JUCK}},
        {392, {PROP_INDEX_CRIT_RES}},   {552, rangeOf(PROP_INDEX_MINAC)}, {388, rangeOf(PROP_INDEX_MINMAC)},
        {387, attackRange(job)}};
    for (const auto& [label, range] : rows) get<Q8Label>(label).setText(attributeText(range, now, next));
}

void PulsePanel::refreshPulsePanel() {
    // With 49 of 50 spirit, only the 49 takes the colour for too little. For gold, the price
    // itself is coloured.
    get<Q8Label>(331).setText(judgedSum(spirit, spirit >= spiritCost) + " / " + toText(spiritCost));
    get<Q8Label>(330).setText(judgedSum(goldCost, isGoldSatisfy(goldCost)));
    get<Q8Label>(468).setText(fractionText(storedSpirit, storeCapacity));
    get<Q8ProgressBar>(465).setValue(storedSpirit, storeCapacity);
}

// The text `exchangeGate` contains the level that the hero needs, such as "65", or the number of rebirths, such as "2r".
void PulsePanel::refreshExchangeButton() {
    const MainPlayer& player = MainPlayer::getme();
    const TabGate gate = TabGate::parse(pulseText(PulseText::exchangeGate));
    const int reached = gate.needsRebirths ? player.currentHeroRLvl.get() : player.currentHeroLvl.get();
    // A hero exactly at the threshold passes. The button also needs the offers, because without
    // them the player wouldn't see what he pays.
    const bool isOpen = reached >= gate.threshold;
    exchange.setEnabled(isOpen && isExchangeTold);
    get<Q8Label>(637).setVisible(!isOpen);
}

void PulsePanel::toggleActivation() {
    if (repeat.isRunning()) return repeat.stop();
    // The run starts before the first step, since that step may find too little spirit or gold and
    // stop it. In the reverse order the run would go on regardless.
    repeat.start();
    activePulse();
}

void PulsePanel::activePulse() {
    // While a result is awaited, the stored amounts may be out of date, so a shortage is not
    // judged then. If both are short, the notice names the spirit.
    if ((spirit < spiritCost || !isGoldSatisfy(goldCost)) && !Answers::getme().awaitsResult()) {
        for (Q8Animation* glow : shortGlows) glow->start(2);
        notice(heroText(spirit < spiritCost ? CostText::lacksSpirit : CostText::lacksGold), activate);
        return repeat.stop();
    }
    // Only a request that really went out is noted with its stage, against which a later level can
    // be compared.
    if (orderAttempt("activeJingMai")) stageUp.requestedAt(stage);
}

}
