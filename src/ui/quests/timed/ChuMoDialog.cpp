#include "ui/quests/timed/ChuMoDialog.h"

#include "game/creatures/MainPlayer.h"
#include "game/creatures/roleModels.h"
#include "game/creatures/sounds.h"
#include "game/guide/guideManager.h"
#include "game/script/orders.h"
#include "ui/quests/timed/demonTokens.h"

namespace quests {

namespace {

constexpr struct { int button, needLabel; } handInOptions[] = {{55, 58}, {56, 59}, {57, 60}};

}

ChuMoDialog::ChuMoDialog() : SlidingDialog("chumorenwu", Exit::closed) {
    get<Q8Label>(8).setWordWrap(true);
    vipArea.hide();
    showNeeds({});
    for (int option = 1; const auto& controls : handInOptions)
        get<Q8Button>(controls.button).onTap([this, chosen = option++] { handIn.order("RiChang_shangjiao_ChuMo", chosen); });
    get<Q8Button>(42).onTap([this] {
        if (order("QuestMove", "brommelVault")) hide();
    });
    get<Q8Button>(43).onTap([this] { hide(); });
    recount.on(items::ItemStore::getme().changed);
    onCode(1, &ChuMoDialog::fill);
    onRelogin(*this, [this] {
        if (handIn.isUnderWay()) hide(); // its answer may be lost, so the number of hand-ins may be wrong
    });
}

void ChuMoDialog::setVisible(bool on) {
    constexpr int guideThatForbidsIt = 43;
    const guide::guideManager& guide = guide::guideManager::getme();
    if (on && guide.isGuiding() && guide.CurGuideId == guideThatForbidsIt) return;
    SlidingDialog::setVisible(on);
}

void ChuMoDialog::onSlideIn() {
    playOpenDialogSound(*this);
    anchor.dropAt(demonSlayingNpc);
    setItemCount();
}

void ChuMoDialog::fill(const Json& data) {
    const int done = data.number("count"), allowed = data.number("maxcount");
    get<Q8Label>(12).setText(done > allowed ? "当日没有可上交次数" : formatText("%d/%d", done, allowed));
    showRewards(items::readRewards(data["jiangli"]["JiangLi"]));
    showNeeds(data["jiangli"]["needItem"].sequence());
    show();
}

void ChuMoDialog::showRewards(const items::Rewards& promised) {
    constexpr int vipLevelForExtra = 4;
    rewards.show(promised);
    for (std::size_t i = 0; i < rewardPanels.size(); ++i) rewardPanels[i]->setVisible(i < promised.size());
    vipArea.setVisible(MainPlayer::getme().vipLevel() >= vipLevelForExtra);
    if (promised.empty()) vipReward.ClearImage();
    else vipReward.setReward(promised.front());
}

void ChuMoDialog::showNeeds(const std::vector<Json>& needs) {
    for (std::size_t i = 0; i < std::size(handInOptions); ++i) {
        Q8Label& label = get<Q8Label>(handInOptions[i].needLabel);
        if (i < needs.size()) label.formatText(needs[i].number("num"));
        else label.setText("");
    }
}

void ChuMoDialog::setItemCount() { get<Q8Label>(53).setText(toText(demonTokensInBag())); }

}
