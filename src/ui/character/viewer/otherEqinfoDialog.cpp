/*
 * Shows what another player or his hero wears, as item cells and as a doll with the looks. A look
 * request creates the dialog, so that it already listens when the reply comes. The constructor
 * binds the cells to wear positions once, and a reply then refills those same cells: it stores the
 * inspected wearer, drops the items that are not his, and fills the cells and the doll from the
 * rest. A hero is shown on the normal page only, so his reply also turns back to it.
 */
#include "ui/character/viewer/otherEqinfoDialog.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/enumCreature.h"
#include "game/creatures/shownNames.h"
#include "ui/widgets/runeWedge.h"
#include "ui/widgets/wornLooks.h"

namespace character {

using namespace items;

namespace {

// The layout's panels for the cells, in the order of the wear positions.
constexpr int baseHolders[] = {84, 85, 79, 78, 80, 81, 82, 83, 87, 86};
// The entries follow consecutive positions from the start that buildCells passes to addFrom, so
// inserting or reordering an id moves the items behind it to other cells.
constexpr int legendHolders[] = {60, 61, 55, 54, 56, 57, 58, 59, 63, 62};
constexpr int runeHolders[] = {70, 69, 68, 67, 71, 72, 66, 65};
constexpr int playerOnlyHolders[] = {88, 89, 90, 93, 92, 91};
constexpr int extraHolders[] = {102, 103, 104, 105};
constexpr int heroWingHolder = 100;

const std::string& heroSuffix() { return text("rankMsg", 3); }

// In a reply about a hero, male and female are exchanged. A hero's wing changes its look one level earlier than a player's.
WornLookRules inspectedLookRules(const Wearer& wearer) {
    if (!wearer.isHero()) return {.female = wearer.sex == enumCreature::SEX_FEMALE};
    // For example, a hero's wing at level 10 gives step 10 / 10 + 1 = 2, and at level 9 still 1.
    return {.female = wearer.sex == enumCreature::SEX_MALE, .wingStep = [](int level) { return level / 10 + 1; }};
}

struct ViewerCreator : Scope, One<ViewerCreator, Lifetime::run> {
    ViewerCreator() {
        listen(Inspection::getme().lookRequested, [] { otherEqinfoDialog::getme(); });
    }
};

}

void otherEqinfoDialog::createOnRequest() { ViewerCreator::getme(); }

otherEqinfoDialog::otherEqinfoDialog() : Q8Dialog("otherequip") {
    buildCells();
    get<Q8Panel>(99).hide();
    for (const int overRunes : {73, 75}) get<Q8Panel>(overRunes).touchable = false;
    turnTo(false);
    pageSwitch.onTap([this] { turnTo(!legendPage.visible()); });
    listen(Inspection::getme().lookReplied, [this](const Inspected& other) { reciveInfo(other); });
}

void otherEqinfoDialog::buildCells() {
    const auto cellFor = [this](int id, const std::vector<int>& positions) -> itembox& {
        Q8Panel& holder = get<Q8Panel>(id);
        holder.setBgImage(""); // the picture only marks the cell's place in the layout
        return cells.add(holder, positions);
    };
    for (int position = 0; position < MAX_BASE_EQUIP_COUNT; ++position) {
        std::vector<int> positions{position};
        // A base cell serves one position of the player and the same one in each hero's block.
        // With a block size of 10, position 2 also takes EQUIP_HERO_START + 2, then + 12, and so
        // on up to EQUIP_HERO_END.
        for (int onHero = EQUIP_HERO_START + position; onHero <= EQUIP_HERO_END; onHero += MAX_BASE_EQUIP_COUNT)
            positions.push_back(onHero);
        cellFor(baseHolders[position], positions);
    }
    const auto addFrom = [&](int position, std::span<const int> holders) {
        for (const int id : holders) {
            itembox& cell = cellFor(id, {position});
            if (isRune(position)) {
                clipToRuneWedge(cell, position);
                cell.setSize(cell.host()->width(), cell.host()->height());
            }
            ++position;
        }
    };
    addFrom(EQUIP_GOD_HEAD, legendHolders);
    addFrom(EQUIP_RUNE_UP, runeHolders);
    addFrom(EQUIP_MEDAL, playerOnlyHolders);
    addFrom(EQUIP_SHOULDER, extraHolders);
    cellFor(heroWingHolder, {EQUIP_HERO_WING});
}

void otherEqinfoDialog::reciveInfo(const Inspected& other) {
    const bool isHero = other.wearer.isHero();
    Wearers::getme().inspected = other.wearer; // the item tip shows the properties for this wearer's job

    get<Q8Label>(49).setText(shownName(other.playerName) + (isHero ? heroSuffix() : ""));
    get<Q8Label>(101).setText(shownName(other.clanName));
    for (const int holder : playerOnlyHolders) get<Q8Panel>(holder).setVisible(!isHero);
    get<Q8Panel>(heroWingHolder).setVisible(isHero);
    pageSwitch.setVisible(!isHero);
    if (isHero) turnTo(false); // all cells of a hero are on the normal page

    std::vector<stItem> worn = other.items;
    // This must come before the filling: a reply can hold the items of the player and of his
    // heroes together, and they share the base cells.
    std::erase_if(worn, [&](const stItem& item) { return !isWornBy(item, other.wearer); });
    cells.fill(worn);
    doll.setLooks(looksOfWorn(worn, other.wearer, inspectedLookRules(other.wearer)));
    show();
}

void otherEqinfoDialog::turnTo(bool legend) {
    legendPage.setVisible(legend);
    normalPage.setVisible(!legend);
    pageSwitch.setFgImage(legend ? "zjzhanzhuangzi" : "zjshengzhuangzi");
}

// Without the reset, item tips would still be read for the last inspected wearer after the dialog
// has closed.
void otherEqinfoDialog::onClose() { Wearers::getme().inspected.reset(); }

}
