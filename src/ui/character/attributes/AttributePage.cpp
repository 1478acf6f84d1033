/*
 * Fills the attribute page from the player's data and the worn items, and keeps it current. The
 * constructor places the cells, wires the drawer and the buttons, and ties signals to three
 * redraws, which call the drawing methods below. Bars, cells and values are redrawn apart, so a
 * change of health doesn't build the texts and the figure anew. Whatever a drawing method reads
 * needs its signal in the constructor, or the page shows an old value until something else redraws
 * it.
 */
#include "ui/character/attributes/AttributePage.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/WorldFacts.h"
#include "game/creatures/shownNames.h"
#include "game/hud/gates.h"
#include "game/items/ItemStore.h"
#include "ui/widgets/SoulChainTip.h"
#include "ui/widgets/attributeSheet.h"

namespace character {

using namespace items;

namespace {

// Where the cell for one position of worn equipment stands, measured within the panel that
// `placeCells` uses.
struct CellPlace {
    int position;
    Point at;
};
constexpr CellPlace cellPlaces[] = {
    {EQUIP_HEADDRESS, {621, 30}},   {EQUIP_NECKLACE, {621, 123}},    {EQUIP_CLOTHES, {5, 122}},
    {EQUIP_WEAPONS, {5, 29}},       {EQUIP_BRACELET_LEFT, {5, 215}}, {EQUIP_BRACELET_RIGHT, {621, 215}},
    {EQUIP_RING_LEFT, {5, 311}},    {EQUIP_RING_RIGHT, {621, 311}},  {EQUIP_SHOES, {621, 404}},
    {EQUIP_SPARE, {5, 404}},        {EQUIP_MEDAL, {315, 405}},       {EQUIP_DRAGON_SOUL, {420, 405}},
    {EQUIP_BLOOD_JADE, {105, 405}}, {EQUIP_WING, {525, 117}},        {EQUIP_SHIELD, {210, 405}},
    {EQUIP_SEAL, {525, 404}},       {EQUIP_SHOULDER, {105, 217}},    {EQUIP_KNEE, {105, 313}},
    {EQUIP_PENDANT, {525, 217}},    {EQUIP_HELM, {525, 313}}};

// Two rows end with the player's present value as a percentage. It is read at each call, so the
// tip needs no redraw.
std::string explanation(int row) {
    constexpr int criticalHit = 10, criticalResistance = 12;
    const stARpgAbility& ability = MainPlayer::getme().ability;
    std::string said = text("herotip", row);
    if (row == criticalHit) said += percentText(ability.nCrit, critPointsAPercent);
    if (row == criticalResistance) said += percentText(ability.nCritResi, 100);
    return said;
}

// Panel 580 is the one that `specialRows` refers to. It has seven ranges here, as many as the
// values in `special`, so a change to one table should be checked against the other.
AttributeTip::Rules tipRules() {
    return {.area = 13,
            .box = 809,
            .words = 811,
            .belowFinger = 70,
            .explain = explanation,
            .lists = {{729, {{0, 24}, {46, 72}, {88, 112}, {134, 160}, {182, 208}, {232, 257}}},
                      {580, {{0, 26}, {48, 74}, {96, 122}, {146, 170}, {192, 218}, {240, 266}, {288, 312}}}}};
}

// 150 of 200 gives 0.75 and 250 of 200 gives 1. A maximum of 0 gives 0 instead of a division by
// zero.
float shareOf(int now, int most) { return most > 0 ? std::clamp(float(now) / float(most), 0.f, 1.f) : 0; }

}

AttributePage::AttributePage(Q8Dialog& frame) : Page(frame, {.name = "attributes"}), tip(frame, tipRules()) {
    get<Q8Label>(173).setNativeFilter(Q8Filter::nameNativeFilter);
    get<Q8ProgressBar>(19).setTextColor(Colour{0xFFFFFF});
    get<Q8Panel>(732).touchable = false;
    placeCells();
    wireDrawer();
    wireButtons();

    // One signal may stand in several groups: `lookTold` redraws bars and values, and a change of
    // the items redraws cells and values.
    redrawBars.on(player.healthTold);
    redrawBars.on(player.hurt);
    redrawBars.on(player.lookTold);
    redrawCells.on(ItemStore::getme().changed);
    redrawValues.on(ItemStore::getme().changed); // the player's figure shows the worn shield
    redrawValues.on(player.ability.changed);
    redrawValues.on(player.fightPower.changed);
    redrawValues.on(player.levelTold);
    redrawValues.on(player.m_nRLevel.changed);
    redrawValues.on(player.lookTold);
    redrawValues.on(WorldFacts::getme().guildNamesChanged);
    // The signals tell only of later changes, so the first drawing is done here.
    for (Redraw* each : {&redrawBars, &redrawCells, &redrawValues}) each->now();
}

void AttributePage::placeCells() {
    Q8Panel& holder = get<Q8Panel>(195);
    for (const CellPlace& place : cellPlaces) cells.add(holder, {place.position}, place.at);
}

void AttributePage::wireDrawer() {
    // Exactly one of the two groups of rows shows at a time. The listeners below hold copies of
    // this function, since the local one is gone when they run.
    const auto showSpecial = [this](bool special) {
        specialRows.setVisible(special);
        mainRows.setVisible(!special);
    };
    // Sets the state of a closed drawer, as no signal has come yet.
    showSpecial(false);
    listen(drawer.opened, [showSpecial] { showSpecial(true); });
    listen(drawer.closed, [showSpecial] { showSpecial(false); });
    get<Q8CheckBox>(579).onTap([this] { drawer.toggle(); });
}

void AttributePage::wireButtons() {
    SoulChainTip::attach(get<Q8Button>(596), SoulChain::strengthening);
    SoulChainTip::attach(get<Q8Button>(597), SoulChain::level);
    SoulChainTip::attach(get<Q8Button>(598), SoulChain::soulStones);
    get<Q8Button>(633).onTap([this] {
        // This dialog closes before the other one is asked for.
        frame.Close();
        hud::openOrAlert("AttireDialog");
    });
}

void AttributePage::showIdentity() {
    const int rebirths = player.m_nRLevel;
    get<Q8Label>(173).setText(shownName(player.name()));
    // The texts for jobs start at 1, so job 0 takes text 1.
    get<Q8Label>(370).setText(text("system", player.nJob() + 1));
    // Level 80 after 2 rebirths reads "2转80级", and without a rebirth "80级".
    get<Q8Label>(371).setText((rebirths > 0 ? toText(rebirths) + "转" : "") + toText(player.level()) + "级");
    get<Q8Label>(372).setText(player.guildName().empty() ? "无帮会" : shownName(player.guildName()));
}

void AttributePage::showMyProperties() {
    const stARpgAbility& ability = player.ability;
    showCombatRows(frame, {.attackIcon = 732, .attack = 44, .defence = 42, .magicDefence = 43}, ability, player.nJob());

    // Pairs of a label and its value. `i64` is wide enough to hold the different kinds of numbers
    // in one table.
    const std::pair<int, i64> special[] = {{588, ability.nHit},    {589, ability.nJuck},    {590, ability.nLucky},
                                           {591, ability.nCrit},   {592, ability.nAtkCrit}, {593, ability.nCritResi},
                                           {594, player.pkValue()}};
    for (const auto& [label, value] : special) get<Q8Label>(label).setText(toText(value));
    fightPower.setNumber(player.fightPower.get());
}

void AttributePage::showBars() {
    constexpr float fullWidth = 192;
    // The text shows a maximum of at least 1, so 0 of 0 reads as 0 of 1, while the bar stays
    // empty. With 150 of 200 the bar is 0.75 * 192 = 144 wide.
    const auto show = [this](int label, int bar, int now, int most) {
        get<Q8Label>(label).setText(fractionText(now, std::max(most, 1)));
        get<Q8Panel>(bar).setWidth(shareOf(now, most) * fullWidth);
    };
    const CreatureHealth& health = player.health();
    show(736, 735, health.m_nHp, health.m_nMaxHp);
    show(718, 717, health.m_nMp, health.m_nMaxMp);
    // The internal force has a progress bar of its own, which takes both numbers instead of a
    // width. Only `onShow` and the signals for the other bars bring it up to date.
    get<Q8Label>(169).setText(fractionText(player.nowNG(), player.maxNG()));
    get<Q8ProgressBar>(19).setValue(player.nowNG(), player.maxNG());
}

void AttributePage::RefEquip() {
    const ItemContainer& worn = ItemStore::getme().worn();
    // Passes all worn items anew, not just the one that changed.
    cells.fill({worn.begin(), worn.end()});
}

void AttributePage::drawInsights() {
    // The shield comes from the store of items, unlike the dress, the weapon and the wing, which
    // the player object knows. Without a shield its looks are 0.
    const stItem* shield = ItemStore::getme().getEquipByWearPos(EQUIP_SHIELD);
    doll.setLooks({.dress = DollLooks::dressFor(player.dress(), player.isFemale()),
                   .weapon = player.weaponId(),
                   .wing = player.wingId(),
                   .shield = shield ? shield->row().looks : 0});
}

}
