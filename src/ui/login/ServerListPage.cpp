/*
 * Fills the login screen's page of servers from LoginData. Each refill rebuilds both lists: a tap
 * on a range fills the grid, and a tap on a server or on the last one played ends in select().
 * That either emits `selected` or, for a closed server, asks for a new list.
 */
#include "ui/login/ServerListPage.h"

#include "engine/component/Ink.h"
#include "engine/config/BdfManager.h"
#include "ui/login/LoginService.h"

namespace login {

namespace {

constexpr Ink grey{0xA8A8A8};

void draw(const ServerEntry& server, Q8Panel& status, Q8Label& label) {
    status.setBgImage(std::string{server.statusImage()}, "1");
    label.setShrink(true);
    label.setText(server.refused() ? grey(server.caption()) : server.caption());
}

}

ServerListPage::ServerListPage(Q8Dialog& screen)
    : lastCell(screen.get<Q8Panel>(28)), lastStatus(screen.get<Q8Panel>(29)), lastLabel(screen.get<Q8Label>(30)),
      noList(screen.find<Q8Label>(88)), ranges(screen.get<Q8ListBox>(27), lastCell, {.pitch = {0, lastCell.height() + 4}}),
      servers(screen.get<Q8TouchSheet>(58), screen.get<Q8Panel>(52), {.columns = 3, .pitch = {0, 75}}) {
    screen.get<Q8ListBox>(27).setCross(false);
    lastCell.onTap([this] {
        if (saved.lastServer) select(*saved.lastServer);
    });
    constexpr int noListText = 160;
    if (noList) noList->setText(text("system", noListText));
}

void ServerListPage::open() {
    chosenRange.reset();
    servers.restart();
    AssignServerList();
}

void ServerListPage::AssignServerList() {
    const auto& last = saved.lastServer;
    lastCell.setVisible(last.has_value());
    if (lastCell.visible()) draw(*last, lastStatus, lastLabel);

    ranges.clear();
    servers.clear();
    const auto all = serverRanges(saved.serverList.size());
    for (const ServerRange range : all) {
        servercell& cell = ranges.add();
        cell.label.setText(formatText("%d-%d", range.first + 1, range.end));
        cell.onTap([this, range] {
            chosenRange = range.first;
            servers.restart();
            showServerRangeLst(range);
        });
    }
    // While a request is under way a list may still arrive, so the page doesn't yet say that there
    // is none.
    if (noList) noList->setVisible(all.empty() && !LoginService::getme().awaitsList());
    if (all.empty()) return;
    // With no range chosen, or one that the new list no longer has, the newest is shown.
    const auto chosen = std::ranges::find(all, chosenRange, &ServerRange::first);
    showServerRangeLst(chosen == all.end() ? all.front() : *chosen);
}

void ServerListPage::showServerRangeLst(ServerRange range) {
    // Rows run from the newest range down, so the index is mirrored: of three ranges, the one
    // starting at 42 is row 3 - 1 - 42 / 21 = 0.
    const servercell& open = ranges[ranges.size() - 1 - range.first / ServerRange::svrange];
    for (servercell& cell : ranges) cell.setShowBgType(&cell == &open);

    servers.clear();
    // Counts down from the exclusive end, so the newest server comes first and the unsigned index
    // never passes below zero.
    for (std::size_t index = range.end; index-- > range.first;) {
        const ServerEntry& server = saved.serverList[index];
        serverlistpanel& cell = servers.add();
        draw(server, cell.status, cell.label);
        cell.setShowBgType(server == saved.lastServer);
        // The cell keeps its own copy, which stays valid when the saved list is replaced.
        cell.onTap([this, server] { select(server); });
    }
}

void ServerListPage::select(const ServerEntry& server) const {
    if (server.refused()) LoginService::getme().renewServerList(); // the server may have opened since the last list
    else selected(server);
}

}
