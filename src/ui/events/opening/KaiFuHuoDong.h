/*
 * Joins the pages of the opening events in one dialog and routes its tabs and the server's answers
 * to them. Members are built in the order of their declaration, so pages must stay before tabs and
 * racePages, which use it, and races before racePages.
 */
#pragma once

#include "game/events/publisher.h"
#include "ui/events/ServerTabs.h"
#include "ui/events/TopFive.h"
#include "ui/events/opening/OpeningDayPage.h"
#include "ui/events/opening/RacePage.h"
#include "ui/events/opening/rewardPages.h"
#include "ui/events/opening/spendingPages.h"

namespace events {

// The events of a server's first days.
class KaiFuHuoDong final : public Q8Dialog {
public:
    KaiFuHuoDong();

private:
    void onShow() override;
    // Hiding and closing both have to close the publisher's page.
    void onHide() override { closePublisherPage(); }
    void onClose() override { closePublisherPage(); }
    ServerTabs::Tab tabOf(int button, int number);
    void offerTabs(const Json&);
    void landOnHint() override;
    void showSpenders(const Json& data) { spenders.show(data); }

    Q8Tab& pages = get<Q8Tab>(1);
    ServerTabs tabs{*this, {.pages = &pages, .sheet = find(211), .hints = "xinfu", .pitch = 76, .serversOrder = true}};
    GiftPage gifts{*this};
    BossPage bosses{*this};
    RoyalCityPage royalCity{*this};
    RacePage races{*this};
    // Six tab buttons lead to the same page object; tabOf tells it which race to show.
    Pages racePages{pages, {{32, races}, {46, races}, {48, races}, {49, races}, {60, races}, {61, races}}};
    OpeningDayPage openingDay{*this};
    TopFive spenders{*this,
                     {.sheet = 205,
                      .row = 206,
                      .badge = 207,
                      .name = 208,
                      .amount = 209,
                      .rewards = 210,
                      .ownAmount = 200,
                      .timeLeft = 198,
                      .framed = true,
                      .keepsPlaces = true}};
    TreasurePage treasure{*this};
    PublisherPage publisher{*this};
};

}
