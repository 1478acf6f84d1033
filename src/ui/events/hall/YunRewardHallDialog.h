/*
 * Declares the dialog that owns the pages of the reward hall and the tabs that lead to them.
 * Messages go through the base class to their handlers, then the recovery guide gets its turn.
 */
#pragma once

#include "ui/events/ServerTabs.h"
#include "ui/events/hall/LoginDaysPage.h"
#include "ui/events/hall/OnlinePage.h"
#include "ui/events/hall/SignInPage.h"
#include "ui/events/hall/servicePages.h"

namespace events {

// The reward hall. To open it, send "huodong_mianban": the server answers with the tabs to offer.
class YunRewardHallDialog final : public Q8Dialog {
public:
    YunRewardHallDialog();
    bool OnScriptMsg(const ScriptMsg&) override;

private:
    ServerTabs::Tab tabOfKind(int kind);
    void offerTabs(const Fields<'+'>&);
    void followRecoveryGuide();

    Q8Tab& pages = get<Q8Tab>(1);
    // Takes the address of pages, so pages has to be declared above it.
    ServerTabs tabs{*this, {.pages = &pages, .sheet = find(398), .hints = "fuli", .top = 10, .pitch = 74}};
    LoginDaysPage loginDays{*this};
    SignInPage signIn{*this};
    OnlinePage online{*this};
    GiftCodePage giftCode{*this};
    ReviewPage review{*this};
    HolidayPage holiday{*this};
    RecoveryPage recovery{*this};
    SharePage share{*this};
};

}
