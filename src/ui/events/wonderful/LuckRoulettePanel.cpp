/*
 * Runs the wheel from separate server messages: code 12 stores a sector, and code 13 spins as soon
 * as a valid sector is known. When the pointer stops, `rest` keeps the player's prize in `won` and
 * asks for the winners, and `listWinners` announces it. `winningSector`, `awaitsSector` and the
 * timer `spinning` carry the state between these calls.
 */
#include "ui/events/wonderful/LuckRoulettePanel.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/shownNames.h"
#include "game/hud/gates.h"
#include "game/items/effects.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

#include <numbers>

namespace events {

namespace {

constexpr int winnerTemplate = 394;
constexpr std::string_view wheelRequest = "ZYZP_Plane0414";

std::vector<Q8Component*> wheelSectors(Q8Dialog& frame) {
    std::vector<Q8Component*> sectors;
    // The place in this list is the sector's number less one, so the order matters: sector 5 is
    // panel 328 and sector 6 is panel 327.
    for (const int id : {323, 324, 325, 326, 328, 327, 330, 329}) sectors.push_back(&frame.get<Q8Panel>(id));
    return sectors;
}

bool isWheelSector(int number) { return number >= 1 && number <= WheelPointer::sectors; }

std::string prizeWords(const items::Reward& prize) { return toText(prize.count) + std::string{items::getItemName(prize.id)}; }

}

void WheelWinnerRow::write(std::string_view player, const items::Reward& prize) {
    constexpr int verbText = 236;
    name.setText(shownName(player));
    verb.setText(text("system", verbText) + ':');
    prizeLabel.setText(prizeWords(prize));
    // Each label starts where the one before it ends: with the name at x 10 and 40 wide, the verb
    // goes to 50.
    for (float x = name.x(); Q8Label * label : {&name, &verb, &prizeLabel}) {
        label->growRight();
        label->setX(x);
        x += label->width();
    }
}

LuckRoulettePanel::LuckRoulettePanel(Q8Dialog& frame)
    : Page(frame), cells(wheelSectors(frame)), winners(get<Q8Component>(321), get<Q8Panel>(winnerTemplate), {.pitch = {0, 30}}) {
    hand.setLocation(Q8Component::centred);
    turnPointer();
    spinButton.onTap([] { order("ZYZP_Button0414"); });
    rules.toggleWith(get<Q8Button>(319));
    get<Q8Button>(318).onTap([this] {
        this->frame.Close();
        hud::openOrAlert("ChargeDialog");
    });
    onCode(10, &LuckRoulettePanel::fill);
    onCode(11, &LuckRoulettePanel::listWinners);
    onCode(12, &LuckRoulettePanel::noteSector);
    onCode(13, &LuckRoulettePanel::spin);
}

void LuckRoulettePanel::fill(const Json& data) {
    constexpr int topUpToOpen = 5000;
    condition.setText(data.number("ljyuanbao", 0) >= topUpToOpen
                          ? "消耗1个“Varrow”卷+1个“Pellam”卷可转动1次。"
                          : "活动累计充值<font color='#fac341'>5000</font>元宝，即可开启幸运转盘");
    price.answered();
    timeLeft.start(data.number("djs", 0));
    prizes.clear();
    for (const Json& sector : data["All"].sequence()) prizes.push_back(items::readReward(sector["item"], "bind"));
    cells.show(prizes);
}

// `list` contains "NAME+ITEM+COUNT+" for each winner.
void LuckRoulettePanel::listWinners(const std::string& list) {
    constexpr std::size_t fieldsOfOne = 3;
    if (list.size() <= 1) return;
    winners.clear();
    const Fields<'+'> fields{list};
    // The strict comparison needs a field beyond the count, so a group that is cut off makes no
    // row: in "a+617+5+b+617+" the second group starts at 3 and fails.
    for (std::size_t i = 0; i + fieldsOfOne < fields.size(); i += fieldsOfOne)
        winners.add().write(fields[i], {.id = fields.number(i + 1), .count = fields.number64(i + 2)});
    if (const auto prize = std::exchange(won, {})) notice("恭喜您获得" + prizeWords(*prize));
}

void LuckRoulettePanel::noteSector(int sector) {
    // Stored even when out of range, so that a later `spin` sees it and asks again instead of
    // using an older sector.
    winningSector = sector;
    if (!isWheelSector(sector)) return;
    if (spinning.running()) pointer.aimAt(sector);
    else if (awaitsSector) spin();
}

void LuckRoulettePanel::spin() {
    // The last sector isn't cleared after a spin, so the next order may start towards it, and
    // `noteSector` re-aims the pointer when the new one comes.
    awaitsSector = !isWheelSector(winningSector);
    if (awaitsSector) return ask(*this, wheelRequest);
    static constexpr Milliseconds stepTime{16};
    spinButton.touchable = false;
    pointer.spinTo(winningSector);
    spinning.stop();
    spinning = everyFrame([this, next = Clock::getme().now() + stepTime]() mutable {
        // Catches up in steps of 16 ms, whatever the frame rate: a first frame of 300 ms makes 18
        // steps and leaves the next one due at 304.
        for (; next <= Clock::getme().now(); next += stepTime)
            if (!pointer.step()) return rest();
        turnPointer();
    });
}

void LuckRoulettePanel::turnPointer() {
    constexpr int halfTurn = 180, drawnAt = 45;
    // An angle of 45 is the picture's own position and gives 0; 135 gives a quarter turn.
    hand.setRotation(float((pointer.angle() - drawnAt) % (2 * halfTurn)) * std::numbers::pi_v<float> / halfTurn);
}

// Asks for the list of winners. When it arrives, `listWinners` announces the player's prize.
void LuckRoulettePanel::rest() {
    spinning.stop();
    turnPointer();
    spinButton.touchable = true;
    if (const auto sector = std::size_t(pointer.sector()); sector <= prizes.size()) won = prizes[sector - 1];
    ask(*this, wheelRequest);
}

}
