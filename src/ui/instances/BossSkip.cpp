#include "ui/instances/BossSkip.h"

#include "engine/component/doubleTap.h"
#include "game/script/orders.h"

namespace instances {

BossSkip::BossSkip() : Q8Dialog("bosszhijiatishi2") {
    get<Q8Button>(5).onTap([this] { transfer(); });
    onCode(1, &BossSkip::count);
}

void BossSkip::count(int seconds) {
    write(seconds);
    left.start(std::max(seconds, 1), [this](int now) { tick(now); }); // a count of 0 also transfers after one second
    if (!visible()) dropTapsUntilRest(*this);                         // the player may be tapping a monster there
    show();
}

void BossSkip::tick(int seconds) {
    if (seconds > 0) write(seconds);
    else transfer();
}

void BossSkip::write(int seconds) { line.setText(std::to_string(seconds) + "S秒自动传送"); }

void BossSkip::transfer() {
    if (!orderAtEnd(ThisMap::getme(), "BZJ_EnterOtherFuBen")) return; // a tap without a connection doesn't stop the countdown
    left.stop();
    hide();
}

}
