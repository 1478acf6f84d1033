/*
 * Lays the medals out in a sideways scrolling row and gives details of the expanded one. Taps and
 * expandWorn() both go through modifyMedalPanel(), which places every cell anew and has describe()
 * fill the expanded one. The star row and the effect label exist once and move to whichever cell
 * needs them.
 */
#include "ui/events/achievements/MedalStrip.h"

#include "game/items/ItemStore.h"
#include "game/items/propertyTexts.h"
#include "ui/widgets/textInk.h"

namespace events {

namespace {
constexpr float collapsedMedalWidth = 167, expandedMedalWidth = 340;
}

const items::stItem* wornMedal() { return items::ItemStore::getme().getEquipByWearPos(items::EQUIP_MEDAL); }

// The message that lists the properties has a number one above the job's. Without valueInk, values
// take the colour from message 6.
std::string medalProperties(const stItemEffect* effect, std::optional<Ink> valueInk) {
    constexpr int nameColour = 5, valueColour = 6;
    if (!effect) return {};
    const items::PropList listed = items::parsePropCfg(text("achievementMsg", items::jobOrOwn(0) + 1));
    return items::parsePropStr(
        *effect, listed, {textInk("achievementMsg", nameColour), valueInk.value_or(textInk("achievementMsg", valueColour))});
}

MedalStrip::MedalStrip(Q8Dialog& dialog, const MedalSequence& sequence) : dialog(dialog) {
    constexpr int picture = 168;
    sheet.setStyle(Q8TouchSheet::TOUCH_STYLE_HORIZONTAL);
    effect.wrap();
    for (const int medal : sequence.ids) {
        MedalPanel& cell = cells.add();
        cell.medal = medal;
        cell.get<Q8Panel>(picture).setBgImage("medal" + toText(medal), "1");
        // The handler keeps the cell's address, so cells must not move in memory afterwards.
        cell.onTap([this, &cell] { modifyMedalPanel(&cell); });
    }
    endMargin.setSize(collapsedMedalWidth, sheet.height());
    sheet.addChild(endMargin);
    modifyMedalPanel(nullptr);
}

void MedalStrip::expandWorn() {
    constexpr int cellsBefore = 2;
    const items::stItem* worn = wornMedal();
    if (!worn) return;
    const auto cell = std::ranges::find(cells, worn->dwBaseID, &MedalPanel::medal);
    if (cell == cells.end()) return;
    modifyMedalPanel(&*cell);
    const int position = int(std::distance(cells.begin(), cell));
    // Keeps up to two cells visible before the worn one. At position 3 the offset is (2 - 3) * 167
    // = -167; at positions 0 to 2 it is 0.
    sheet.scrollTo({float(std::min(cellsBefore - position, 0)) * collapsedMedalWidth, 0});
}

// Null collapses all cells. The shared controls are hidden first, or they would stay visible in
// the cell that held them before. With the first cell expanded, the next ones start at 340 and
// 507.
void MedalStrip::modifyMedalPanel(const MedalPanel* expanded) {
    starRow.hide();
    effect.hide();
    float x = 0;
    for (MedalPanel& cell : cells) {
        cell.name.hide();
        cell.stars.hide();
        cell.setWidth(&cell == expanded ? expandedMedalWidth : collapsedMedalWidth);
        cell.setPosition(x, 0);
        x += cell.width();
        // Without a worn medal the cell still widens but gets no details.
        if (&cell == expanded && wornMedal()) describe(cell, *wornMedal());
    }
    endMargin.setX(x);
}

// A medal below the worn one shows its five-star properties, one above it those of its first star.
void MedalStrip::describe(MedalPanel& cell, const items::stItem& worn) {
    constexpr int firstStar = 171;
    const items::stItem medal{.dwBaseID = cell.medal};
    cell.name.setText(Ink{medal.row().namecolor}(items::getItemName(cell.medal)));
    cell.name.show();
    if (cell.medal == worn.dwBaseID) {
        for (int star = 0; star < MedalSequence::topStars; ++star)
            dialog.get<Q8Panel>(firstStar + star).setBgImage(star < worn.dwLevel ? "star" : "starBg", "1");
        cell.addChild(starRow);
        starRow.show();
        return;
    }

    // The id of a medal's five-star effect is 5 above that of its one-star effect, not 4.
    const bool isPassed = cell.medal < worn.dwBaseID;
    const stItemEffect* gives = medal.ItemEffectBase();
    if (gives && isPassed) gives = items::getItemEffect(gives->effectid + MedalSequence::topStars);
    cell.stars.setText(isPassed ? "5星" : "1星");
    cell.stars.show();
    effect.setText(medalProperties(gives));
    cell.addChild(effect);
    effect.show();
}

}
