#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/itembox.h"

// The small dialogs around VIP and the privilege card.
namespace shops {

// Shows what a VIP level would add, with buttons for the top-up and the mall.
class VIPHintDialog final : public Q8Dialog, public One<VIPHintDialog> {
public:
    VIPHintDialog();

private:
    void onHint(const Json&);
};

// Confirms a purchase: the privilege with that index if `kind` is 0, else all privileges. The server's code 1 fills and shows it.
class TeQuanBuyTip final : public Q8Dialog, public One<TeQuanBuyTip> {
public:
    TeQuanBuyTip();
    void processMsg(std::string_view price, std::string_view privilege, int index = 0, int kind = 0);

private:
    void onOffer(const Json&);

    int boughtIndex = 0;
    bool buysAll = false;
};

// Invites the player to the card. Any command shows it.
class PrivilegeExpDialog final : public Q8Dialog, public One<PrivilegeExpDialog> {
public:
    PrivilegeExpDialog();
    bool OnScriptMsg(const ScriptMsg&) override;
};

// Announces that the trial card has arrived. Hiding it in any way uses the trial and opens the card's dialog.
class TeQuantishi final : public Q8Dialog, public One<TeQuantishi> {
public:
    static constexpr int trialCard = 659;

    TeQuantishi();
    void SetTequanTipsInfo(); // shows it for five seconds from now

private:
    void onHide() override { useCard(); }
    void useCard();

    itembox card{get<Q8Panel>(4)};
    Timer closing;
};

}
