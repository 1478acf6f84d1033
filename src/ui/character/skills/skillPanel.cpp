/*
 * Lists the skills of one type and keeps the detail in step with the chosen cell.
 * `showSkillByType` rebuilds the cells and selects one; `select` moves the rim and tells the
 * detail. Changes to skills, bag, level, gifts or quests go through `redraw` to `refreshSkills`,
 * which updates the existing cells without rebuilding them. It does nothing while the page is
 * hidden, and `onShow` catches up.
 */
#include "ui/character/skills/skillPanel.h"

#include "engine/config/mydb_gamecfg.h"
#include "game/combat/skills/Skills.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/GameData.h"
#include "game/items/ItemStore.h"
#include "game/quests/Quests.h"

namespace character {

namespace {

struct SkillTypeTab {
    int button;
    SkillType type;
};
constexpr SkillTypeTab skillTypeTabs[] = {{812, SkillType::job}, {813, SkillType::specialRing}, {814, SkillType::wing}};

}

skillPanel::skillPanel(Q8Dialog& frame) : Page(frame, {.name = "skills"}) {
    // `tab` is captured by reference, which holds because the array is static.
    for (const SkillTypeTab& tab : skillTypeTabs) get<Q8Button>(tab.button).onTap([this, &tab] { showSkillByType(tab.type); });
    get<Q8Button>(814).hide(); // the wings' skills aren't offered
    rim.removeFromParent();
    rim.setPosition(4, 4);
    rim.touchable = false;

    redraw.on(combat::Skills::getme().changed);
    redraw.on(items::ItemStore::getme().changed);
    redraw.on(MainPlayer::getme().levelTold);
    redraw.on(hud::GameData::getme().hasGotFirstCharge.changed);
    redraw.on(hud::GameData::getme().hasGotLoginAward.changed);
    redraw.on(quests::Quests::getme().StartQuestAnimation);
}

void skillPanel::onWish(const Wish& wish) {
    get<Q8Panel>(179).hide(); // the view of `QuickSlotPage`
    get<Q8Panel>(133).show();
    if (wish.number() == 0) return;
    // An empty `shownType` also differs from `job`, so a wish that comes before the first show
    // builds the list here.
    if (shownType != SkillType::job) showSkillByType(SkillType::job);
    const auto cell = std::ranges::find(cells, wish.number(), &SkillCell::getSkillId);
    if (cell == cells.end()) return;
    select(*cell);
    scrollTo(*cell);
}

void skillPanel::onShow() {
    if (shownType) refreshSkills();
    else showSkillByType(SkillType::job);
}

void skillPanel::showSkillByType(SkillType type) {
    constexpr int firstCellId = 100001; // the guide finds the first cell by this id
    shownType = type;
    showTypeTabs();
    // The rim is a child of the chosen cell, so it is taken out before the cells are cleared.
    rim.removeFromParent();
    cells.clear();

    const std::vector<int> skills = skillsOfType(type);
    for (std::size_t place = 0; place < skills.size(); ++place) {
        const stMagicBase* firstLevel = mydb_gamecfg::getme().magic.find(skills[place], 1);
        if (!firstLevel) continue;
        SkillCell& cell = cells.add();
        // The place counts skills without a row too, so those leave a gap: place 2 is at 220 even
        // if place 1 is missing.
        cell.setY(float(place) * SkillCell::CELL_HEIGHT);
        cell.setSkillMsg(*firstLevel, type);
        cell.onTap([this, &cell] {
            // A second tap on the chosen cell is ignored; `choose` would close the panel for a
            // missing book.
            if (cell.getSkillId() != detail.skill()) select(cell);
        });
        if (place == 0) frame.ContentPanel().putComp(firstCellId, cell, true);
    }
    if (cells.empty()) return;

    // Prefers the first skill that can be upgraded right now, and falls back to the top of the
    // list.
    const auto ready = std::ranges::find_if(cells, [](const SkillCell& cell) {
        return SkillStanding::of(cell.getSkillId()).isCanUpgrade(MainPlayer::getme().level());
    });
    SkillCell& first = ready == cells.end() ? cells.front() : *ready;
    select(first);
    scrollTo(first);
}

void skillPanel::showTypeTabs() {
    for (const SkillTypeTab& tab : skillTypeTabs) {
        Q8Button& button = get<Q8Button>(tab.button);
        button.setBgImage(tab.type == shownType ? "skill_tabbtns" : "skill_tabbtn", "1");
        button.touchable = tab.type != shownType;
    }
}

void skillPanel::select(SkillCell& cell) {
    cell.addChild(rim);
    detail.choose(cell.getSkillId(), *shownType);
}

// Brings the cell's bottom edge to that of the list. With a list height of 400, a cell at 440
// gives -150; one at 110 would give 180, which is cut to 0.
void skillPanel::scrollTo(const SkillCell& cell) { list.scrollTo({0, std::min(list.height() - cell.y() - cell.height(), 0.f)}); }

void skillPanel::refreshSkills() {
    if (!isShown()) return;
    for (SkillCell& cell : cells) cell.updateSkillInfo();
    detail.redraw();
}

}
