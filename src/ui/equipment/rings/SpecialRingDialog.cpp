/*
 * Shows one panel for each special ring of the player's job, and the details of the selected ring.
 * States from the server go through `takeStates` to `showStates`, which repaints the panels and
 * decides on the selection, whereas a tap on a panel selects it directly. Both paths end in
 * `setSelectedPanel`, which reads the ring's state afresh from `states`. Badges take a separate
 * path, from IconTip to each panel's `showHints`. Automatic play is held while the dialog is
 * visible and the teleport ring isn't active.
 */
#include "ui/equipment/rings/SpecialRingDialog.h"

#include "game/combat/autoplay/AutoPlay.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/sounds.h"
#include "game/guide/guideManager.h"
#include "game/hints/IconTip.h"
#include "game/hud/GameData.h"
#include "game/items/propertyTexts.h"
#include "game/script/orders.h"

namespace equipment {

namespace {

struct RingHint {
    int ring;
    std::string_view code;
    bool isAcknowledged = false; // true: a tap on the ring tells the server that the hint was seen
};
// The code names the ring's entry among the "tejie" hints. A ring without a row here, such as 1,
// has no badge: `hintOfRing` returns null and `showHints` leaves at once.
constexpr RingHint ringHints[] = {{2, "sl"}, {3, "jn"}, {4, "fy"}, {5, "zy"}, {6, "fh", true}, {7, "zymb", true}};

const RingHint* hintOfRing(int ring) {
    const auto* found = std::ranges::find(ringHints, ring, &RingHint::ring);
    return found == std::end(ringHints) ? nullptr : found;
}

hints::Hints hintsAboutRing(const RingHint& hint) { return hints::IconTip::getme()["tejie"].about(hint.code); }

// The sound depends on the result of `orderAtEnd`. An order given while the line is down still
// reaches the server once the line is back, which closing the dialog relies on.
void activateRing(int ring) {
    if (orderAtEnd(ThisRole::getme(), "activeSpecialRing", ring)) playActiveSound();
}

}

// A new panel starts as locked, and the dialog's `showStates` corrects that when the states are
// known. The ring must be stored first, because `showHints` finds its hint by `ring.idx` and
// `shown` is empty-handed after the move.
void SpecialRingPanel::setRing(SpecialRing shown) {
    ring = std::move(shown);
    touchGroup = true;
    get<Q8Panel>(5).setBgImage("ring" + toText(ring.icon), "1");
    title.setBgImage("ringname" + toText(ring.icon), "1");
    condition.setText(ring.condition);
    condition.setNativeFilter(Q8Filter::getStrokeFilter(Colour{0x000000}, 1, 2, 2));
    selection.hide();
    badgeHolder.hide();
    showState(SpecialRings::locked);
    showHints();
}

// An active ring has no condition left to show, so its title moves from y 18 down to 32. Ready and
// locked rings differ only in the colour of the condition.
void SpecialRingPanel::showState(SpecialRings::State state) {
    constexpr Colour lockedColour{0xC5BA94}, readyColour{0xFBDB64};
    constexpr Point aboveCondition{98, 18}, alone{98, 32};
    condition.setVisible(state != SpecialRings::active);
    condition.setTextColor(state == SpecialRings::ready ? readyColour : lockedColour);
    title.setPosition(state == SpecialRings::active ? alone : aboveCondition);
}

void SpecialRingPanel::showHints() {
    const RingHint* hint = hintOfRing(ring.idx);
    if (!hint) return;
    using Entry = hints::Hints::Entry;
    const hints::Hints hints = hintsAboutRing(*hint);
    const auto isOther = [](const Entry& entry) { return entry.st != Entry::available && entry.st != Entry::counted; };
    // After a counted entry with 3, an entry of state 0 leaves the badge lit; after a count of 0
    // it leaves it dark. The test for emptiness is needed because `all_of` is true for an empty
    // list, and an old badge would then stay lit.
    if (!hints.entries.empty() && std::ranges::all_of(hints.entries, isOther)) return; // the badge stays as it is
    const hints::Badge badge = hints.badge();
    badgeHolder.setVisible(badge != hints::Badge::none);
    hints::showBadge(badgeHolder, badge);
}

// Sends nothing unless the ring is flagged in `ringHints` and still has an available hint. A tap
// on ring 6 with such a hint reports "fh", while ring 2 stays silent.
void SpecialRingPanel::acknowledgeHint() const {
    const RingHint* hint = hintOfRing(ring.idx);
    if (hint && hint->isAcknowledged && hintsAboutRing(*hint).available() > 0) hints::IconTip::seen("tejie", hint->code);
}

SpecialRingDialog::SpecialRingDialog() : Q8Dialog("tejie") {
    const MainPlayer& player = MainPlayer::getme();
    for (SpecialRing& ring : specialRingsOf(player.nJob())) addRing(std::move(ring));
    get<Q8Label>(42).formatText(player.m_nLoginDays);

    // The picture can be tapped even if the ring is locked. The server then refuses.
    picture.touchable = true;
    picture.onTap([this] { activateRing(selected); });
    activation.onTap([this] { activateRing(selected); });
    // The button and the mark stay hidden until `setSelectedPanel` knows the state of the selected
    // ring.
    activation.hide();
    activeMark.hide();
    // `states` is shared and may already be filled when the dialog is built. This has to follow
    // the loop that adds the panels, because `showStates` does nothing without them.
    if (states.isKnown()) showStates();

    onCode(0, [this] { show(); });
    onCode(1, &SpecialRingDialog::takeStates);
    listen(hints::IconTip::getme().changed("tejie"), [this] {
        for (SpecialRingPanel& panel : panels) panel.showHints();
    });
    // Ends the hold as soon as the teleport ring becomes active, even if the dialog stays open.
    listen(hud::GameData::getme().hasActiveTransRing.changed, [this](const auto&...) { holdUntilTeleportRing(); });
}

void SpecialRingDialog::addRing(SpecialRing ring) {
    constexpr int panelIds = 999; // a panel's id is `panelIds` plus the ring's number; the guide uses it
    SpecialRingPanel& panel = panels.add();
    // The number must be read here, before the ring is moved into the panel.
    panel.ID = panelIds + ring.idx;
    ContentPanel().putComp(panel.ID, panel);
    panel.setRing(std::move(ring));
    // The handler keeps a reference to the panel, so `panels` must not relocate its elements when
    // more are added.
    panel.onTap([this, &panel] {
        // From now on `showStates` keeps the player's selection instead of going to an active
        // ring.
        isChosen = true;
        setSelectedPanel(panel);
        panel.acknowledgeHint();
    });
}

void SpecialRingDialog::onShow() {
    ask(*this, "SpecialRingPanel");
    holdUntilTeleportRing();
}

// Activates the teleport ring for a new player who hasn't done it himself, because the next quests need it.
void SpecialRingDialog::onClose() {
    holdsPlay.reset();
    // Also works when a change of map closes the dialog. Once the teleport ring is active, closing
    // sends nothing.
    if (guide::guideManager::getme().CurGuideId == ringGuide && !hud::GameData::getme().hasActiveTransRing)
        activateRing(teleportRing);
}

// Works out the hold anew on each call, so it can follow any change: it lets go first and holds
// again only if both conditions are still met.
void SpecialRingDialog::holdUntilTeleportRing() {
    holdsPlay.reset();
    if (visible() && !hud::GameData::getme().hasActiveTransRing) combat::AutoPlay::getme().hold(holdsPlay.emplace());
}

void SpecialRingDialog::takeStates(const Json& byNumber) {
    states.setScriptMsg(byNumber);
    showStates();
}

// Until the player has chosen, the last active ring in the list is selected: with 1 and 2 active
// and 3 ready, `shown` moves to panel 1, then to panel 2, and stays there. Without a match the
// first panel is selected.
void SpecialRingDialog::showStates() {
    // A job without rings has no front panel to fall back on.
    if (panels.empty()) return;
    const SpecialRingPanel* shown = &panels.front();
    for (SpecialRingPanel& panel : panels) {
        const SpecialRings::State state = states.stateOf(panel.ring.idx);
        panel.showState(state);
        if (isChosen ? panel.ring.idx == selected : state == SpecialRings::active) shown = &panel;
    }
    setSelectedPanel(*shown);
}

void SpecialRingDialog::setSelectedPanel(const SpecialRingPanel& chosen) {
    const SpecialRing& ring = chosen.ring;
    const SpecialRings::State state = states.stateOf(ring.idx);
    selected = ring.idx;
    // The highlight is found by address, so `chosen` must be an element of `panels` and not a
    // copy.
    for (SpecialRingPanel& panel : panels) panel.selection.setVisible(&panel == &chosen);

    get<Q8Panel>(15).setBgImage("bringname" + toText(ring.icon), "1");
    picture.setBgImage("gring" + toText(ring.icon), "1,2,3,4");
    condition.setText(ring.condition);
    condition.setVisible(state != SpecialRings::active);
    activeMark.setVisible(state == SpecialRings::active);
    activation.setVisible(state == SpecialRings::ready);
    showEffect(ring.effecId);

    skillFrame.setVisible(ring.skillId > 0);
    get<Q8Panel>(21).setVisible(ring.skillId > 0);
    // An id of zero or below means that the ring has no skill. Its frame is hidden, and the box
    // gets 0 instead of a negative id.
    skill.setMagicId(std::max(ring.skillId, 0));
    skill.setMagicLvl(state == SpecialRings::active ? 1 : 0);
}

void SpecialRingDialog::showEffect(int effectId) {
    using namespace items;
    Q8Label& life = get<Q8Label>(26);
    Q8Label& attack = get<Q8Label>(27);
    Q8Label& armour = get<Q8Label>(28);
    Q8Label& magicArmour = get<Q8Label>(31);
    const stItemEffect* effect = getItemEffect(effectId);
    if (!effect) {
        for (Q8Label* label : {&life, &attack, &armour, &magicArmour}) label->setText("");
        return;
    }
    // `most` is the property with the upper bound, and `rangeOf` finds the lower bound that
    // belongs to it. Values of 3 and 8 give "name: 3-8".
    const auto rangeLine = [effect](int most) {
        return ::formatText("%s: %d-%d", getPropName(most), getValue(*effect, rangeOf(most).floor), getValue(*effect, most));
    };
    power.setNumber(getFightPower(*effect));
    life.setText(getPropName(PROP_INDEX_HP) + ": " + toText(getValue(*effect, PROP_INDEX_HP)));
    attack.setText(getAttackPropName() + ": " + getAttackValue(*effect));
    armour.setText(rangeLine(PROP_INDEX_MAXAC));
    magicArmour.setText(rangeLine(PROP_INDEX_MAXMAC));
}

}
