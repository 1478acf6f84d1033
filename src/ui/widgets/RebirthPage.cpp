/*
 * Runs the rebirth page from three coded server messages: the state, the exchange terms and a new
 * cultivation value. Each handler stores what it receives, and draw() repeats the display from
 * these stored values whenever levels, gold or the mall catalogue change. Values that haven't
 * arrived yet are empty optionals, and their part of the page is skipped. The derived page
 * supplies the wearer, so the same code serves the player and the hero.
 */
#include "ui/widgets/RebirthPage.h"

#include "engine/component/Q8Button.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Q8ProgressBar.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/propertyTexts.h"
#include "game/items/purse.h"
#include "game/script/formats.h"
#include "game/script/orders.h"
#include "ui/widgets/attributeSheet.h"
#include "ui/widgets/textInk.h"

namespace {

constexpr int highestRebirth = 15;

enum class RebirthInk { name = 4, plain = 5, gain = 8, lacking = 9 }; // entries of the texts "rebirthMsg", such as "#66ff00"

Ink inkOf(RebirthInk entry) { return textInk("rebirthMsg", int(entry)); }

}

RebirthPage::RebirthPage(Q8Dialog& frame, const PageRules& rules, RebirthControls controls)
    : Page(frame, rules), ids(std::move(controls)) {
    for (const int id : {ids.currentProperties, ids.nextProperties}) get<Q8Label>(id).wrap().setLeading(5);
    get<Q8ProgressBar>(ids.bar).setRatio(0);
    get<Q8Button>(ids.rebirthButton).onTap([this] { askForRebirth(); });
    get<Q8Button>(ids.exchangeButton).onTap([this] { orderMore("exchangeXiuWei", whose()); });
    get<Q8Button>(ids.drawerButton).onTap([this] { pillDrawer.toggle(); });

    redraw.on(MainPlayer::getme().m_dwGold.changed);
    redraw.on(MainPlayer::getme().m_dwBindGold.changed);
    // The catalogue may arrive after the exchange terms; drawing again then fills the pill offers
    // that could not be shown before.
    redraw.on(shops::MallAllDatas::getme().changed);

    onCode(5, &RebirthPage::onState);
    onCode(6, &RebirthPage::onExchange);
    onCode(7, &RebirthPage::onCultivation);
}

// The stored state and terms stay until new answers replace them; only the two cost buttons wait
// again.
void RebirthPage::awaitCosts() {
    rebirthCost.await();
    exchangeCost.await();
}

void RebirthPage::onState(const Json& state) {
    rebirthCost.answered();
    // Gets the rebirths at the time of the answer, to be compared with those noted in
    // askForRebirth(); an answer without a new level plays nothing.
    rebirthEffect.showLevel(wearer().rebirths);
    cultivationNeeded = state.number64("maxxw");
    cultivation = state.number64("xw");
    requirement = Requirement{state.number("xwlvl"), state.number("beforelvl"), state.number("afterlvl")};
    redraw.now();
    // Called here and not from draw(), since the effect id isn't stored. A redraw therefore leaves
    // the property texts as they are.
    showEffects(state.number("effid"));
    ask(*this, "getXiuWeiPanel", whose());
}

void RebirthPage::onExchange(const Json& terms) {
    exchange = Exchange{.gain = terms.number64("xw"),
                        .experience = terms.number64("exp"),
                        .gold = terms.number64("gold"),
                        .left = terms.number("count"),
                        .pillId = terms.number("pill", 0),
                        .superPillId = terms.number("superpill", 0)};
    exchangeCost.answered();
    showExchange(*exchange);
}

// Field 0 is the message code, so "7+100" sets the cultivation to 100. The needed amount stays as
// the last state gave it.
void RebirthPage::onCultivation(const Fields<'+'>& code) {
    cultivation = code.number64(1);
    showCultivation();
}

void RebirthPage::askForRebirth() {
    if (!mayAskForRebirth()) return;
    // Notes the present level only if the order went out; otherwise a later rise could be taken
    // for the result of this request.
    if (order("zhuanSheng", whose())) rebirthEffect.requestedAt(wearer().rebirths);
}

void RebirthPage::draw() {
    showLevels();
    showCultivation();
    if (requirement) showRequirement(*requirement);
    if (exchange) showExchange(*exchange);
}

