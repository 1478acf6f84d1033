#include "ui/instances/climb/ChuangTianGuan.h"

#include "engine/config/BdfManager.h"
#include "game/items/purse.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace instances {

ChuangTianGuan::ChuangTianGuan() : SlidingEntry("chuangtianguan", {.closeButton = 10, .hidesOnWalkingAway = true}) {
    for (const int enter : {11, 22}) get<Q8Button>(enter).onTap([] { order("CTG_JinRu"); });
    get<Q8Button>(23).onTap([this] { sweep(); });
    offerSweep(false);
    onCode(1, &ChuangTianGuan::fill);
}

void ChuangTianGuan::fill(const Json& trial) {
    constexpr int allFloorsClimbed = 248;
    const int floor = trial.number("TZCeng"), rebirths = trial.number("NEEDZSLV");
    get<Q8Label>(24).setText(floor >= trial.number("MAXCeng") ? ::text("system", allFloorsClimbed) : formatText("第%d层", floor));
    get<Q8Label>(25).setText((rebirths > 0 ? toText(rebirths) + "转 " : "") + trial.text("NEEDLV") + "级");
    rewards.show(items::readRewards(trial["SHOWITEM"]));
    sweepPrice = trial.number64("YIJIAN_NEEDYB");
    offerSweep(trial.number("YIJIAN_ISSHOW") != 0);
    hide(); // so that an open dialog slides in again
    show();
}

void ChuangTianGuan::offerSweep(bool offered) {
    get<Q8Button>(11).setVisible(!offered);
    get<Q8Panel>(21).setVisible(offered);
}

void ChuangTianGuan::sweep() {
    constexpr int tooFewIngots = 4;
    if (items::isMoneySatisfy(sweepPrice) || Answers::getme().awaitsResult()) order("CTG_OneKey");
    else notice(::text("stallMsg", tooFewIngots));
}

}
