#include "ui/instances/bosses/SuoYaoTa.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/orders.h"
#include "ui/instances/bosses/bossData.h"

namespace instances {

SuoYaoTa::SuoYaoTa() : SlidingEntry("suoyaota", {.closeButton = 30, .exit = Exit::closed}) {
    constexpr int floorRecords = 1, description = 2;
    get<Q8Label>(3).wrap("topleft").setText(text("suoyaota", description));
    get<Q8TouchSheet>(23).setStyle(Q8TouchSheet::TOUCH_STYLE_VERTICAL);
    for (const Json& record : textJson("suoyaota", floorRecords).list()) {
        SuoYaoTaCell& cell = floors.add();
        cell.touchable = false;
        cell.record = record;
        cell.floorName.setText(record.text("mapname", ""));
        cell.respawn.start(record.number("time", 0));
        topFloor = &cell; // the list ends with the top floor
    }
    setEventRunning(false);

    enterTop.onTap([] { order("SYT_EnterHuoDong"); });
    enter.onTap([] { order("SYT_Enter"); });
    onCode(1, &SuoYaoTa::showEvent);
    onCode(2, &SuoYaoTa::setBossTimes);
    ask(*this, "SuoYaoTabBossTime");
}

void SuoYaoTa::showEvent(int secondsLeft) {
    event.start(secondsLeft, [this](int left) {
        if (left == 0) setEventRunning(false);
    });
    setEventRunning(secondsLeft > 0);
    show();
}

void SuoYaoTa::setEventRunning(bool runs) {
    constexpr float topButtonX = 75, besideItX = 260, aloneX = 165;
    constexpr Ink white{0xFFFFFF};
    enterTop.setVisible(runs);
    enterTop.setX(topButtonX);
    enter.setX(runs ? besideItX : aloneX);

    if (topFloor) floors.moveTo(*topFloor, runs ? 0 : floors.size());
    const int rebirths = MainPlayer::getme().m_nRLevel.get();
    for (SuoYaoTaCell& cell : floors) {
        const bool isMarked = &cell == topFloor ? runs : suitsRebirths(cell.record, rebirths);
        cell.floorName.setTextColor(isMarked ? green : white);
    }
}

void SuoYaoTa::setBossTimes(const Json& byFloor) {
    for (SuoYaoTaCell& cell : floors)
        if (const std::string key = cell.record.text("key", ""); byFloor.has(key))
            cell.respawn.start(byFloor[key].number("time"));
}

}
