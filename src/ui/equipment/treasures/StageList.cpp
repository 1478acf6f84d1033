/*
 * Builds a fixed row for each treasure stage once, then reuses the rows: `fill` gives them
 * consecutive item ids, and `turnTo` scrolls to a stage. After a change of treasure `fill` must
 * run first, because it forgets the shown stage.
 */
#include "ui/equipment/treasures/StageList.h"

#include "game/equipment/treasures.h"

namespace equipment {

namespace {
constexpr float stagePitch = 112;
}

StageList::treasureItemPanel::treasureItemPanel(const Q8Component& pattern) : Row(pattern) {
    cell.name = "shield"; // with this name, a shield's tip shows the inner force of this stage
    cell.setPosition(10, 10);
    onTap([this](Triggered& event) {
        if (&event.target != &cell) cell.callclick();
    });
}

StageList::StageList(Q8TouchSheet& sheet, Q8Panel& pattern)
    : sheet(sheet), rows(sheet, pattern, {.at = {5, 0}, .pitch = {0, stagePitch}}) {
    sheet.setStyle(Q8TouchSheet::TOUCH_STYLE_VERTICAL);
    for (int i = 0; i < Treasure::stageCount; ++i) rows.add();
}

void StageList::fill(int firstItem) {
    int item = firstItem;
    for (treasureItemPanel& row : rows) {
        row.cell.setItemIdandCount(item);
        row.get<Q8Panel>(129).setBgImage("name" + toText(item), "1");
        ++item;
    }
    shownStage = 0;
}

void StageList::turnTo(int stage) {
    // Stage 3 scrolls to -(3 - 1) * 112 = -224.
    if (std::exchange(shownStage, stage) != stage) sheet.scrollTo({0, -float(stage - 1) * stagePitch});
}

}
