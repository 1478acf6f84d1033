/*
 * Shows a rune with its extra properties, and orders their activation, washing or change. A tap in
 * the shared lists reaches chooseRune(), which asks for the costs and lets selectRune() reset the
 * row, costs and question. takeCosts() stores the answer, and only then does draw() fill the rows.
 * The page keeps the rune's id and looks the rune up for each drawing and order, so a rune that
 * has gone is noticed.
 */
#include "ui/equipment/runes/RuneWashPage.h"

#include "engine/config/BdfManager.h"
#include "game/equipment/runes.h"
#include "game/items/ItemStore.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace equipment {

namespace {
enum WashText { washHelp = 0, rowIsLocked = 1, nothingSelected = 5 };
}

RuneWashPage::RuneWashPage(Q8Dialog& frame, RuneLists& lists, Watched<i64>& essence)
    : Page(frame, {.name = "wash"}), lists(lists), essence(essence) {
    cell.setPosition(0, 0);
    cell.touchable = false;
    cell.box.setType(items::TYPE_NO_TIP);
    get<Q8Panel>(12).addChild(cell);
    for (int number = 1; number <= runeExtraRows; ++number) addRow(number);
    washButton.onTap([this] { wash(); });

    get<Q8Button>(288).onTap([this] {
        // The question stays open if the order was not sent.
        if (send(selectedRow, Operation::change)) question.hide();
    });

    get<Q8Label>(294).wrap().setText(text("runeMsg", washHelp));
    get<Q8Button>(295).onTap([this] { help.toggle(); });

    onCode(2, &RuneWashPage::takeCosts);
    onCode(5, &RuneWashPage::takeChangedRune);
    onCode(6, &RuneWashPage::takeOffers);
    redraw.on(items::ItemStore::getme().changed);
    redraw.on(essence.changed);
}

void RuneWashPage::addRow(int number) {
    PropertyRow& row = rows.add();
    row.box.onTap([this, number] { toggleRow(number); });
    // The text works like the box, but only in a filled row, because drawRows() hides the box of
    // the others.
    row.line.onTap([this, &row, number] {
        if (row.box.visible()) toggleRow(number);
    });
    row.activate.onTap([this, number] { send(number, Operation::activateOrWash); });
    // Needs no row number, because the button is visible only in the selected row.
    row.change.onTap([this] { change(); });
}

void RuneWashPage::onShow() {
    ask(*this, "openActiveRunePanel");
    ask(*this, "Rune_Buy_Open");
    lists.showBesideSlots([this](const items::stItem& tapped) { chooseRune(tapped); });
    offers.setPageShown(true);
    // An empty id is meant to select no rune, so the page waits for a tap in the lists.
    selectRune({});
}

void RuneWashPage::onHide() { offers.setPageShown(false); }

void RuneWashPage::selectRune(Id64 id) {
    rune = id;
    selectedRow = noRow;
    // The costs belong to the previous rune. Without them the rows stay blank until takeCosts()
    // runs.
    costs.reset();
    question.hide();
    redraw.now();
}

void RuneWashPage::chooseRune(const items::stItem& chosen) {
    costsTold.ask(*this, "clickRunePreperty", chosen.row().level);
    selectRune(chosen.i64ItemID);
}

void RuneWashPage::toggleRow(int number) {
    // A tap on the selected row clears the selection. The question is hidden because it was about
    // the former row.
    selectedRow = selectedRow == number ? noRow : number;
    question.hide();
    redraw.now();
}

void RuneWashPage::takeCosts(const Json& table) {
    if (!costsTold.answered()) return;
    if (!costs) selectedRow = 1; // later answers must keep the player's selection
    costs = table;
    redraw.now();
}

// Selects the changed rune, unless the player has selected another one in the meantime.
void RuneWashPage::takeChangedRune(const std::string& id) {
    const items::stItem* changed = findRune({leadingU64(id)});
    // The selection moves only if the rune with the selected id can no longer be found.
    if (changed && !findRune(rune)) chooseRune(*changed);
}

