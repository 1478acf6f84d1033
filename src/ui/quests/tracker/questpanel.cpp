/*
 * Keeps the HUD's list of quests in step with `trackerRows`. A change of the rows requests a
 * redraw, in which `showTaskLst` refills the cells by position, puts the selection back on its
 * quest and picks the tab. Taps go to `RowTaps`, whose choices and last clicked quest come back as
 * signals. The selection and the arrows are found by quest type, not by position, so they follow a
 * quest when the order changes. `moveMarks` runs each frame because they swing and the list
 * scrolls.
 */
#include "ui/quests/tracker/questpanel.h"

#include "engine/component/doubleTap.h"
#include "engine/display/Stage.h"
#include "game/guide/Target.h"
#include "game/guide/guideManager.h"

namespace quests {

namespace {

constexpr int trackerTab = 0, strongerTab = 1;
constexpr int strongerGuideLevel = 72;
constexpr float choicePitch = 64, choiceMargin = 10;

// The server's scripts use letters that are too large for the HUD's rows.
std::string inSmallerLetters(std::string markup) {
    // Accepts either kind of quote and writes single ones.
    for (const std::string quote : {"'", "\""}) markup = replaceAll(markup, "size=" + quote + "22" + quote, "size='20'");
    return markup;
}

// From 0 to 1 and back, once in each period.
float swing(Milliseconds period) {
    // In a period of 900 ms, 225 ms gives a share of 0.25 and a result of 0.5; 450 ms gives the
    // peak of 1.
    const float share = float((Clock::getme().now() % period).count()) / float(period.count());
    return 1 - std::abs(2 * share - 1);
}

}

questpanel::taskCell::taskCell(const Q8Component& pattern) : Row(pattern) {
    words.setHeight(60);
    words.setWordWrap(true);
    words.setShrink(true);
    setAllowTouchWhenScroll(true);
    opensTomorrow.setSize(width(), height());
    opensTomorrow.setBgImage("main_taskBg1_scale9", "#34,34,34,34");
    opensTomorrow.setFontsize(22);
    opensTomorrow.setText("第二天开启", Colour{0xFF9C00});
    addChild(opensTomorrow);
    // Reads `type` at the time of the tap, because a cell is filled with other quests during its
    // life.
    onTap([this] { RowTaps::getme().clickdistribut(type); });
}

void questpanel::taskCell::setinfo(const taskVO& row) {
    // A type of -1 means that the cell has held no quest yet. Such a cell takes taps at once, and
    // so does one that gets new text for the same type.
    const int before = std::exchange(type, row.type);
    if (before != -1 && before != type) {
        setEnabled(false);
        // Another change during the wait starts it afresh, so the row stays disabled for the full
        // time after the last one.
        settling.stop();
        settling = after(doubleTapTime, [this] {
            cancelPress(); // he has pressed it before he could see the new quest
            setEnabled(true);
        });
    }
    words.setText(inSmallerLetters(row.title + "<br>" + row.body));
    opensTomorrow.setVisible(row.opensTomorrow);
}

questpanel::questpanel(Q8Dialog& hud)
    : Page(hud),
      choiceButtons(choiceHolder, get<Q8Button>(403), {.at = {choiceMargin, choiceMargin}, .pitch = {0, choicePitch}}) {
    tab.addTabPanel(trackerTab, page);
    selection.touchable = false;
    selection.show();
    selection.setPosition(-10, -9);
    for (const HandInArrow* arrow : {&loopArrow, &eliteArrow}) {
        arrow->picture.touchable = false;
        page.addChild(arrow->picture); // the list would clip it
    }
    // Looks the row up when a guide asks for it, since the cell for a type can change with each
    // redraw.
    hud.nameTargets(guide::named::quest, [this](std::string_view type) { return GetQuestListCom(leadingInt(type)); });
    for (Q8Panel* part : {&choiceList, static_cast<Q8Panel*>(&list)})
        part->onTap([] { PlayerController::getme().removeTapMarker(); });

    redraw.on(Quests::getme().rowsChanged);
    listen(taps.choices.changed, [this](const auto&) { showChoices(); });
    listen(taps.lastClickQuest.changed, [this](const auto&) {
        if (const std::optional<int> type = taps.lastClickQuest.get()) setSelect(*type);
    });
    // Listens at the root of the stage, because touches outside this page would not arrive here
    // otherwise.
    listen(Stage::getme().root.touched, [this](const Touch& touch) {
        if (touch.phase == Touch::began && !touch.isTouchingQ8component(page)) taps.touchedElsewhere();
    });
    listen(guide::guideManager::getme().changed, [this] { followGuide(); });
    everyFrame([this] { moveMarks(); });
    // The signals report only later changes, so the present rows and choices are drawn once by
    // hand.
    showTaskLst();
    showChoices();
}

// Waits while a finger is down on the list, because its order may change and the tap would mean another quest.
void questpanel::showTaskLst() {
    // Nothing has been changed yet at this point, so the request simply repeats the whole redraw
    // later.
    if (list.isHeld()) return redraw.request();
    const std::vector<taskVO> rows = trackerRows();
    cells.resize(rows.size());
    // Cells are reused by position, which lets `setinfo` notice that a place has got another
    // quest.
    for (std::size_t i = 0; i < rows.size(); ++i) cells[i].setinfo(rows[i]);
    list.refresh();
    list.setHeight(std::min(list.extent().y, page.height())); // touches below the last row must reach the world

    // The exchange stands last, so the default is used up only when the main quest is really on
    // top. After that the player's selection is left alone.
    if (!rows.empty() && rows.front().type == MAINQUEST_ID && std::exchange(needDefaultSelect, false))
        selectedType = MAINQUEST_ID;
    // Has to follow the loop above, since it searches the cells by their new types.
    placeSelection();
    moveMarks();
    const int wanted = rows.empty() && MainPlayer::getme().level() >= strongerGuideLevel ? strongerTab : trackerTab;
    const std::pair view{rows, wanted};
    // The exchange stands first, so the view is stored even if the right tab is open. Equal rows
    // then leave the tab as it is; new rows or a new wanted tab can switch it.
    if (std::exchange(lastView, view) != view && tab.selectindex() != wanted) tab.setSelectIndex(wanted);
}

questpanel::taskCell* questpanel::GetQuestListCom(int type) const {
    // Gives the first row of this type, or null if the tracker has none, which callers must
    // expect.
    const auto found = std::ranges::find(cells, type, &taskCell::type);
    return found == cells.end() ? nullptr : &*found;
}

void questpanel::setSelect(int type) {
    selectedType = type;
    placeSelection();
}

// The selected type is kept while its row is missing, so the mark returns together with the row.
void questpanel::placeSelection() {
    Q8Component* cell = selectedType ? GetQuestListCom(*selectedType) : nullptr;
    if (!cell) selection.removeFromParent();
    else if (selection.host() != cell) cell->addChild(selection);
}

void questpanel::moveMarks() {
    const Quests& quests = Quests::getme();
    if (selection.parent()) selection.setAlpha(swing(1100ms));
    moveArrow(loopArrow, quests.cur_HuanTaskStatus() == QUESTCOMPLETED ? GetQuestListCom(RANDOMSTARQUEST_ID) : nullptr);
    moveArrow(eliteArrow, quests.cur_JYStatus() == QUESTCOMPLETED ? GetQuestListCom(JINGYING_ID) : nullptr);
}

// The arrow is visible while the middle of its row is in view.
void questpanel::moveArrow(const HandInArrow& arrow, const taskCell* row) {
    constexpr float arrowSwing = 26;
    const float y = row ? row->y() + list.offset().y : 0;
    // For a row of height 60 in a list of height 200, y must lie between -30 and 170. A null `row`
    // ends the test before its height is read.
    arrow.picture.setVisible(row && y > -row->height() / 2 && y < list.height() - row->height() / 2);
    // The arrow is a child of the page and not of the list, so the list's own position is added.
    arrow.picture.setPosition(arrow.x + arrowSwing * swing(900ms), list.y() + y);
}

void questpanel::followGuide() {
    const auto* cell = dynamic_cast<const taskCell*>(guide::guideManager::getme().control());
    if (!cell) return;
    setSelect(cell->type);
    // Takes the numbers by value, so the glide does not need the cell, which may hold another
    // quest before it ends. A cell at 126 is scrolled to -126, to the top of the list.
    scrolling.start(*this, Glide::usual, ease::quadOut, [this, from = list.offset().y, to = -cell->y()](float share) {
        list.scrollTo({0, std::lerp(from, to, share)});
    });
}

void questpanel::showChoices() {
    constexpr std::size_t fitBelowTheTop = 5;
    const std::vector<const stQuestChoice*>& choices = taps.choices;
    choiceButtons.clear();
    for (const stQuestChoice* choice : choices) {
        Q8Button& button = choiceButtons.add();
        button.setFontsize(22);
        button.setText(choice->name, Colour{0xFFFFFF});
        button.onTap([this, choice, &button] { taps.choose(*choice, button); });
    }
    // Three choices need 3 * 64 + 10 = 202.
    const float height = choicePitch * float(choices.size()) + choiceMargin;
    choiceHolder.setHeight(height);
    choiceList.setHeight(height);
    // Up to five choices keep the place from the layout. Each further one moves the list up by a
    // row, so seven put it at -128.
    choiceList.setY(choices.size() > fitBelowTheTop ? -choicePitch * float(choices.size() - fitBelowTheTop) : choiceListY);
    choiceList.setVisible(!choices.empty());
}

}
