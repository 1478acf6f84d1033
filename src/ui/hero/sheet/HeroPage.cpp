/*
 * Shows the displayed hero's attributes, health, experience, figure and equipment. Signals from
 * the player, the heroes and the item store feed two separate redraws: draw for the numbers and
 * refreshEquip for cells and figure. Health comes in by two paths, a message and a look at the
 * hero on the map in each frame, and both write heroes.health, whose change leads to draw. The
 * displayed hero is read from heroes.displayedJob, which may differ from the current hero.
 */
#include "ui/hero/sheet/HeroPage.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8ProgressBar.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/CreatureManager.h"
#include "game/items/ItemStore.h"
#include "game/script/formats.h"
#include "ui/widgets/SoulChainTip.h"
#include "ui/widgets/attributeSheet.h"
#include "ui/widgets/travelLink.h"
#include "ui/widgets/wornLooks.h"

namespace hero {

using namespace items;

namespace {

// Gives the tip text for a row of the attribute list. The critical hit row also gets the displayed
// hero's value as a percentage, unless that hero has no values yet.
std::string explanation(int row) {
    constexpr int criticalHit = 8;
    const HeroValues* values = MainPlayer::getme().heroOfJob(Heroes::getme().displayedJob);
    std::string said = text("yingxiongtip", row);
    if (row == criticalHit && values) said += percentText(values->ability.get().nCrit, critPointsAPercent);
    return said;
}

AttributeTip::Rules tipRules() {
    return {.area = 13,
            .box = 634,
            .words = 636,
            .belowFinger = 60,
            .explain = explanation,
            .lists = {{591, {{0, 26}, {44, 70}, {90, 114}, {135, 160}, {178, 202}}},
                      {126, {{0, 26}, {54, 80}, {110, 135}, {160, 188}, {216, 240}, {270, 294}}}}};
}

}

HeroPage::HeroPage(Q8Dialog& frame) : Page(frame, {.name = "hero"}), tip(frame, tipRules()) {
    get<Q8Panel>(593).touchable = false;
    get<Q8Label>(1002).setVisible(!isOpenHeroEquip());
    factorNotice.hide();
    placeCells();
    wireDrawer();
    wireButtons();
    onCode(2, &HeroPage::onHealth);
    onCode(40, &HeroPage::showExperienceFactor);
    everyFrame([this] { followCreature(); });

    // Watches every hero's values, so that switching the display needs no new subscriptions. A
    // change in a hero who isn't displayed merely causes a redraw with the same numbers.
    for (HeroValues& values : player.heroes) {
        redrawValues.on(values.ability.changed);
        redrawValues.on(values.fightPower.changed);
    }
    for (Watched<int>* value : {&heroes.displayedJob, &player.currentHeroJob, &player.currentHeroLvl, &player.currentHeroRLvl})
        redrawValues.on(value->changed);
    redrawValues.on(heroes.health.changed);
    redrawValues.on(player.heroExp.changed);
    redrawValues.on(player.baseability.changed);
    redrawEquipment.on(heroes.displayedJob.changed);
    redrawEquipment.on(ItemStore::getme().changed);
}

// Puts the figure between the equipment panel's background and its controls.
Q8Panel& HeroPage::placeFigure() {
    // Runs while `doll` is being initialised, so it may use only members declared before `doll`.
    // `figure` is one of them.
    constexpr float belowTop = 48;
    Q8Panel& holder = get<Q8Panel>(44);
    const auto& others = holder.children();
    const auto isControl = [](const DisplayObject* other) { return dynamic_cast<const Q8Component*>(other) != nullptr; };
    figure.setSize(holder.width(), holder.height());
    figure.setY(belowTop);
    // Children that aren't a Q8Component count as background. The figure goes in at the index of
    // the first control, or at the end if there is none.
    holder.addChildAt(figure, std::size_t(std::ranges::find_if(others, isControl) - others.begin()));
    return figure;
}

// Fills two columns of five cells, row by row, so both arrays must have the same length. The rows
// lie 94 apart, from y 77 to y 453.
void HeroPage::placeCells() {
    constexpr int leftColumn[] = {EQUIP_WEAPONS, EQUIP_CLOTHES, EQUIP_BRACELET_LEFT, EQUIP_RING_LEFT, EQUIP_SPARE};
    constexpr int rightColumn[] = {EQUIP_HEADDRESS, EQUIP_NECKLACE, EQUIP_BRACELET_RIGHT, EQUIP_RING_RIGHT, EQUIP_SHOES};
    constexpr float left = 15, right = 631, top = 77, pitch = 94, inwards = 100;
    Q8Panel& holder = get<Q8Panel>(44);
    // One cell serves the same slot of all heroes: it is given a position for each job, the first
    // position of that hero plus the slot. Which hero's item appears is decided in refreshEquip.
    const auto addForAllHeroes = [&](int slot, Point at) {
        std::vector<int> positions;
        for (int job = 1; job <= jobCount; ++job) positions.push_back(Wearer::hero(job).firstPosition + slot);
        cells.add(holder, positions, at);
    };
    // Starts one pitch too high because the loop adds the pitch before placing a row. That leaves
    // y on the last row, 453, for the two extra cells after the loop.
    float y = top - pitch;
    for (std::size_t row = 0; row < std::size(leftColumn); ++row) {
        y += pitch;
        addForAllHeroes(leftColumn[row], {left, y});
        addForAllHeroes(rightColumn[row], {right, y});
    }
    // These two slots have a single position each instead of one for each hero. They stand 100
    // inwards from the columns, at x 115 and 531.
    cells.add(holder, {EQUIP_HERO_DRAGONHEART}, {left + inwards, y});
    cells.add(holder, {EQUIP_HERO_WING}, {right - inwards, y});
}

// The special rows follow the drawer's opened and closed signals, whereas the main rows are
// switched at the tap itself, from the state that toggle has just set.
void HeroPage::wireDrawer() {
    specialRows.hide();
    listen(drawer.opened, [this] { specialRows.show(); });
    listen(drawer.closed, [this] { specialRows.hide(); });
    get<Q8CheckBox>(124).onTap([this] {
        drawer.toggle();
        mainRows.setVisible(!drawer.isOpen());
    });
}

void HeroPage::wireButtons() {
    for (const int link : {556, 557, 561}) get<Q8LabelButton>(link).onTap([link] { followTravelLink(LinkBase::hero, link); });
    const std::pair<int, SoulChain> chains[] = {
        {535, SoulChain::strengthening}, {536, SoulChain::level}, {537, SoulChain::soulStones}};
    const auto isThePlayers = [] { return false; };
    for (const auto& [button, chain] : chains) SoulChainTip::attach(get<Q8Button>(button), chain, isThePlayers);
}

void HeroPage::onHealth(const Fields<'+'>& code) {
    heroes.health = Heroes::Health{.hp = code.number64(1), .mp = code.number64(2)};
}

// The hero on the map emits no signal when its health changes, so this reads it every frame.
void HeroPage::followCreature() {
    const BaseCreature* creature = player.heroTmpId != 0 ? CreatureManager::getme().Get(player.heroTmpId) : nullptr;
    // Forgetting the last reading makes the next sighting count as a change, even if the health is
    // the same as before.
    if (!creature) return creatureHealth.reset();
    const Heroes::Health now{.hp = creature->health().m_nHp, .mp = creature->health().m_nMp};
    // Writes only when the creature's own health differs from the previous frame's. Comparing with
    // heroes.health instead would let an unchanged creature overwrite a value that onHealth has
    // just stored.
    if (std::exchange(creatureHealth, now) != now) heroes.health = now;
}

void HeroPage::showExperienceFactor(int factor) {
    factorNotice.setText("恭喜您，本次升级获得" + changeNumberToChinese(factor) + "倍经验");
    factorNotice.show();
    // A timer still running from an earlier notice would hide the new one before its 800 ms are
    // over.
    factorShown.stop();
    factorShown = after(800ms, [this] { factorNotice.hide(); });
}

// All three heroes share one level and experience.
void HeroPage::draw() {
    get<Q8Label>(19).setText(parseLevel(player.currentHeroRLvl, player.currentHeroLvl));
    showBar(24, 25, player.heroExp, player.baseability.get().i64MaxHeroExp);
    const int job = heroes.displayedJob;
    // Level and experience are drawn in any case. If the displayed hero has no values, the rows
    // below keep what they showed before.
    if (const HeroValues* values = player.heroOfJob(job)) setHeroInfo(job, *values);
}

void HeroPage::setHeroInfo(int job, const HeroValues& values) {
    const stARpgAbility& ability = values.ability;
    get<Q8Panel>(114).setBgImage("heroName" + toText(job), "1");
    get<Q8Label>(20).setText(text("system", job + 1));
    fightPower.setNumber(values.fightPower.get());
    refreshMHP(job, ability);
    showCombatRows(frame, {.attackIcon = 593, .attack = 39, .defence = 40, .magicDefence = 41}, ability, job);

    const std::pair<int, int> special[] = {{134, ability.nHit},     {135, ability.nJuck},      {137, ability.nCrit},
                                           {138, ability.nAtkCrit}, {139, ability.nRestoreHp}, {140, ability.nRestoreMp}};
    for (const auto& [label, value] : special) get<Q8Label>(label).setText(toText(value));
}

// Only the current hero's health and magic are known. The others are shown with full bars.
void HeroPage::refreshMHP(int job, const stARpgAbility& ability) {
    const Heroes::Health full{.hp = ability.nMaxHP, .mp = ability.nMaxMP};
    const Heroes::Health now = job == player.currentHeroJob ? heroes.health.get() : full;
    showBar(34, 35, now.hp, full.hp);
    showBar(37, 38, now.mp, full.mp);
}

void HeroPage::showBar(int bar, int label, i64 now, i64 most) {
    get<Q8ProgressBar>(bar).setValue(double(now), double(most));
    get<Q8Label>(label).setText(fractionText(now, most));
}

// Picks the items worn by this hero out of everything worn, then gives the same list to the cells
// and the figure so that the two agree. The filter matters because the cells accept the positions
// of all heroes.
void HeroPage::refreshEquip(int job) {
    const Wearer hero = Wearer::hero(job);
    std::vector<stItem> worn;
    for (const stItem& item : ItemStore::getme().worn())
        if (isWornBy(item, hero)) worn.push_back(item);
    cells.fill(worn);
    doll.setLooks(looksOfWorn(worn, hero, {.female = hero.sex == enumCreature::SEX_FEMALE}));
}

}
