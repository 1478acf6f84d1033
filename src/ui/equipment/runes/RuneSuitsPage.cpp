/*
 * Shows the runes, bonuses, requirement and price of one suit, and orders a rune of it. Everything
 * goes through select(), which drops the old price, asks for the new one and refreshes the
 * controls for `current`. The server's messages with codes 3 and 4 bring the price and the
 * obtained rune, and both are ignored unless costTold.answered() holds. The number of suits and
 * much of their text come from "runeMsg".
 */
#include "ui/equipment/runes/RuneSuitsPage.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/equipment/runes.h"
#include "game/hud/GameData.h"
#include "game/items/propertyTexts.h"
#include "game/script/formats.h"
#include "game/script/orders.h"

namespace equipment {

namespace {

// Entries of "runeMsg". Suit N has the entries `firstRunes` + N and `wholeSuitNumbers` + N.
enum SuitText {
    // Suit 2 reads the id of its first rune from entry 12, and the number in its whole-suit text
    // from entry 202.
    firstRunes = 10,
    suitCount = 100,
    levelSuffix = 101,
    rebirthSuffix = 102,
    openSuitCount = 103,
    noProperty = 110,
    wholeSuitNumbers = 200
};
// The server sends this as the price of a rune that cannot be bought.
constexpr i64 notOffered = -1;

// Without the mark, find() returns npos and the whole text is kept. "A·B" with the mark "·" gives
// "A".
std::string textBefore(const std::string& whole, std::string_view mark) { return whole.substr(0, whole.find(mark)); }

}

RuneSuitsPage::RuneSuitsPage(Q8Dialog& frame, RuneLists& lists, Watched<i64>& essence)
    : Page(frame, {.name = "suits"}), lists(lists), essence(essence) {
    strip.setStyle(Q8TouchSheet::TOUCH_STYLE_HORIZONTAL);
    strip.setMoveEnable(false);
    get<Q8Button>(129).onTap([this] { select(current - 1); });
    get<Q8Button>(130).onTap([this] { select(current + 1); });
    get<Q8Button>(251).onTap([this] { order("RuneDuihuan", current); });
    onCode(3, &RuneSuitsPage::takeCost);
    onCode(4, &RuneSuitsPage::takeObtained);
    listen(essence.changed, [this](const auto&...) { showEssence(); });
}

void RuneSuitsPage::onFirstShow() {
    constexpr int usualSuits = 10, usualOpenSuits = 8;
    const int count = textNumber("runeMsg", suitCount, usualSuits);
    openSuits = textNumber("runeMsg", openSuitCount, usualOpenSuits);
    for (int suit = 1; suit <= count; ++suit) {
        const bool isOpen = suit <= openSuits;
        Row& panel = suits.add();
        panel.get<Q8Panel>(118).setBgImage((isOpen ? "runesuitpic" : "grunesuitpic") + toText(suit), "1");
        if (isOpen) panel.onTap([this, suit] { select(suit); });
    }
    select(1);
    // Added after select(1), so `current` is already a valid suit when the listener runs.
    listen(hud::GameData::getme().rewardFlagsTold, [this] { select(current); });
}

void RuneSuitsPage::select(int suit) {
    // The arrows rely on this limit. With 8 open suits, 9 becomes 8 and 0 becomes 1. The lower
    // limit is applied last, so `current` is at least 1 even if no suit is open.
    current = std::max(std::min(suit, openSuits), 1);
    // Until the answer comes, the empty price keeps the buy button disabled, so the old suit's
    // price cannot be taken for the new one.
    cost.reset();
    costTold.ask(*this, "RuneDuihuanGetNeed", current);
    showEssence();
    showObtained(nullptr);
    showArrows();
    get<Q8Panel>(234).setBgImage("runesuitpiczi" + toText(current), "1");
    for (int number = 1; Row & panel : suits) panel.get<Q8Panel>(119).setVisible(number++ == current);
    describe(textNumber("runeMsg", firstRunes + current));
}

void RuneSuitsPage::showArrows() {
    Q8Button& next = get<Q8Button>(130);
    get<Q8Button>(129).setVisible(current > 1);
    // With 10 suits of which 8 are open, the arrow is still visible at suit 8 but has the other
    // picture, and a tap selects 8 again.
    next.setVisible(current < std::ssize(suits));
    next.setBgImage(current >= openSuits ? "rune_right2" : "rune_right", "1");
}

void RuneSuitsPage::describe(int firstRune) {
    // The runes of a suit have consecutive item ids, in slot order.
    for (int slot = 0; slot < runeSlots; ++slot) preview[slot].setItemIdandCount(firstRune + slot);
    // The first rune stands for the whole suit: its row gives the requirement, bonuses, name and
    // colour.
    const stItemBase& row = preview[0].getStitem().row();

    const MainPlayer& player = MainPlayer::getme();
    // A rebirth requirement replaces the level requirement. Only with a `rebirthlvl` of 0 is
    // `wearlvl` compared with the player's level.
    const bool needsRebirths = row.rebirthlvl > 0;
    const int needed = needsRebirths ? row.rebirthlvl : row.wearlvl;
    const int reached = needsRebirths ? player.m_nRLevel.get() : player.level();
    get<Q8Label>(124).setText(toText(needed) + text("runeMsg", needsRebirths ? rebirthSuffix : levelSuffix),
                              greenIf(reached >= needed));

    get<Q8Label>(125).setText(items::runeSuitBonus(row, 3));
    get<Q8Label>(126).setText(items::runeSuitBonus(row, 5));
    Q8Label& whole = get<Q8Label>(127);
    whole.setText(textBefore(items::runeSuitBonus(row, runeSlots), "，") + "<br>" + text("RuneitemTips", 0) +
                  toText(textNumber("runeMsg", wholeSuitNumbers + current)));
    whole.setHeight(whole.gettextBounds().height + 5);
    get<Q8Label>(252).formatText(Ink{row.namecolor}(textBefore(row.showname, "·")));
}

void RuneSuitsPage::takeCost(i64 told) {
    if (!costTold.answered()) return;
    cost = told;
    showEssence();
}

void RuneSuitsPage::showEssence() {
    held.setText(toText(essence.get()));
    get<Q8Button>(251).setEnabled(cost.has_value());
    // An empty optional compares as less than any number, so the comparison is valid before the
    // price is known.
    price.setText(cost ? toText(*cost) : "", essence.get() >= cost ? green : red);
    get<Q8Panel>(253).setVisible(cost != notOffered);
    get<Q8Label>(254).setVisible(cost == notOffered);
}

void RuneSuitsPage::takeObtained(const std::string& id) {
    if (!costTold.answered()) return; // the rune is of the previously selected suit
    if (const items::stItem* rune = findRune({leadingU64(id)})) showObtained(rune);
}

void RuneSuitsPage::showObtained(const items::stItem* rune) {
    constexpr int firstExtraLabel = 239;
    obtained.setitem(rune);
    get<Q8Label>(255).setText(rune ? runeRowLine(*rune, 0) : "");

    std::vector<std::string> extras;
    if (rune) {
        // Grade 3 covers the sources 31 to 39.
        for (const int grade : runeGrades)
            for (int source = 10 * grade + 1; source < 10 * (grade + 1); ++source)
                if (rune->getRuneNonpareils(source)) extras.push_back(items::runeLine(*rune, source));
    }
    // Cuts or fills the list to one line per label. Without a rune the lines are empty, which
    // clears the labels of the previous one.
    extras.resize(runeExtraRows, rune ? GRAY_COLOR(text("runeMsg", noProperty)) : "");
    for (int label = firstExtraLabel; const std::string& line : extras) get<Q8Label>(label++).setText(line);
}

}
