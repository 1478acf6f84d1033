#include "ui/shops/vip/ZunGuiTeQuan.h"

#include "engine/component/Q8UIManager.h"
#include "engine/component/doubleTap.h"
#include "engine/config/BdfManager.h"
#include "engine/runtime/log.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/creatures/MainPlayer.h"
#include "game/guide/guideManager.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace shops {

namespace {

enum CardFlag { cardUnknown = -1, cardInactive, cardClaimable, cardRenewable };
enum CardState { cardOnTrial = -1, lastCardState = 1, noCardState };

bool hasCardLevel() {
    constexpr int leastLevel = 43;
    return MainPlayer::getme().level() >= leastLevel;
}

bool admitsToCard() {
    if (!hasCardLevel()) notice("等级不足");
    return hasCardLevel();
}

}

// While the player's level is too low, the server's commands update the dialog but don't show it.
DialogRules ZunGuiTeQuan::rules() { return {.shortcuts = {{.codes = Codes(), .allow = admitsToCard}}}; }

ZunGuiTeQuan::ZunGuiTeQuan() : Q8Dialog("zunguitequan") {
    action.onTap([this] { onAction(); });
    get<Q8Button>(34).onTap([this] {
        if (order("ZGTQ_Buy")) renewal.hide();
    });
    get<Q8LabelButton>(19).onTap([this] {
        Close();
        openDialog("vipDialog");
    });
    onCode(1, &ZunGuiTeQuan::onCard);
    onCode(1001, &ZunGuiTeQuan::onCard);

    ask(*this, "ZGTQ_Open");
    if (saved.luaData()) guarded("the saved card", [this] { showCard(*saved.luaData()); });
}

void ZunGuiTeQuan::onClose() {
    constexpr int guideAfterCard = 202;
    guide::guideManager& guide = guide::guideManager::getme();
    if (guide.SpecialGudeId != guideAfterCard) return;
    guide.SetStudyByIDFromSever(guideAfterCard);
    guide.SpecialGudeId = 0;
}

void ZunGuiTeQuan::onCard(const Json& card) {
    if (flag && saved.luaData() == card) return;
    renewal.hide(); // its question was about the card's old state
    showCard(card);
    saved.keep(card);
    if (!flag) dropTapsUntilRest(action); // he may be tapping twice at the button that has opened this window
    flag = card.number("flag", cardUnknown);

    constexpr int claimGuide = 171;
    const bool trialGiftWaits = card.number("state", noCardState) == cardOnTrial && flag == cardClaimable && hasCardLevel();
    glow.set(trialGiftWaits);
    if (!trialGiftWaits) return;
    guide::guideManager::getme().SetStudyByID(claimGuide);
    combat::AutoPlay::getme().stopAutoAttack();
}

void ZunGuiTeQuan::showCard(const Json& card) {
    items::Rewards listed;
    if (card.has("itemtab"))
        for (const Json& entry : card["itemtab"].sequence()) listed.push_back(items::readReward(entry, "bing"));
    rewards.show(listed);

    constexpr int priceText = 1, daysLeftText = 3, secondsADay = 86400;
    const auto offer = [this](std::string caption, std::string note) {
        action.setText(std::move(caption));
        get<Q8Label>(11).setText(std::move(note));
    };
    switch (card.number("flag", cardUnknown)) {
    case cardInactive: offer("激 活", "元宝：" + text("privilegeMsg", priceText)); break;
    case cardClaimable: offer("领 取", ""); break;
    case cardRenewable:
        offer("续 费", formatText(text("privilegeMsg", daysLeftText), card.number("sec", 0) / secondsADay));
        break;
    }

    const int state = card.number("state", noCardState);
    if (state >= cardOnTrial && state <= lastCardState) get<Q8Panel>(8).setBgImage("lbwz" + toText(state - cardOnTrial + 1), "1");
}

void ZunGuiTeQuan::onAction() {
    if (flag == cardInactive) order("ZGTQ_Buy");
    else if (flag == cardClaimable) order("ZGTQ_LingQu");
    else if (flag == cardRenewable) {
        closeDialog("TeQuanBuyTip"); // else a yes to both questions would buy the card twice
        renewal.show();
    }
}

}
