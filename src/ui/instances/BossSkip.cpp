#include "ui/instances/BossSkip.h"

#include "game/script/LuaScript.h"

namespace instances {

BossSkip::BossSkip() : Q8Dialog("bosszhijiatishi2") {
    get<Q8Button>(5).onTap([this] { transfer(); });
    onCode(1, &BossSkip::count);
}

void BossSkip::count(int seconds) {
    write(seconds);
    left.start(std::max(seconds, 1), [this](int now) { now > 0 ? write(now) : transfer(); }); // 0 leaves after a second, too
    show();
}

void BossSkip::write(int seconds) { line.setText(std::to_string(seconds) + "S秒自动传送"); }

void BossSkip::transfer() {
    left.stop();
    request("BZJ_EnterOtherFuBen");
    hide();
}

}
