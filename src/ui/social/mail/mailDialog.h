#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8ListBox.h"
#include "game/social/Mailbox.h"
#include "ui/social/mail/mailpanel.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/itembox.h"

namespace social {

// The mailbox: a list of mails, and the open one. A selected mail opens when the server has sent it.
class mailDialog final : public Q8Dialog, public One<mailDialog> {
public:
    mailDialog();

private:
    void onShow() override { Mailbox::askForList(*this); }

    void showList();
    void select(u32 id);
    void readMail(const stMailDetail&);
    void emptyPage();
    void showAttachments(const std::vector<stItemRecord>&);
    void onTaken(u32 id);
    void showButtons();
    void clearBox();
    void copyFromBody();

    Mailbox& mailbox = Mailbox::getme();
    Rows<mailpanel> rows;
    Q8TouchSheet& bodySheet = get<Q8TouchSheet>(24);
    Q8Label& body = get<Q8Label>(25);
    Q8Panel& attachments = get<Q8Panel>(49);
    Q8Button& takeAllButton = get<Q8Button>(10);
    Q8Button& clearButton = get<Q8Button>(11);
    FirstAnswer list{takeAllButton, clearButton}; // disables both buttons until the list of mails has arrived
    Q8Button& takeButton = get<Q8Button>(12);
    Q8Button& deleteButton = get<Q8Button>(47);
    std::vector<std::unique_ptr<itembox>> cells;

    std::optional<u32> selectedId, openId;
    bool holdsItems = false; // the open mail has attachments, perhaps only gold
};

}
