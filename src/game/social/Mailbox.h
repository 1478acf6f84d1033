#pragma once

#include "engine/runtime/Client.h"
#include "game/script/Questions.h"
#include "game/social/mailRecords.h"

namespace social {

// The player's mails. While one is unread, the HUD shows its mail icon.
class Mailbox : public One<Mailbox, Lifetime::role> {
public:
    Mailbox();

    // First the unread mails, then the read ones, each from new to old.
    const std::vector<stMailSummary>& mails() const { return summaries; }
    // Includes mails that have arrived since the last list.
    std::size_t unreadCount() const;
    // Rises with each announcement, even if the number of unread mails stays the same.
    std::size_t timesAnnounced() const { return announcements; }
    bool holdsItems() const;

    // Nothing changes here until the server answers.
    static void askForList(const Asker&);
    static void askForMail(const Asker&, u32 id);
    static void takeAttachments(u32 id);
    void takeAllAttachments() const;
    static void deleteMail(u32 id);
    static bool deleteAll();

    Signal<> listed;
    Signal<const stMailDetail&> opened;
    Signal<> openingRefused;
    Signal<u32 /*the mail's id*/> attachmentsTaken;

private:
    void onNewMail(const stMailGetNewMailDecoder&);
    void onList(const stMailQueryRetDecoder&);
    void onDetail(const stMailQueryDetailRetDecoder&);
    void onTaken(const stMailGetItemRetDecoder&);
    void replaceList(std::vector<stMailSummary>);
    stMailSummary* find(u32 id);
    void showTip() const;

    std::vector<stMailSummary> summaries;
    std::size_t announced = 0, announcements = 0;
    Scope scope;
};

}
