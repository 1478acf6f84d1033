/*
 * Runs the dungeon's entry, the dialog that offers the next floor and the panel inside the
 * dungeon. The last two each remember how many keys their latest data asked for and set that
 * against the bag, again whenever the item store changes. Their buttons send the same order.
 */
#include "ui/instances/shenwei/shenWeiDialogs.h"

#include "game/items/ItemStore.h"
#include "game/script/formats.h"
#include "game/script/orders.h"

namespace instances {

namespace {

int floorKeysInBag() {
    constexpr int floorKey = 39;
    return items::ItemStore::getme().getItemCount(floorKey);
}

void askForNextFloor() { order("MoYuMoveToNextFloor"); }

}

ShenWeiMoYu::ShenWeiMoYu() : RewardEntry("shenweimoyu", "MoYuMoveToMap", sounds) {
    showRewards({}, leftEmpty); // its NPC opens it without any data
    onCode(1, &ShenWeiMoYu::fill);
}

void ShenWeiMoYu::fill(const Json& dungeon) {
    showRewards(items::readRewards(dungeon["item"]), hidden);
    if (!isOpen()) show();
}

ShenWeiShiZhe::ShenWeiShiZhe() : SlidingEntry("shenweishizhe", {.closeButton = 43, .silent = true}) {
    get<Q8Button>(42).onTap(askForNextFloor);
    recount.on(items::ItemStore::getme().changed);
    onCode(1, &ShenWeiShiZhe::fill);
}

void ShenWeiShiZhe::fill(const Json& floor) {
    get<Q8Label>(69).setText(floor.text("CurCnt") + '/' + floor.text("MaxCnt"));
    keysNeeded = floor.number("num");
    setItemCount();
    if (!isOpen()) show();
}

void ShenWeiShiZhe::setItemCount() { get<Q8Label>(70).setText(toText(floorKeysInBag()) + '/' + toText(keysNeeded)); }

ShenWeiCopyDialog::ShenWeiCopyDialog() : Q8Dialog("shenweimoyuxinxi") {
    killedMark.hide();
    next.onTap(askForNextFloor);
    recount.on(items::ItemStore::getme().changed);
    // Codes 0 and 2 get empty handlers, so their messages leave the panel's contents alone.
    onCode(0, [] {});
    onCode(1, &ShenWeiCopyDialog::fill);
    onCode(2, [] {});
}

void ShenWeiCopyDialog::fill(const Json& data) {
    constexpr int firstFloorsMap = 3005, topFloor = 10;
    const int floor = data.number("ceng");
    const bool killed = data.number("IsJiSha") != 0, isTop = floor >= topFloor;

    // Floors have consecutive maps: floor 3 is on 3005 + 3 - 1 = 3007. The sum is made in `i64`,
    // so that an extreme floor number can't overflow an int.
    const std::string wayToBoss =
        formatText("findpoint`%d`%d`%d", i64{firstFloorsMap} + floor - 1, data.number("x"), data.number("y"));
    bossLink.setText("<u>" + data.text("monname") + "</u>");
    bossLink.setOnTap([wayToBoss] { LuaScript::getme().script(wayToBoss); });
    killedMark.setVisible(killed);
    rewards.show(items::readRewards(data["item"], "bind"));
    next.setBgImage(isTop ? "an3" : "an1", "1,11,21,31");
    next.setEnabled(!isTop);
    floorName.formatText(changeNumberToChinese(floor));

    // Both values must be stored before `SetItemInfo_swmy` reads them. They also serve the later
    // recounts, which bring no data of their own.
    keysNeeded = data.number("num");
    mayClimb = killed && !isTop;
    SetItemInfo_swmy();
    showInPlace();
}

void ShenWeiCopyDialog::SetItemInfo_swmy() {
    // Comes before `enough`, which takes no arguments and so rests on the amounts given here. With
    // 0 keys needed, a dead boss below the top floor is sufficient for the glow.
    keys.show(floorKeysInBag(), keysNeeded);
    nextGlow.set(mayClimb && keys.enough());
}

}
