/*
 * Holds the merge events' tabs and pages in one dialog. The pages are built from `*this`, so they
 * find their controls in its layout.
 */
#pragma once

#include "ui/events/MysteryShop.h"
#include "ui/events/ServerTabs.h"
#include "ui/events/TopFive.h"
#include "ui/events/merge/ContestPage.h"
#include "ui/events/merge/giftPages.h"

namespace events {

// The events that follow the merging of several zones into one server.
class HeQuHuoDong final : public Q8Dialog {
public:
    HeQuHuoDong();

private:
    void onShow() override;
    void askAndShow();
    void offerTabs(const Json&);
    void showSpenders(const Json& data) { spenders.show(data); }
    void openShop();

    ServerTabs tabs;
    LoginGiftPage loginGifts{*this};
    PackPage packs{*this};
    ContestPage contest{*this};
    TopFive spenders;
    // Empty until the player first opens the shop's tab, then kept as long as the dialog.
    std::optional<MysteryShop> shop;
};

}
