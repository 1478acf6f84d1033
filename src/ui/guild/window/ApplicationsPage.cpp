/*
 * Pages through a guild's applicants and lets them be admitted or refused, singly or all at once.
 * Every request for a list goes through `askForPage`, which makes the pager wait, and
 * `showaskJoinLst` takes a reply only while it does. A decision is followed by a request for the
 * same page, so the rows change with the server's answer. Apart from that, news about the guild
 * controls the button that opens the page and its glow.
 */
#include "ui/guild/window/ApplicationsPage.h"

#include "game/guild/GuildDirectory.h"

namespace guild {

ApplicationsPage::ApplicationsPage(Q8Dialog& frame)
    : Page(frame),
      pager(frame, {.list = 85, .previous = 583, .next = 584, .label = 585}, [this](int page) { askForPage(page); }) {
    hideList();
    acceptAll.onTap([this] {
        for (const guildjoinmembercell& row : rows)
            if (row.touchable) decideOn(row, true);
    });
    listen(guild.applicantsListed, [this](const stGlobalGuildAskJoinGuildUserRet& reply) { showaskJoinLst(reply); });

    const auto offerToOfficers = [this] { opener.setVisible(runsTheGuild(OwnGuild::position())); };
    // Runs once right away for what is already known of the guild, and again whenever its details
    // arrive.
    offerToOfficers();
    showWaiting(false);
    listen(guild.detailsTold, offerToOfficers);
    listen(guild.positionChanged, [this] { opener.setVisible(OwnGuild::position() != ordinary); });
    listen(guild.membersListed, [this](const stGlobalGuildMemberListRet& reply) { showWaiting(reply.dwAskJoinNum > 0); });
}

void ApplicationsPage::showWaiting(bool applicantsWait) {
    if (applicantsWait) {
        glow.start();
        opener.show();
        opener.showHint();
    } else {
        glow.stop();
        glow.hide();
        opener.hideHint();
    }
}

void ApplicationsPage::open() {
    area.show();
    askForPage(pager.page());
}

void ApplicationsPage::askForPage(int page) {
    pager.await(page);
    OwnGuild::askForApplicants(*this, page);
}

void ApplicationsPage::showaskJoinLst(const stGlobalGuildAskJoinGuildUserRet& reply) {
    // Drops a reply that this page is not waiting for.
    if (!pager.answered()) return;
    const bool isEmpty = reply.applicants.empty();
    back.setVisible(!isEmpty);
    acceptAll.setVisible(!isEmpty);
    // Deciding on the last applicant of a page leaves it empty. If page 3 comes back empty, page 2
    // is requested, and so on; only an empty page 1 means that nobody has applied.
    if (isEmpty && pager.page() > 1) return askForPage(pager.page() - 1);

    if (nobody) nobody->setVisible(isEmpty);
    pager.show({reply.nPage, reply.nMaxPage});
    // Rows of another page are discarded, while a refresh of the same page keeps them for `show`,
    // which receives the applicants' names as keys.
    if (pager.hasTurned()) rows.clear();
    const auto fill = [this](guildjoinmembercell& row, const szAskJoinUserInfo& applicant) {
        row.setinfo(applicant);
        row.accept.setOnTap([this, &row] { decideOn(row, true); });
        row.refuse.setOnTap([this, &row] { decideOn(row, false); });
    };
    rows.show(firstPageful(reply.applicants), &szAskJoinUserInfo::szName, fill);
}

void ApplicationsPage::decideOn(const guildjoinmembercell& row, bool admit) {
    // A row that has no name yet stands for nobody, so nothing is sent.
    if (row.cur_name.empty()) return;
    guild.decideOn(row.cur_name, admit);
    askForPage(pager.page());
}

}
