/*
 * Registers the timed-quest dialogs with the dialog manager, under the names that scripts open
 * them by.
 */
#include "ui/quests/timed/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/orders.h"
#include "ui/quests/timed/ChuMoDialog.h"
#include "ui/quests/timed/ChuMoXinXiDialog.h"
#include "ui/quests/timed/XianShiQuest.h"

namespace quests {

namespace {

void visitAsVip() {
    // The level is a bit, not a number: level n is bit n + 6, so level 4 is bit 10.
    constexpr u32 vipLevel4 = 1 << 10;
    MainPlayer::getme().changeVipLvl(vipLevel4);
    orderMore("chuMoVisitNpc"); // `tryOrder` might not send it a second time
}

}

void installTimedQuests() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<XianShiQuest>("XianShiQuest");
    // The first sample is unnamed and has no preparation; the second runs `visitAsVip`.
    dialogs.add<ChuMoDialog>("ChuMoDialog", {.samples = {{}, {.name = "vip", .prepare = visitAsVip}}});
    dialogs.add<ChuMoXinXiDialog>("ChuMoXinXiDialog", {.layer = Layer::panels});
}

}
