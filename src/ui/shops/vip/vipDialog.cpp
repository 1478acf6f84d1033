#include "ui/shops/vip/vipDialog.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/gates.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace shops {

namespace {

enum VipTab { giftTab, privilegeTab };
enum VipGiftStatus { giftClaimable = 1, giftClaimed = 2 };
constexpr int firstShowcase = 25, middleShowcase = 26, firstBanner = 120, showcaseCount = 3;

void setPageArrow(Q8Button& arrow, std::string picture, bool leadsOn) {
    arrow.setBgImage(std::move(picture), "1");
    arrow.setEnabled(leadsOn);
}

}

vipDialog::vipDialog() : Q8Dialog("vip") {
    constexpr int noShowcase = -1;
    for (int id = firstShowcase; id < firstShowcase + showcaseCount; ++id) {
        m_pos[id] = get<Q8Panel>(id).position();
        get<Q8Panel>(id).onTap([this, id] { selectShowcase(id); });
    }
    selectShowcase(noShowcase);

    get<Q8Button>(75).hide();
    get<Q8Panel>(22).setScale(1.15f);
    get<Q8Button>(18).onTap([] { hud::openOrAlert("ChargeDialog"); });
    get<Q8Button>(19).onTap([this] { turnPage(-1); });
    get<Q8Button>(20).onTap([this] { turnPage(1); });
    get<Q8Panel>(123).hide();
    showGiftStatus(0); // until the server answers
    get<Q8Button>(24).onTap([this] { order("VIP_LingQu", shownLevel); });
    tab.onSelect(privilegeTab, [this] { privileges.show(ownLevel); });

    onCode(1, &vipDialog::onPage);
    onCode(2, &vipDialog::onClaimed);
    onCode(3, [] {});
    onCode(1001, [this] { show(); });
    ask(*this, "VIP_OpenPlane");
    listen(MainPlayer::getme().vipRaised, [this] {
        if (isOnScreen()) ask(*this, "VIP_OpenPlane");
    });
    listen(MainPlayer::getme().m_dwMoney.changed, [this](u32 before) {
        if (isOnScreen() && MainPlayer::getme().m_dwMoney > before) // a top-up brings him nearer to the next level
            turned.ask(*this, "VIP_ChangePlane", shownLevel);
    });
}

void vipDialog::landOnHint() {
    if (badges.firstHinted()) tab.setSelectIndex(giftTab);
}

void vipDialog::onPage(const Json& page) {
    if (!turned.answered()) return;
    items::Rewards rewards;
    if (page.has("subtab"))
        for (const Json& entry : page.list("subtab")) rewards.push_back(items::readReward(entry, "bing"));
    shownLevel = page.number("page");
    ownLevel = page.number("viplv");

    gifts.show(rewards);
    showPictures();
    setshowBtn();
    showProgress(page.number64("curcash"), page.number64("nextcash"));
    showGiftStatus(page.number("status"));
    if (tab.selectindex() == privilegeTab) privileges.show(ownLevel);
    showInPlace();
}

void vipDialog::onClaimed() {
    showGiftStatus(giftClaimed);
    tellClaimed();
}

void vipDialog::tellClaimed() {
    constexpr int claimedNotice = 208;
    notice(text("system", claimedNotice));
}

void vipDialog::showPictures() {
    const int level = std::clamp(shownLevel, 1, topVipLevel);
    const Fields<','> subjects{text("vipMsg", level)};
    for (int i = 0; i < showcaseCount; ++i) {
        get<Q8Panel>(firstShowcase + i).setBgImage("vipbg" + subjects[std::size_t(i)], "1");
        get<Q8Panel>(firstBanner + i).setBgImage(formatText("vipbg%d_%d", level, i + 1), "1");
    }
    get<Q8Panel>(22).setBgImage("libao" + toText(level), "1");
    selectShowcase(middleShowcase);
}

void vipDialog::showProgress(i64 paid, i64 needed) {
    get<Q8Panel>(14).setBgImage("vip_numH_" + toText(ownLevel), "1");
    get<Q8Panel>(48).setBgImage("vip_numH_" + toText(std::min(ownLevel, topVipLevel - 1) + 1), "1");
    get<Q8Panel>(47).setVisible(ownLevel <= topVipLevel);

    Q8Label& lacking = get<Q8Label>(15);
    Q8Panel& wordsBehind = get<Q8Panel>(125);
    lacking.setText(toText(needed > paid ? u64(needed) - u64(paid) : 0));
    wordsBehind.setPosition(lacking.x() + lacking.gettextBounds().right(), wordsBehind.y());

    constexpr double fullWidth = 990;
    Q8Panel& fill = get<Q8Panel>(123);
    fill.setVisible(paid > 0 && needed > 0);
    if (fill.visible()) fill.setWidth(float(std::min(fullWidth * double(paid) / double(needed), fullWidth)));
    get<Q8Label>(124).setText(toText(paid) + '/' + toText(needed));
}

void vipDialog::showGiftStatus(int status) {
    constexpr int claimedText = 1, claimText = 9, notYetText = 21;
    constexpr Colour bright{0xFFFFCC}, grey{0x999999};
    Q8Button& claim = get<Q8Button>(24);
    claim.setEnabled(status == giftClaimable);
    if (status == giftClaimable) claim.setText(text("btnText", claimText), bright);
    else claim.setText(text("btnText", status == giftClaimed ? claimedText : notYetText), grey);
}

void vipDialog::setshowBtn() {
    const bool hasEarlier = shownLevel > 1, hasLater = shownLevel < topVipLevel;
    setPageArrow(get<Q8Button>(19), hasEarlier ? "vip_Lbtn" : "vip_LBbtn", hasEarlier);
    if (hasEarlier || ownLevel != 0) setPageArrow(get<Q8Button>(20), hasLater ? "vip_Rbtn" : "vip_RBbtn", hasLater);
}

void vipDialog::turnPage(int by) {
    shownLevel = std::clamp(std::clamp(shownLevel, 1, topVipLevel) + by, 1, topVipLevel);
    setshowBtn();
    get<Q8Button>(24).setEnabled(false); // until the new page's gift is known
    turned.ask(*this, "VIP_ChangePlane", shownLevel);
}

// Makes the other pictures smaller. Their lower edges stay in place.
void vipDialog::selectShowcase(int selected) {
    constexpr float SCALE_SELECTED = 1, SCALE_UNSELECTED = 0.8f;
    for (const auto& [id, place] : m_pos) {
        Q8Panel& panel = get<Q8Panel>(id);
        const float scale = id == selected ? SCALE_SELECTED : SCALE_UNSELECTED;
        panel.setScale(scale);
        panel.setPosition(place.x + panel.getUIWidth() * (1 - scale) / 2, place.y + panel.getUIHeight() * (1 - scale));
    }
}

}
