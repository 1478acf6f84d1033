#include "ui/guild/joining/guild2Dialog.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/guild/GuildDirectory.h"
#include "game/guild/OwnGuild.h"
#include "game/hints/IconTip.h"
#include "game/items/ItemStore.h"
#include "game/script/formats.h"
#include "game/script/nameCheck.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace guild {

namespace {
constexpr std::string_view namePlaceholder = "请输入帮会名称", foundingHint = "cjbh";

void tellOfOwnGuild(const Q8Component& over) { notice("您已经加入了帮会，请重新打开帮会面板", over); }
}

guildinfo2cell::guildinfo2cell(const Q8Component& pattern)
    : GuildRow(pattern, {.place = 103, .level = 33, .name = 34, .leader = 35, .members = 36}) {
    button.onTap([this] {
        if (OwnGuild::id() != 0) tellOfOwnGuild(button);
        else if (isApplied) GuildDirectory::withdrawFrom(guildName);
        else GuildDirectory::applyTo(guildName);
    });
}

void guildinfo2cell::setApplied(bool applied) {
    isApplied = applied;
    button.setText(applied ? "已申请" : "申 请");
}

guild2Dialog::guild2Dialog()
    : Q8Dialog("guild2Dialog"), pager(*this, {.previous = 107, .next = 108, .label = 109, .separator = "/"}, [this](int wanted) {
          if (!isWaiting) askForPage(wanted);
      }) {
    wireFounding();
    wireList();
    listen(MainPlayer::getme().returned, [this] {
        if (OwnGuild::id() != 0) Close();
    });
    GuildDirectory::askForApplications(*this);
}

void guild2Dialog::onShow() {
    processIconTip();
    refreshGuildItem();
}

// Founding

void guild2Dialog::wireFounding() {
    constexpr std::size_t longestName = 7;
    name.setMaxChar(longestName);
    name.setFilter(true);
    name.setTakesForeign();
    listen(name.focusin, [this] { name.setText(""); });
    listen(name.focusout, [this] {
        if (name.text().empty()) name.setPlainText(namePlaceholder);
    });

    price.setItemIdandCount(items::GUILD_ITEM_ID);
    listen(items::ItemStore::getme().changed, [this] { refreshGuildItem(); });
    Q8Button& buyButton = get<Q8Button>(105);
    buyButton.onTap([&buyButton] {
        if (OwnGuild::id() != 0) tellOfOwnGuild(buyButton);
        else order("GouMaiHaoJiao");
    });

    foundButton.onTap([this] { found(); });
    listen(GuildDirectory::getme().nameChecked, [this](bool isFree) { testHandle(isFree); });
    listen(GuildDirectory::getme().created, [this] { onCreateSuccess(); });

    listen(hints::IconTip::getme().changed("bh"), [this] { processIconTip(); });
    foundingTab.onTap([this] {
        if (foundingIsHinted) hints::IconTip::seen("bh", foundingHint);
    });
}

void guild2Dialog::refreshGuildItem() {
    constexpr int ownedLabel = 117;
    const int owned = items::ItemStore::getme().getItemCount(items::GUILD_ITEM_ID);
    get<Q8Label>(ownedLabel).setText(formatText("(%d/1)", owned), greenIf(owned > 0));
}

void guild2Dialog::found() {
    constexpr int refusal = 238;
    if (OwnGuild::id() != 0) return tellOfOwnGuild(foundButton);
    name.loseFocus(); // this replaces each forbidden word with a "*"
    const std::string& typed = name.text();
    if (testNameValid(*this, typed) != typed || typed.empty() || typed == namePlaceholder)
        return notice("请输入帮会名字", foundButton);
    if (typed.find('*') != typed.npos) {
        checkedName.clear(); // the player has replaced that name
        return notice(text("system", refusal), foundButton);
    }
    if (!GuildDirectory::checkName(typed)) return;
    if (checkedName != typed) checked.asked(); // `checkName` sends nothing for a repeated tap
    checkedName = typed;
}

// The answer doesn't contain the name, so only the answer to the last check counts.
void guild2Dialog::testHandle(bool canCreate) {
    if (!checked.answered()) return;
    const std::string wanted = std::exchange(checkedName, {});
    if (canCreate && !wanted.empty()) GuildDirectory::create(wanted);
}

void guild2Dialog::onCreateSuccess() {
    Close();
    openDialog("guildDialog");
}

void guild2Dialog::processIconTip() {
    const hints::Hints hints = hints::IconTip::getme()["bh"].about(foundingHint);
    foundingIsHinted = hints.available() > 0;
    hints::showBadge(foundingTab, hints.badge());
    if (!hints.entries.empty()) hints::IconTip::seen("bh", foundingHint);
}

// The list

void guild2Dialog::wireList() {
    constexpr int listTab = 69;
    selection.touchable = false;
    selection.hide();
    get<Q8Button>(listTab).onTap([this] {
        if (page == 0) askForPage(1);
    });

    GuildDirectory& directory = GuildDirectory::getme();
    listen(directory.listed, [this](const stGlobalGuildGetListRet& reply) { showGuildLst(reply); });
    listen(directory.applicationsListed, [this](std::span<const stSingleGuildinfo> guilds) { ongetJionLstSuccess(guilds); });
    listen(directory.applicationTaken, [this] {
        if (visible()) GuildDirectory::askForApplications(*this);
    });
}

void guild2Dialog::askForPage(int number) {
    page = number;
    isWaiting = true;
    GuildDirectory::askForPage(*this, stGlobalGuildGetList::outsider, page);
}

void guild2Dialog::showGuildLst(const stGlobalGuildGetListRet& reply) {
    if (!std::exchange(isWaiting, false)) return;
    pager.show({page, std::max(int(reply.dwMaxPage), 1)});
    selection.hide();
    rows.restart();
    int number = (page - 1) * int(PAGE_CELL_MAX);
    for (const stSingleGuildinfo& guild : firstPageful(reply.guilds)) {
        guildinfo2cell& row = rows.add();
        row.setinfo(guild, ++number);
        row.onTap([this, &row] { mark(row); });
    }
    showJoinList();
}

void guild2Dialog::ongetJionLstSuccess(std::span<const stSingleGuildinfo> guilds) {
    appliedTo.clear();
    for (const stSingleGuildinfo& guild : guilds) appliedTo.insert(guild.db.szName);
    showJoinList();
}

void guild2Dialog::showJoinList() {
    for (guildinfo2cell& row : rows) row.setApplied(appliedTo.contains(row.guildName));
}

void guild2Dialog::mark(const guildinfo2cell& row) {
    sheet.addChild(selection); // moves it in front of the rows
    selection.setPosition(row.position());
    selection.show();
}

}
