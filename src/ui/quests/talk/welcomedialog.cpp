#include "ui/quests/talk/welcomedialog.h"

#include "game/hud/Hud.h"
#include "game/script/orders.h"

namespace quests {

welcomedialog::welcomedialog() : Q8Dialog("welcomedialog") {
    get<Q8Button>(2).onTap([this] { begin(); });
    onBack([this] { begin(); });
    onCode(1, [this] { show(); });
    onCode(2, [this] { hide(); });
}

void welcomedialog::onShow() { hud::Hud::getme().maskIsClear = true; }
void welcomedialog::onHide() { hud::Hud::getme().maskIsClear = false; }

void welcomedialog::begin() {
    if (!orderAtEnd(ThisRole::getme(), "HuangYingJieMian_QianDuan")) return;
    LuaScript::getme().script("findnpc`4`22`22");
    Close();
}

}
