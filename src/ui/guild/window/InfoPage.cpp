#include "ui/guild/window/InfoPage.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/shownNames.h"
#include "game/script/orders.h"

namespace guild {

namespace {

namespace infoLabel {
constexpr int name = 788; // a layout may lack this label
constexpr int level = 52, members = 510, buffHeading = 610, buff = 612, dividendHeading = 613;
constexpr int points[]{162, 320}; // the second label is on the storehouse page
}

constexpr float noticeLeading = 8;

}

InfoPage::InfoPage(Q8Dialog& frame) : Page(frame, {.name = "information"}) {
    for (const int id : infoLabel::points) get<Q8Label>(id).growRight();
    get<Q8Label>(infoLabel::level).growRight();
    funds.growRight();
    get<Q8Label>(infoLabel::buff).setWordWrap(true);
    noticeText.setLeading(noticeLeading);
    wireButtons();

    // Hides the position and the next level's price until the server answers.
    showDetails();
    funds.setText(toText(known.myguildmoney));
    position.setText("");
    showPoints();

    listen(guild.summaryTold, [this] {
        showLevel();
        showFunds();
    });
    listen(guild.detailsTold, [this] {
        details.answered();
        showDetails();
    });
    listen(guild.positionTold, [this] { showPosition(); });
    listen(guild.positionChanged, [this] {
        showPosition();
        refreshGuildOps();
    });
    listen(guild.noticeAccepted, [this] { showNotice(); });
    listen(MainPlayer::getme().m_GuildJF.changed, [this](u32) { showPoints(); });

    onCode(5, &InfoPage::showDividend);
    onCode(6, &InfoPage::drinkWine);
    onCode(7, &InfoPage::drinkWine);
    onCode(8, &InfoPage::showBossState);
    onCode(9, [] {});
    onCode(99, &InfoPage::confirmExpansion);
}

void InfoPage::wireButtons() {
    constexpr int leaveButton = 288, leaveQuestion = 7;
    editNotice.onTap([] { openDialog("GuildEditDialog"); });
    upgrade.onTap([] { order("HanghuiShengji,1"); }); // the request's name includes the comma and the digit
    expand.onTap([] { order("GuildExpandPre"); });
    showBossState(Fields<'&'>{""}); // disables the boss button until the server sends the boss's state
    collect.onTap([] { order("GuildShareGet"); });
    get<Q8Button>(leaveButton).onTap([this] {
        confirm(text("guild", leaveQuestion), [] {
            if (OwnGuild::leave()) closeDialog("guildDialog");
        });
    });
}

void InfoPage::open() {
    OwnGuild::askForDetails(*this);
    showPosition();
    askForDividend();
}

void InfoPage::askForDividend() { ask(*this, "GuildShareClientOpen"); }

// The guild's level, funds and other values

void InfoPage::showLevel() {
    if (Q8Label* name = find<Q8Label>(infoLabel::name)) name->setText(shownName(known.myguildName));
    get<Q8Label>(infoLabel::level).setText(toText(known.myguildlvl));
    get<Q8Label>(infoLabel::buffHeading).setText(formatText("帮会buff(lv%d)：", known.myguildlvl));
    get<Q8Label>(infoLabel::dividendHeading).setText(formatText("帮会分红(lv%d)", known.myguildlvl));
}

void InfoPage::showFunds() { funds.setText(formatText("%d/%d", known.myguildmoney, known.myguildlvupmoney)); }

void InfoPage::showDetails() {
    showLevel();
    showFunds();
    showPosition();
    showNotice();
    get<Q8Label>(infoLabel::members).setText(formatText("%d/%d", known.myguildPlayerCount, known.myguildMaxPlayerCount));
    refreshGuildOps();
}

void InfoPage::showPoints() {
    for (const int id : infoLabel::points) get<Q8Label>(id).setText(toText(MainPlayer::getme().m_GuildJF.get()));
}

void InfoPage::refreshGuildOps() {
    for (Q8Button* button : {&editNotice, &upgrade, &expand}) button->setVisible(runsTheGuild(OwnGuild::position()));
}

// What the server's scripts send

void InfoPage::showDividend(const Json& offer) {
    constexpr Colour openColour{0xE3D7C9}, collectedColour{0x99958D};
    dividend.show(items::readRewards(offer["item"]));
    if (const stDrugBuff* buff = mydb_gamecfg::getme().drugBuff.find(offer.number("buffid")))
        get<Q8Label>(infoLabel::buff).setHtmlText(buff->bufftips);

    const bool isOpen = offer.number("bj") == 0;
    collect.touchable = isOpen;
    collect.setText(isOpen ? "领取分红" : "已领取", isOpen ? openColour : collectedColour);
    collect.setBgImage(isOpen ? "guild_button2" : "guild_button6", "1");
}

void InfoPage::drinkWine() { tryOrder("hanghui_drinkwine", answerTo("5,0")); }

// The boss button only shows the state: it has no tap handler.
void InfoPage::showBossState(const Fields<'&'>& state) {
    constexpr int bossButton = 282, summonText = 133, enterText = 222;
    constexpr Colour usableColour{0xFFFFCC}, unusableColour{0x999999};
    const bool canBeSummoned = state.number(3) > 0, isThere = state.number(4) > 0;
    const bool summons = runsTheGuild(OwnGuild::position()) && !isThere;
    const bool isUsable = summons ? canBeSummoned : isThere;

    Q8Button& boss = get<Q8Button>(bossButton);
    boss.touchable = isUsable;
    boss.setText(text("system", summons ? summonText : enterText), isUsable ? usableColour : unusableColour);
}

void InfoPage::confirmExpansion(int price) {
    alertdialogmanager::setAlertDialog(*this, {.content = formatText("是否确定消耗%d元宝扩大帮会上限5人", price),
                                               .oneBtnName = "确定",
                                               .oneBtnFun = [] { order("GuildExpand"); },
                                               .twoBtnName = "取消"});
}

}
