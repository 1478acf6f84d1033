/*
 * Shows one of three views for the floor that a script message describes: code 1 brings a usual or
 * top floor, code 2 the boss floor. A message with a code first hides the views, then its handler
 * shows the right one and restarts the countdown. The open gates are kept in `GateMarks`, outside
 * the panel, so closing the panel has to empty that set.
 */
#include "ui/instances/maze/ShiMuMiGongXinXi.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/PlayerController.h"
#include "game/map/gamemap.h"
#include "game/scene/MapAnimations.h"
#include "game/script/LuaScript.h"

namespace instances {

namespace {

void walkToMazeGate(int number) {
    const Json cell = textJson("smmgrukou", 1)[toText(number)];
    PlayerController::getme().goTo({gamemap::getme().m_nMapID, {cell.number("x"), cell.number("y")}});
}

void walkToMazeKeeper() { LuaScript::getme().script("findnpc`100`0`0`"); }

}

ShiMuMiGongXinXi::ShiMuMiGongXinXi() : Q8Dialog("shimumigongxinxi") {
    // The HUD shows this panel before the first floor's data arrive.
    hideViews();
    count.setText("");
    time.formatText("");

    // Each handler copies its number, 1 to 4 in the order of `gates`, which is the key of that
    // gate's cell in the table.
    for (int number = 1; Q8LabelButton * gate : gates) gate->onTap([which = number++] { walkToMazeGate(which); });
    get<Q8LabelButton>(48).onTap(walkToMazeKeeper);
    onCode(1, &ShiMuMiGongXinXi::showFloor);
    onCode(2, &ShiMuMiGongXinXi::showBossFloor);
}

bool ShiMuMiGongXinXi::OnScriptMsg(const ScriptMsg& message) {
    if (!message.code.empty()) hideViews();
    return Q8Dialog::OnScriptMsg(message);
}

void ShiMuMiGongXinXi::onClose() { GateMarks::getme().gateHash = std::set<int>{}; }

void ShiMuMiGongXinXi::hideViews() {
    for (Q8Panel* view : {&usualView, &topView, &bossView}) view->hide();
}

void ShiMuMiGongXinXi::showFloor(const Json& data) {
    constexpr int topFloor = 8; // the floor with its own view; `lastFloor` may differ
    const int floor = data.number("ceng"), lastFloor = data.number("maxceng");
    MapRoute::getme().ClearMapRoadPoint();
    topView.setVisible(floor == topFloor);
    usualView.setVisible(floor != topFloor);
    floorName.setText(floor == topFloor ? "顶层" : formatText("%d/%d", floor, lastFloor));
    count.formatText(data.number("cnt"));
    showGates(data["gatetab"].numbered());
    timeLeft.start(data.number("DJS"));
    // The last floor has no way onward: at 5 of 5 the usual view stays, but without its gate
    // buttons.
    for (Q8LabelButton* gate : gates) gate->setVisible(floor < lastFloor);
    showInPlace();
}

// A gate that the list leaves out keeps its state.
void ShiMuMiGongXinXi::showGates(const std::vector<Json>& states) {
    constexpr Colour openGate{0x00CC00}, shutGate{0xA5A5A5};
    // Works on a copy and assigns it once at the end. With 7 and 8 lit, a list that shuts 7 and
    // opens 9 leaves 8 and 9.
    std::set<int> lit = GateMarks::getme().gateHash.get();
    for (std::size_t i = 0; i < states.size(); ++i) {
        const bool isOpen = states[i].text("show") == "1";
        if (isOpen) lit.insert(states[i].number("gate"));
        else lit.erase(states[i].number("gate"));
        // The marks go by the gate's number, the buttons by its position in the list. Entries
        // beyond the last button change only the marks.
        if (i < gates.size()) gates[i]->setTextColor(isOpen ? openGate : shutGate);
    }
    GateMarks::getme().gateHash = lit;
}

void ShiMuMiGongXinXi::showBossFloor(const Json& data) {
    timeLeft.start(data.number("DJS"));
    floorName.setText("BOSS层");
    bossView.show();
    const bool isKilled = data.text("iskill") != "0";
    get<Q8Panel>(51).setVisible(isKilled);
    leave.setWon(isKilled);
    showInPlace();
}

}
