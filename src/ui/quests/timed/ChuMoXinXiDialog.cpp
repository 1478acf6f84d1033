#include "ui/quests/timed/ChuMoXinXiDialog.h"

#include "engine/config/TimerFormat.h"
#include "game/guide/guideManager.h"
#include "game/travel/Travel.h"
#include "ui/quests/timed/demonTokens.h"

namespace quests {

ChuMoXinXiDialog::ChuMoXinXiDialog() : Q8Dialog("chumorenwuxinxi") {
    get<Q8Panel>(25).hide();
    get<Q8Button>(16).onTap([this] { flyToNpc(); });
    recount.on(items::ItemStore::getme().changed);
    onCode(1, &ChuMoXinXiDialog::fill);
}

void ChuMoXinXiDialog::onShow() {
    constexpr float belowMiddle = 20;
    setPosition(0, std::floor((stageHeight() - height()) / 2) + belowMiddle);
}

// "1" means that the boss is there. Otherwise the second field is the number of seconds until it appears.
void ChuMoXinXiDialog::fill(const std::string& state) {
    const Fields<','> fields{state};
    countdown.start(fields[0] == "1" ? 0 : fields.number(1), [this](int left) { writeBoss(left); });
    writeBoss(countdown.left());
    setItemCount();
    showInPlace();
}

void ChuMoXinXiDialog::writeBoss(int secondsToWait) {
    boss.setText(secondsToWait > 0 ? secondtofulltime(secondsToWait) : "可击败");
}

// Also continues a guide that waits for the first token.
void ChuMoXinXiDialog::setItemCount() {
    const int held = demonTokensInBag();
    tokens.setText(toText(held));
    guide::guideManager& guides = guide::guideManager::getme();
    if (guides.SpecialGudeId > 0 && held > 0 && !guides.isGuiding()) guides.SetStudyByID(guides.SpecialGudeId);
}

void ChuMoXinXiDialog::flyToNpc() {
    if (travel::Travel::getme().excuteScript(formatText("findnpc`%d`0`0", demonSlayingNpc))) hide();
}

}
