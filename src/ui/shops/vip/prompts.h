#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/itembox.h"

namespace shops {

// Shows what a VIP level would add, with buttons for the top-up and the mall.
class VIPHintDialog final : public Q8Dialog, public One<VIPHintDialog> {
public:
    VIPHintDialog();

private:
    void onHint(const Json&);
};

// Asks before it buys a privilege, or all privileges if `kind` isn't 0.
class TeQuanBuyTip final : public Q8Dialog, public One<TeQuanBuyTip> {
public:
    TeQuanBuyTip();
    void processMsg(std::string_view price, std::string_view privilege, int index = 0, int kind = 0);

private:
    void onOffer(const Json&);

    int boughtIndex = 0;
    bool buysAll = false;
};

// Invites the player to open the privilege card's dialog.
class PrivilegeExpDialog final : public Q8Dialog, public One<PrivilegeExpDialog> {
public:
    PrivilegeExpDialog();
    bool OnScriptMsg(const ScriptMsg&) override;
};

// Tells the player that he has a trial card. When this dialog is hidden, it uses the card; `Close` doesn't.
class TeQuantishi final : public Q8Dialog, public One<TeQuantishi> {
public:
    static constexpr int trialCard = 659;

    TeQuantishi();
    void SetTequanTipsInfo(); // shows it for five seconds

private:
    void onHide() override { useCard(); }
    void useCard();

    itembox card{get<Q8Panel>(4)};
    Timer closing;
};

}