void RuneWashPage::draw() {
    const items::stItem* shown = findRune(rune);
    if (!shown) question.hide();
    cell.box.setitem(shown);
    get<Q8Label>(9).setText(shown ? shown->showname() : "");
    get<Q8Label>(26).setText(shown ? runeRowLine(*shown, 0) : "");
    drawRows(costs ? shown : nullptr);

    // costText() is empty if there is no cost, for example with no row selected, and the label
    // then shows 0.
    const auto orZero = [](const std::string& cost) { return cost.empty() ? "0" : cost; };
    held.setText(toText(essence.get()));
    washCost.setText(orZero(costText(selectedRow, Cost::wash)));
    get<Q8Label>(285).setText(orZero(costText(selectedRow, Cost::change)));
    get<Q8Label>(291).formatText(costText(selectedRow, Cost::change));
}

void RuneWashPage::drawRows(const items::stItem* shown) {
    bool hasEmptyRow = false;
    for (int number = 1; PropertyRow & row : rows) {
        const std::string line = shown ? runeRowLine(*shown, number) : "";
        const bool isFilled = !line.empty();
        // Only the first empty row offers activation. If rows 1 and 2 are filled, row 3 shows the
        // activation cost and the rows after it show the locked text. A filled row stops the
        // condition before std::exchange, so it does not set the flag.
        const bool isNext = shown && !isFilled && !std::exchange(hasEmptyRow, true);
        const bool isSelected = isFilled && number == selectedRow;
        if (isNext) row.line.setText(costText(number, Cost::activate) + " 符文精华激活", GREEN_COLOR);
        else if (shown && !isFilled) row.line.setText(text("runeMsg", rowIsLocked), GRAY_COLOR);
        else row.line.setText(line);
        row.box.setVisible(isFilled);
        row.box.setSelected(isSelected);
        row.highlight.setVisible(isSelected);
        row.change.setVisible(isSelected);
        row.activate.setVisible(isNext);
        ++number;
    }
}

std::string RuneWashPage::costText(int row, Cost kind) const {
    constexpr Ink covered{0x33FF00};
    const std::string rowKey = toText(row), kindKey = toText(int(kind));
    // The table is nested, with numbers as text keys: the washing cost of row 2 is at "2", then
    // "3". The values of `Cost` are therefore part of the server's format.
    if (!costs || !costs->has(rowKey) || !(*costs)[rowKey].has(kindKey)) return "";
    const i64 cost = (*costs)[rowKey].number64(kindKey);
    return (essence.get() >= cost ? covered : red)(toText(cost));
}

// Refuses an empty row, because the server would activate it instead of washing it.
void RuneWashPage::wash() {
    // `noRow` must be tested first, because -1 would give an index far out of range. The box is
    // selected only if drawRows() found the row filled.
    if (selectedRow == noRow || !rows[std::size_t(selectedRow - 1)].box.selected())
        return notice(text("runeMsg", nothingSelected), washButton);
    send(selectedRow, Operation::activateOrWash);
    ask(*this, "openActiveRunePanel");
}

void RuneWashPage::change() {
    // With the box ticked the order goes out at once. Otherwise button 288 in the question sends
    // it.
    const bool isReminderOff = get<Q8CheckBox>(290).selected();
    if (isReminderOff) send(selectedRow, Operation::change);
    else question.show();
}

bool RuneWashPage::send(int row, Operation operation) {
    const items::stItem* selected = findRune(rune);
    if (!selected) return false;
    // The server is told whether the rune is worn, as 1 or 0.
    const bool isWorn = selected->location.btLocation == items::TYPE_EQUIP;
    // The map creates a row's SingleOrder on first use, so each row has its own.
    return work[row].order("activeRuneExProperty", selected->getItemId(), int{isWorn}, row, int(operation));
}

}
