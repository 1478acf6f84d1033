/*
 * Builds an accordion of filters and lays it out again after each tap. The constructor reads the
 * filter groups, and addGroup makes a head row and the choice rows for each of them;
 * modifyTypePanels then decides which rows are on the sheet and where. The tap handlers keep
 * references into `groups` and `folds`, so neither those containers nor the column itself may move
 * once it is built.
 */
#include "ui/shops/auction/FilterColumn.h"

#include "engine/component/Q8TouchSheet.h"
#include "engine/config/TableFile.h"

namespace shops {

struct FilterColumn::RowLook {
    const char* picture;
    float x;
    Point size;
    Rect caption;
    float fontSize;
};

FilterColumn::FilterColumn(Q8Dialog& dialog)
    : groups(readFilterGroups(getObject("auction"))), sheet(dialog.get<Q8TouchSheet>(21)), rows(sheet, dialog.get<Q8Panel>(38)) {
    dialog.get<Q8Panel>(38).removeFromParent();
    for (std::size_t i = 0; i < groups.size(); ++i) addGroup(groups[i], folds[i]);
    modifyTypePanels();
}

FilterColumn::StallTypePanel& FilterColumn::addRow(const RowLook& look, const std::string& caption) {
    StallTypePanel& row = rows.add();
    row.setBgImage(look.picture, "1");
    row.setSize(look.size.x, look.size.y);
    row.setX(look.x);
    row.caption.setPosition(look.caption.x, look.caption.y);
    row.caption.setSize(look.caption.width, look.caption.height);
    row.caption.setFontsize(look.fontSize);
    row.caption.setText(caption);
    return row;
}

void FilterColumn::addGroup(FilterGroup& group, Fold& fold) {
    constexpr RowLook headLook{"stallType", 2, {231, 90}, {24, 23, 204, 40}, 24};
    constexpr RowLook choiceLook{"substallType", 15, {228, 70}, {21, 12, 180, 40}, 20};
    const auto setOpen = [this, &fold](bool open) {
        fold.isOpen = open;
        modifyTypePanels();
    };

    fold.head = &addRow(headLook, group.chosen.name);
    fold.head->onTap([&fold, setOpen] { setOpen(!fold.isOpen); });
    for (const MarketFilter& choice : group.choices) {
        fold.subPanels.push_back(&addRow(choiceLook, choice.name));
        fold.subPanels.back()->onTap([this, &group, &fold, &choice, setOpen] {
            group.chosen = choice;
            fold.head->caption.setText(choice.name);
            setOpen(false);
            // This goes out last, so that a listener that calls `search` already gets the new
            // choice.
            chosen();
        });
    }
}

void FilterColumn::modifyTypePanels() {
    constexpr float belowHead = 4, belowChoice = 2;
    float y = 0;
    const auto stack = [&](StallTypePanel& row, float gap) {
        sheet.addChild(row);
        row.setY(y);
        y += row.height() + gap;
    };
    // Only an open group takes up space for its choices. If the first group is open with two
    // choices, they stand at 94 and 166 and the next head at 238, because 90 + 4 and twice 70 + 2
    // lie above it.
    for (const Fold& fold : folds) {
        stack(*fold.head, belowHead);
        for (StallTypePanel* choice : fold.subPanels) {
            if (fold.isOpen) stack(*choice, belowChoice);
            else choice->removeFromParent();
        }
    }
}

}
