/*
 * Turns a touch on the character dialog into an explanation of one attribute row. When a touch
 * begins, it is matched against two panels of names and then against vertical bands inside the
 * panel, which gives a row number that runs on from the first list into the second. The number
 * selects the text, and the box is sized to that text before it is placed. Row 0 stands for no row
 * and hides the box.
 */
#include "ui/character/attributes/AttributeTip.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"

#include <fmt/format.h>

#include <span>

namespace character {

namespace {

struct Band {
    float top, bottom;
};
// The gaps between the bands belong to no row: in the first list, y 30 lies between 24 and 46 and
// gives 0.
constexpr Band mainBands[] = {{0, 24}, {46, 72}, {88, 112}, {134, 160}, {182, 208}, {232, 257}};
constexpr Band specialBands[] = {{0, 26}, {48, 74}, {96, 122}, {146, 170}, {192, 218}, {240, 266}, {288, 312}};

int bandAt(std::span<const Band> bands, Point at, int firstRow) {
    constexpr float nameWidth = 100;
    if (at.x < 0 || at.x > nameWidth) return 0;
    const auto hit = std::ranges::find_if(bands, [at](Band band) { return at.y >= band.top && at.y <= band.bottom; });
    // The second list starts at row 1 + 6 = 7, so y 150 falls in its fourth band and gives 7 + 3 =
    // 10, the critical hit.
    return hit == bands.end() ? 0 : firstRow + int(hit - bands.begin());
}

// Two of the texts end in what the player's points come to.
std::string explanation(int row) {
    constexpr int criticalHit = 10, criticalResistance = 12;
    const auto percent = [](int points, double pointsAPercent) { return fmt::format("{:.2f}%", points / pointsAPercent); };
    const stARpgAbility& ability = MainPlayer::getme().ability;
    std::string said = text("herotip", row);
    if (row == criticalHit) said += percent(ability.nCrit, 160);
    if (row == criticalResistance) said += percent(ability.nCritResi, 100);
    return said;
}

}

AttributeTip::AttributeTip(Q8Dialog& dialog)
    : page(dialog.get<Q8Panel>(13)), mainNames(dialog.get<Q8Panel>(729)), specialNames(dialog.get<Q8Panel>(580)),
      box(dialog.get<Q8Panel>(809)), words(dialog.get<Q8Label>(811).wrap()) {
    page.clipRect = Rect{0, 0, page.width(), page.height()};
    page.addChild(box); // above everything else
    box.hide();
    box.touchable = false; // it lies over the next rows' names
    mainNames.touchGroup = true;
    specialNames.touchGroup = true;
    scope.listen(dialog.touched, [this](const Touch& touch) { see(touch); });
}

void AttributeTip::see(const Touch& touch) {
    if (touch.phase != Touch::began) return;
    if (const int row = rowUnder(touch)) show(row, touch.in(page));
    else box.hide();
}

int AttributeTip::rowUnder(const Touch& touch) const {
    if (touch.isTouchingQ8component(mainNames)) return bandAt(mainBands, touch.in(mainNames), 1);
    if (touch.isTouchingQ8component(specialNames)) return bandAt(specialBands, touch.in(specialNames), 1 + std::size(mainBands));
    return 0;
}

void AttributeTip::show(int row, Point at) {
    constexpr float belowFinger = 70;
    words.setText(explanation(row));
    // The text must be set first, because the box takes its height from the label. The label's y
    // is the margin above the text and is counted again for the margin below.
    box.setHeight(words.height() + 2 * words.y());
    box.setPosition(at.x,
                    std::min(at.y + belowFinger, page.height() - box.height())); // the page would clip the lowest rows' tips
    box.show();
}

}
