/*
 * Keeps the player's mail summaries and turns the server's replies into signals, notices and the
 * HUD's mail tip. The request methods just send; the handlers registered in the constructor change
 * the state once an answer comes. `summaries` holds the last list and `announced` the number of
 * mails announced after it, and their unread mails are added up. So a step that changes a read
 * flag or `announced` must be followed by showTip.
 */
#include "game/social/Mailbox.h"

#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "game/hud/Hud.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace social {

namespace {

void tellMailError(int code) { notice(text("mailsystem", code)); }

// An unread mail from time 10 comes before a read one from time 90; of two unread mails, the one
// from 90 comes first.
bool isListedBefore(const stMailSummary& a, const stMailSummary& b) {
    return a.boRead != b.boRead ? b.boRead : a.tSendTime > b.tSendTime;
}

}

Mailbox::Mailbox() {
    MsgProc& messages = MsgProc::getme();
    messages.on(scope, [this](const stMailGetNewMailDecoder& news) { onNewMail(news); });
    messages.on(scope, [this](const stMailQueryRetDecoder& reply) { onList(reply); });
    messages.on(scope, [this](const stMailQueryDetailRetDecoder& reply) { onDetail(reply); });
    messages.on(scope, [this](const stMailGetItemRetDecoder& reply) { onTaken(reply); });
}

std::size_t Mailbox::unreadCount() const {
    return announced + std::size_t(std::ranges::count(summaries, false, &stMailSummary::boRead));
}

bool Mailbox::holdsItems() const { return std::ranges::any_of(summaries, &stMailSummary::boAccessory); }

void Mailbox::askForList(const Asker& asker) { ask(asker, stMailQueryEncoder{}); }

void Mailbox::askForMail(const Asker& asker, u32 id) { ask(asker, stMailQueryDetailEncoder{id}); }

void Mailbox::takeAttachments(u32 id) { order(stMailGetItemEncoder{.dwMailID = id}); }

void Mailbox::takeAllAttachments() const {
    for (const stMailSummary& mail : summaries)
        if (mail.boAccessory) takeAttachments(mail.dwMailID);
}

void Mailbox::deleteMail(u32 id) { order(stMailDeleteMailEncoder{.dwMailIDs = {id}}); }

bool Mailbox::deleteAll() { return order(stMailDeleteMailEncoder{.bodeleteAll = true}); }

void Mailbox::onNewMail(const stMailGetNewMailDecoder& news) {
    if (news.dwCount == 0) return;
    // The new count replaces the old one: news of 2 and then of 3 gives 3, not 5.
    announced = news.dwCount;
    ++announcements;
    showTip();
}

void Mailbox::onList(const stMailQueryRetDecoder& reply) {
    // An empty mailbox arrives as an error code but counts as a valid answer. After other errors
    // the old list stays.
    if (reply.bterrorcode == 0) replaceList(reply.mails);
    else if (reply.bterrorcode == stMailQueryRetDecoder::boxIsEmpty) replaceList({});
    else tellMailError(reply.bterrorcode);
}

void Mailbox::onDetail(const stMailQueryDetailRetDecoder& reply) {
    if (reply.bterrorcode != 0) {
        tellMailError(reply.bterrorcode);
        return openingRefused();
    }
    // The mail may be missing here if it arrived after the last list. An opened mail keeps its
    // place among the unread ones until the next list is sorted.
    if (stMailSummary* mail = find(reply.MailDetail.dwMailID)) mail->boRead = true;
    showTip();
    opened(reply.MailDetail);
}

void Mailbox::onTaken(const stMailGetItemRetDecoder& reply) {
    if (reply.bterrorcode != 0) return tellMailError(reply.bterrorcode);
    Answers::getme().told();
    if (stMailSummary* mail = find(reply.dwMailID)) mail->boAccessory = false;
    attachmentsTaken(reply.dwMailID);
}

void Mailbox::replaceList(std::vector<stMailSummary> all) {
    summaries = std::move(all);
    std::ranges::stable_sort(summaries, isListedBefore);
    // The announced mails now count through the list; without this reset they would count twice.
    announced = 0;
    showTip();
    listed();
}

stMailSummary* Mailbox::find(u32 id) {
    const auto found = std::ranges::find(summaries, id, &stMailSummary::dwMailID);
    return found == summaries.end() ? nullptr : &*found;
}

void Mailbox::showTip() const { hud::Hud::getme().setTip(hud::Hud::mail, unreadCount() > 0); }

}
