#include "ui/guild/window/GuildListPage.h"

#include "game/guild/GuildDirectory.h"
#include "game/script/notice.h"

namespace guild {

guildinfocell::guildinfocell(const Q8Component& pattern)
    : GuildRow(pattern, {.place = 487, .level = 482, .name = 483, .leader = 484, .members = 485}) {
    war.onTap([this] { GuildDirectory::declareWar(guildName); });
}

void guildinfocell::setinfo(const stSingleGuildinfo& guild) {
    const bool isHostile = guild.btRelation == stSingleGuildinfo::hostile;
    showGuild(guild, guild.dwRank);
    relation.setText(isHostile ? "敌对" : "无");
    war.setText(isHostile ? "已宣" : "宣战");
    war.setEnabled(!isHostile);
}

GuildListPage::GuildListPage(Q8Dialog& frame)
    : Page(frame, {.name = "guilds"}),
      pager(frame, {.list = 480, .previous = 322, .next = 323, .label = 325}, [this](int page) { askForPage(page); }) {
    noGuilds.hide();
    searchButton.onTap([this] { search(); });
    GuildDirectory& directory = GuildDirectory::getme();
    listen(directory.listed, [this](const stGlobalGuildGetListRet& reply) { showGuildLst(reply); });
    listen(directory.found, [this](const stSingleGuildinfo& guild) { setSearchGuildInfo(guild); });
    listen(directory.warAnswered, [this] {
        if (foundGuild.empty()) onGetguildLst();
        else GuildDirectory::search(*this, foundGuild);
    });
}

void GuildListPage::onGetguildLst() { askForPage(pager.page()); }

void GuildListPage::askForPage(int page) {
    foundGuild.clear();
    pager.await(page);
    GuildDirectory::askForPage(*this, stGlobalGuildGetList::member, page);
}

void GuildListPage::showGuildLst(const stGlobalGuildGetListRet& reply) {
    if (!pager.answered()) return;
    foundGuild.clear();
    if (!reply.guilds.empty()) pager.setPages(int(reply.dwMaxPage));
    showGuilds(firstPageful(reply.guilds));
}

void GuildListPage::search() {
    if (wantedName.text().empty()) notice("查找内容为空", searchButton);
    else GuildDirectory::search(*this, wantedName.text());
}

void GuildListPage::setSearchGuildInfo(const stSingleGuildinfo& guild) {
    if (guild.db.szName.empty()) return notice("没有对应的行会", searchButton);
    foundGuild = guild.db.szName;
    showGuilds({&guild, 1});
}

void GuildListPage::showGuilds(std::span<const stSingleGuildinfo> guilds) {
    noGuilds.setVisible(guilds.empty());
    list.show();
    rows.clear();
    for (const stSingleGuildinfo& guild : guilds) rows.add().setinfo(guild);
}

}
