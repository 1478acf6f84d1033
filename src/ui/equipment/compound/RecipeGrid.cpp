/*
 * Shows what a recipe group makes in a fixed set of cells and reports a tapped recipe through
 * `chosen`. `show` stores the group and its recipes for the job; the tap handlers and `showMarks`
 * then read the same span, so cell i stands for `recipes[i]`. The cells are built once and reused,
 * and the spare ones are hidden.
 */
#include "ui/equipment/compound/RecipeGrid.h"

#include "game/hints/IconTip.h"
#include "game/items/Wearer.h"

namespace equipment {

namespace {

bool beatsWornPiece(const stItemBase& row) {
    return items::Wearer::player().weakerSlot(row.subtype).isBeatenBy(items::getEquipScore(row));
}

}

RecipeGrid::Cell::Cell() {
    constexpr Point size{234, 233};
    constexpr float outputY = 22, captionY = 114, captionHeight = 36, captionMargin = 10;
    setSize(size.x, size.y);
    output.setPosition((size.x - itembox::side) / 2, outputY);
    output.setNoTips(true);
    caption.touchable = false;
    caption.setFontsize(22);
    caption.setHVAlign("center");
    caption.setSize(size.x - 2 * captionMargin, captionHeight);
    caption.setPosition(captionMargin, captionY);
    addChild(caption);
}

RecipeGrid::RecipeGrid(Q8Panel& panel) : panel(panel) {
    constexpr std::size_t columns = 3;
    constexpr Point pitch{254, 200};
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const std::size_t line = i / columns;
        panel.addChild(cells[i]);
        cells[i].setBgImage("hcdi1", "1");
        cells[i].setPosition(pitch.x * float(i % columns), pitch.y * float(line));
        cells[i].onTap([this, i] {
            if (i < recipes.size()) chosen(recipes[i]);
        });
    }
}

void RecipeGrid::show(const RecipeGroup* shown, int job) {
    group = shown;
    // The span borrows the recipes, so their owner must outlive it. A null group leaves it empty,
    // which hides the cells and gives `showMarks` nothing to do.
    recipes = group ? group->recipesFor(job) : std::span<const Recipe>{};
    for (std::size_t i = 0; i < cells.size(); ++i) {
        Cell& cell = cells[i];
        cell.setVisible(i < recipes.size());
        if (!cell.visible()) continue;
        cell.output.setItemIdandCount(recipes[i].output);
        // Read after the item is set, because the row is that of the item now in the cell.
        const stItemBase& row = cell.output.getStitem().row();
        cell.caption.setText(row.showname, Colour{row.namecolor});
    }
    panel.show();
}

void RecipeGrid::showMarks(const MaterialStock& stock) {
    for (std::size_t i = 0; i < recipes.size(); ++i) {
        itembox& output = cells[i].output;
        const int material = recipes[i].material;
        // The badge counts only the material itself, not old equipment that can replace it.
        hints::showBadge(output, hints::countedIf(stock.count(material) >= group->cost));
        // `group` is not null here: the loop runs only if there are recipes, and those come from a
        // group.
        const bool hasOldEquipment = group->takesOldEquipment() && stock.heldFor(*group, material) >= group->cost;
        output.showCompoundHint(hasOldEquipment && beatsWornPiece(output.getStitem().row()));
    }
}

}
