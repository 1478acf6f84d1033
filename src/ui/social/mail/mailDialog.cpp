#include "ui/social/mail/mailDialog.h"

#include "engine/runtime/Window.h"
#include "game/script/notice.h"

namespace social {

namespace {

constexpr RowPlaces mailRowPlaces{.at = {5, 0}, .pitch = {0, 110}};
constexpr float bodyLeading = 8;

// The first <a …> tag without its closing quote and bracket; empty if there is none.
std::string_view firstAnchorTag(std::string_view markup) {
    const std::size_t begin = markup.find("<a");
    const std::size_t end = markup.find('>', begin);
    if (end == markup.npos) return {};
    std::string_view tag = markup.substr(begin, end - begin);
    if (tag.ends_with('\'') || tag.ends_with('"')) tag.remove_suffix(1);
    return tag;
}

}

mailDialog::mailDialog() : Q8Dialog("mail"), rows(get<Q8ListBox>(9), get<Q8Panel>(28), mailRowPlaces) {
    bodySheet.setCross(false);
    bodySheet.addChild(body.wrap("topleft"));
    body.setPosition(0, 0);
    body.setLeading(bodyLeading);
    body.onTap([this] { copyFromBody(); });

    takeAllButton.onTap([this] { mailbox.takeAllAttachments(); });
    clearButton.onTap([this] { clearBox(); });
    takeButton.onTap([this] {
        if (openId) Mailbox::takeAttachments(*openId);
    });
    deleteButton.onTap([this] {
        if (selectedId) Mailbox::deleteMail(*selectedId);
    });
    showButtons();

    listen(mailbox.listed, [this] { showList(); });
    listen(mailbox.opened, [this](const stMailDetail& mail) { readMail(mail); });
    listen(mailbox.openingRefused, [this] { emptyPage(); });
    listen(mailbox.attachmentsTaken, [this](u32 id) { onTaken(id); });
}

void mailDialog::showList() {
    list.answered();
    const bool isKept = std::ranges::count(mailbox.mails(), selectedId, &stMailSummary::dwMailID) > 0;
    if (isKept) rows.clear();
    else rows.restart(); // also scrolls to the top, because the first mail opens
    for (const stMailSummary& mail : mailbox.mails()) {
        mailpanel& row = rows.add();
        row.setValue(mail);
        row.setSelected(mail.dwMailID == selectedId);
        row.onTap([this, id = mail.dwMailID] { select(id); });
    }
    if (isKept) return;

    selectedId.reset();
    emptyPage();
    if (!rows.empty()) select(rows.front().m_dwMailID);
}

void mailDialog::select(u32 id) {
    selectedId = id;
    for (mailpanel& row : rows) row.setSelected(row.m_dwMailID == id);
    showButtons();
    Mailbox::askForMail(*this, id);
}

void mailDialog::readMail(const stMailDetail& mail) {
    for (mailpanel& row : rows)
        if (row.m_dwMailID == mail.dwMailID) row.showOpened();
    if (selectedId && mail.dwMailID != selectedId) return; // another mail has been selected
    body.setText(mail.szNotice);
    if (std::exchange(openId, mail.dwMailID) != mail.dwMailID) bodySheet.freshLocal();
    showAttachments(mail.items);
    // Gold isn't among the items, but can be taken too.
    holdsItems |= std::ranges::any_of(
        mailbox.mails(), [&](const stMailSummary& each) { return each.dwMailID == mail.dwMailID && each.boAccessory; });
    showButtons();
}

void mailDialog::emptyPage() {
    openId.reset();
    body.setText("");
    showAttachments({});
    showButtons();
}

void mailDialog::showAttachments(const std::vector<stItemRecord>& records) {
    constexpr float pitch = 88, gap = 5;
    cells.clear();
    holdsItems = !records.empty();
    if (!holdsItems) return;

    for (const stItemRecord& record : records) {
        const items::stItem item = items::stItem::from(record);
        if (!item.ItemBase()) continue;
        auto cell = std::make_unique<itembox>(attachments);
        cell->setitem(item);
        cell->setPosition(pitch * float(cells.size()), 0);
        cells.push_back(std::move(cell));
    }
    attachments.setWidth(pitch * float(records.size()) - gap);
    attachments.centre();
}

void mailDialog::onTaken(u32 id) {
    if (id != openId) return;
    holdsItems = false;
    showButtons();
}

// A single mail can be deleted only when it is open and has no attachments.
void mailDialog::showButtons() {
    attachments.setVisible(holdsItems && !cells.empty());
    takeButton.setVisible(holdsItems);
    deleteButton.setVisible(openId && openId == selectedId && !holdsItems);
}

// The server doesn't confirm a deletion, so the notice is shown when the request has been sent.
void mailDialog::clearBox() {
    const std::size_t unread = mailbox.unreadCount();
    const auto clear = [this, unread, announced = mailbox.timesAnnounced()] {
        const bool hasNews = mailbox.timesAnnounced() > announced || mailbox.unreadCount() > unread;
        if (hasNews) return clearBox(); // a mail has arrived since the question, so ask again
        if (Mailbox::deleteAll()) notice("清理邮箱成功", clearButton);
    };
    const bool items = mailbox.holdsItems();
    if (unread > 0 && items) confirm("还有邮件未读、附件未领，清空后将会丢失，是否继续？", clear);
    else if (unread > 0) confirm("还有邮件尚未阅读，清空后将会丢失，是否继续？", clear);
    else if (items) confirm("有邮件的附件尚未领取，清空后将会丢失，是否继续？", clear);
    else clear();
}

// A body may offer a text for the clipboard: <a href='event:copyText`TEXT`NOTICE'>. The notice is optional.
void mailDialog::copyFromBody() {
    const std::string_view tag = firstAnchorTag(body.text());
    const Fields<'`'> pieces{tag};
    if (tag.find("copyText") == tag.npos || pieces.size() < 2) return;
    Window::getme().setClipboard(pieces[1]);
    if (pieces.size() > 2) notice(pieces[2], body);
}

}