void RebirthPage::showLevels() {
    // Clamps so that an unexpected level can't ask for a glyph beyond 15 or below 0.
    const int level = std::clamp(wearer().rebirths, 0, highestRebirth);
    const bool hasNext = level < highestRebirth;
    showNumeral(ids.current, level);
    // At the highest level 0 stands for no next level, which showNumeral() answers by hiding the
    // whole block.
    showNumeral(ids.next, hasNext ? level + 1 : 0);
    for (const int id : {ids.requirement, ids.nextProperties}) get<Q8Label>(id).setVisible(hasNext);
    for (const int id : ids.belowTop) get<Q8Panel>(id).setVisible(hasNext);
    get<Q8Panel>(ids.topMark).setVisible(!hasNext);
}

// Up to ten, one glyph is the whole number; above it the first glyph is 10 and the second the
// rest. Level 14 shows glyphs 10 and 4, level 10 only glyph 10.
void RebirthPage::showNumeral(const RebirthControls::Numeral& numeral, int level) {
    constexpr int ten = 10;
    const auto showGlyph = [this](int panel, int number) { get<Q8Panel>(panel).setBgImage("prop_num1_" + toText(number), "1"); };
    get<Q8Panel>(numeral.block).setVisible(level > 0);
    get<Q8Panel>(numeral.second).setVisible(level > ten);
    if (level > 0) showGlyph(numeral.first, std::min(level, ten));
    if (level > ten) showGlyph(numeral.second, level - ten);
}

void RebirthPage::showCultivation() {
    if (!cultivation) return;
    get<Q8Label>(ids.cultivation).setText(fractionText(*cultivation, cultivationNeeded));
    get<Q8ProgressBar>(ids.bar).setValue(double(*cultivation), double(cultivationNeeded));
}

void RebirthPage::showRequirement(const Requirement& needed) {
    const items::Wearer who = wearer();
    const auto demand = [](int has, int least, const char* unit) { return greenIf(has >= least)(toText(least) + unit); };
    // The state names the rebirths needed beforehand, so the outcome is one more: needing 1
    // rebirth and ending at level 30 gives "2转30级". The sum is made in i64 so that it can't
    // overflow.
    const std::string outcome = toText(i64{needed.rebirths} + 1) + "转" + toText(needed.levelAfterwards) + "级";
    get<Q8Label>(ids.requirement)
        .setText((who.isHero() ? "英雄达到" : "角色达到") + demand(who.rebirths, needed.rebirths, "转") +
                 demand(who.level, needed.level, "级") + "可转生至" + GREEN_COLOR(outcome));
}

// The next level's effect is found through `effectid1` of the current one. If either is unknown,
// its label is emptied, so no text of an earlier level remains. Both labels list the same
// properties, chosen by the wearer's job.
void RebirthPage::showEffects(int effectId) {
    const items::PropList listed = items::parsePropCfg(text("rebirthMsg", wearer().job));
    const auto showLines = [&](int label, const stItemEffect* effect, RebirthInk values) {
        const items::ColouredLines colours{.propColor = inkOf(RebirthInk::name), .valueColor = inkOf(values)};
        get<Q8Label>(label).setText(effect ? items::parsePropStr(*effect, listed, colours) : "");
    };
    const stItemEffect* current = items::getItemEffect(effectId);
    showLines(ids.currentProperties, current, RebirthInk::plain);
    showLines(ids.nextProperties, current ? items::getItemEffect(current->effectid1) : nullptr, RebirthInk::gain);
}

void RebirthPage::showExchange(const Exchange& terms) {
    constexpr int levelThatWarnsOfExperience = 80;
    const auto showFigure = [this](int label, i64 value, bool lacks, RebirthInk otherwise) {
        get<Q8Label>(label).setText(inkOf(lacks ? RebirthInk::lacking : otherwise)(toText(value)));
    };
    // Only exactly at level 80 can the experience be marked as lacking; at 79 or 81 the figure
    // stays plain however little there is.
    const bool lacksExperience = wearer().level == levelThatWarnsOfExperience && experience() < terms.experience;
    get<Q8Label>(ids.exchangeGain).setText(toText(terms.gain));
    showFigure(ids.exchangesLeft, terms.left, terms.left <= 0, RebirthInk::gain);
    showFigure(ids.experienceCost, terms.experience, lacksExperience, RebirthInk::plain);
    showFigure(ids.goldCost, terms.gold, !items::isGoldSatisfy(terms.gold), RebirthInk::plain);
    // The hero's cells always show 1, the player's the count from the mall.
    const std::optional<int> count = wearer().isHero() ? std::optional{1} : std::nullopt;
    // The second pill is tried only if the first could be shown.
    if (pill.showFromMall(terms.pillId, count)) superPill.showFromMall(terms.superPillId, count);
}
