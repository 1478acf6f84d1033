#pragma once

#include "engine/runtime/Client.h"
#include "game/script/Questions.h"
#include "game/social/mailRecords.h"

namespace social {

// The role's mails as the server last listed them, and what has been read and taken since. It shows the HUD's mail icon for as
// long as something is unread, and shows the server's errors to the player.
class Mailbox : public One<Mailbox, Lifetime::role> {
public:
    Mailbox();

    // Unread before read, then newest first. Reading a mail doesn't move it.
    const std::vector<stMailSummary>& mails() const { return summaries; }
    // Includes mails that were announced after the list.
    std::size_t unreadCount() const;
    // Rises with each announcement, even if the number of unread mails stays the same.
    std::size_t timesAnnounced() const { return announcements; }
    bool holdsItems() const; // whether any listed mail has attachments

    // Requests. Nothing changes here until the server answers.
    static void askForList(const Asker&);
    static void askForMail(const Asker&, u32 id);
    static void takeAttachments(u32 id);
    void takeAllAttachments() const;
    static void deleteMail(u32 id);
    static bool deleteAll();

    Signal<> listed;
    Signal<const stMailDetail&> opened;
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
