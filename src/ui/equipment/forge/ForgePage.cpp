/*
 * Holds the selection flow that the forge's pages share. select() stores the position, marks it on
 * the board, stops the running operation, requests the costs and draws. setUp() runs the same
 * steps with the remembered position after it has fetched the board. Every page listens to the one
 * board, so a page ignores presses while it is not shown.
 */
#include "ui/equipment/forge/ForgePage.h"

namespace equipment {

namespace {
constexpr float powerPitch = 35;
}

ForgePage::ForgePage(Q8Dialog& frame, const PageRules& rules, ForgeBoard& board, Controls ids)
    : Page(frame, rules), board(board), sheet(get<Q8TouchSheet>(ids.sheet)),
      totalPower(get<Q8Panel>(ids.powerHolder), {.pattern = "qhzl%s_1", .pitch = powerPitch}) {
    // Centres the number in the frame. The holder is only as wide as one digit.
    listen(totalPower.resized, [this, &powerFrame = get<Q8Panel>(ids.powerFrame), &holder = get<Q8Panel>(ids.powerHolder)] {
        // With the text "1234" the other digits take 35 * 3 = 105. A holder 40 wide in a frame 245
        // wide then goes to x = (245 - 105 - 40) / 2 = 50.
        const float otherDigits = powerPitch * float(totalPower.text().size() - 1);
        holder.setX((powerFrame.width() - otherDigits - holder.width()) / 2);
    });
    redraw.on(store.changed);
    listen(board.pressed, [this](int pressed) {
        if (isShown()) select(pressed);
    });
}

void ForgePage::setUp() {
    board.moveInto(sheet);
    select(position);
}

void ForgePage::select(int chosen) {
    position = chosen;
    board.mark(position);
    onSelectionChanged();
}

void ForgePage::onSelectionChanged() {
    clearOperation();
    askServer();
    draw();
}

SidedForgePage::SidedForgePage(Q8Dialog& frame, const PageRules& rules, ForgeBoard& board, Controls ids, SideButtons sides)
    : ForgePage(frame, rules, board, ids), sides(sides) {
    get<Q8Button>(sides.player).onTap([this] { switchSide(0); });
    get<Q8Button>(sides.hero).onTap([this] { switchSide(1); });
    markSide();
    redraw.on(hud::GameData::getme().levelsChanged);
}

// Tapping the side that is already selected stops the operation but sends no new request.
void SidedForgePage::switchSide(int wanted) {
    const bool changes = std::exchange(type, wanted) != wanted;
    sheet.freshLocal();
    markSide();
    if (changes) onSelectionChanged();
    else clearOperation();
}

void SidedForgePage::markSide() {
    get<Q8Button>(sides.player).setSelected(isMain());
    get<Q8Button>(sides.hero).setSelected(!isMain());
}

// Stores the selection on each call, so a second call without a change returns false. Call it once
// per request.
bool SidedForgePage::hasTurned() {
    const std::pair selection{type, curPos()};
    return std::exchange(lastSelection, selection) != selection;
}

void SidedForgePage::showPositionPicture(int panel) { get<Q8Panel>(panel).setBgImage("equipBtn" + toText(curPos()), "1"); }

}
