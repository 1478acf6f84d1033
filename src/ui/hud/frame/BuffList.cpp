/*
 * Lists the player's buffs in a panel that a button opens and closes, and that a touch elsewhere
 * closes too. `fill` matches the rows to `m_BuffMap` whenever the buffs change, but only while the
 * panel is open; closing it drops the rows. A row whose buff has a duration runs its own timer for
 * the time left.
 */
#include "ui/hud/frame/BuffList.h"

#include "engine/config/TimerFormat.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/display/Stage.h"

namespace hud {

BuffList::BuffList(Q8Dialog& frame) : HudPage(frame) {
    panel.hide();
    emptyLine.touchable = false;
    emptyLine.setFontsize(20);
    emptyLine.setSize(panel.width(), 73);
    emptyLine.setText("没有生效的状态", Colour{0xF7E9C4});
    panel.addChild(emptyLine);
    button.onTap([this] { toggle(); });
    listen(player.buffsChanged, [this] { fill(); });
    listen(Stage::getme().root.touched, [this](const Touch& touch) {
        if (touch.phase != Touch::began || !panel.visible()) return;
        // The button is left out because its own tap toggles the panel: closed here first, the
        // panel would be opened again by that tap.
        if (!touch.isTouchingQ8component(panel) && !touch.isTouchingQ8component(button)) toggle();
    });
}

void BuffList::toggle() {
    panel.setVisible(!panel.visible());
    if (panel.visible()) bringOverAll(panel);
    fill();
}

void BuffList::fill() {
    if (!panel.visible()) return rows.clear();
    // Runs backwards, so that a removal shifts only rows that are already checked.
    for (std::size_t i = rows.size(); i-- > 0;)
        if (!player.m_BuffMap.contains(rows[i].buff)) rows.remove(rows[i]);

    // A buff keeps its row, so that the scroll position stays.
    const std::map<int, stBuffInfo> byId{player.m_BuffMap.begin(), player.m_BuffMap.end()};
    for (const auto& [id, buff] : byId) {
        const stDrugBuff& row = mydb_gamecfg::getme().drugBuff(id);
        if (!row.listed) continue;
        const auto shown = std::ranges::find(rows, id, &BuffListCell::buff);
        BuffListCell& cell = shown != rows.end() ? *shown : rows.add();
        cell.buff = id;
        cell.setInfo(row, buff);
    }
    // Asks the rows, not the map: the line also appears if the player has only buffs that aren't
    // listed.
    emptyLine.setVisible(rows.empty());
}

void BuffList::BuffListCell::setInfo(const stDrugBuff& row, const stBuffInfo& buff) {
    constexpr int countedBuff = 17, firstTallBuff = 851, lastTallBuff = 855;
    const bool isTall = row.buffid >= firstTallBuff && row.buffid <= lastTallBuff;
    Q8Label &name = get<Q8Label>(394), &description = get<Q8Label>(395);
    for (Q8Label* label : {&name, &description, &remainder}) label->setHVAlign("left");
    name.setAutoSize(TextField::horizontal);
    name.setText(row.buffname);
    description.setText(row.bufftips);
    description.setHeight(isTall ? 72 : 30);
    get<Q8Panel>(397).setY(isTall ? 106 : 70);
    setHeight(isTall ? 112 : 73);

    // A row is filled again at each change, so the old timer must end first, also where no new one
    // follows.
    ticking.stop();
    // This buff shows a count instead of a time: "余(5)" for 5, and nothing for 0.
    if (row.buffid == countedBuff) {
        remainder.setFontsize(19);
        remainder.setWidth(168);
        remainder.setX(136);
        return remainder.setText(buff.nBuffResidue > 0 ? formatText("余(%d)", buff.nBuffResidue) : "");
    }
    remainder.setFontsize(22);
    remainder.setAutoSize(TextField::horizontal);
    remainder.setVisible(buff.nBuffTime > 0);
    if (buff.nBuffTime <= 0) return;
    // Keeps the end as a point in time, so late ticks don't add up to an error.
    ends = buff.nBuffStartTime + std::chrono::seconds{buff.nBuffTime};
    ticking = every(250ms, [this] { showTimeLeft(); });
    showTimeLeft();
}

void BuffList::BuffListCell::showTimeLeft() {
    constexpr float rightGap = 10;
    // Rounds up: 1.2 seconds left show as 2, and 0 appears only once the time is over.
    remainder.setText(secondtofulltime(int(std::chrono::ceil<std::chrono::seconds>(ends - Clock::getme().now()).count())));
    // The text's width changes, so its right edge is set anew: in a row 300 wide, a text of 80 is
    // put at 210.
    remainder.setX(width() - remainder.width() - rightGap);
}

}
