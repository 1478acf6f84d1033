#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Page.h"
#include "engine/component/Q8Edit.h"
#include "ui/events/ClaimList.h"
#include "ui/widgets/SingleOrder.h"

// The reward hall's small pages. `YunRewardHallDialog` asks for their data.
namespace events {

// Gifts for a limited time.
class HolidayPage final : public Page {
public:
    explicit HolidayPage(Q8Dialog&);

private:
    void fill(const Json&);
    void writeTime(int seconds);

    Q8Label& timeLeft = get<Q8Label>(157);
    Q8Label& description = get<Q8Label>(159);
    ClaimList gifts;
    Countdown countdown{*this};
};

// Sells the player the rewards of daily activities that he has missed.
class RecoveryPage final : public Page {
public:
    explicit RecoveryPage(Q8Dialog&);

private:
    void fill(const Json&);
    void listActivities(const std::map<int, int>& counts);

    Rows<> activities{get<Q8Component>(185), get<Q8Panel>(183)};
    Q8Label& price = get<Q8Label>(179);
    SingleOrder recovery{get<Q8Button>(174), get<Q8Button>(177)};
    RewardRow rewards{get<Q8Panel>(182), {.pitch = {100, 100}, .columns = 6}};
};

class SharePage final : public Page {
public:
    explicit SharePage(Q8Dialog&);

private:
    void fill(const Json&);
    void copyLink() const;

    RewardRow rewards{get<Q8Panel>(201)};
    Q8Label& dayCount = get<Q8Label>(203);
    Q8Label& weekCount = get<Q8Label>(204);
    std::string website;
};

class GiftCodePage final : public Page {
public:
    explicit GiftCodePage(Q8Dialog&);

private:
    void redeem() const;

    Q8Edit& code = get<Q8Edit>(137);
};

// Leads to the app shop's page where players rate the game.
class ReviewPage final : public Page {
public:
    explicit ReviewPage(Q8Dialog&);
};

}
