#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "ui/events/MysteryShop.h"
#include "ui/events/ServerTabs.h"
#include "ui/events/wonderful/AllPeopleActivePanel.h"
#include "ui/events/wonderful/ChargeRankPanel.h"
#include "ui/events/wonderful/LuckRoulettePanel.h"
#include "ui/events/wonderful/fundPages.h"
#include "ui/events/wonderful/shopPages.h"

namespace events {

// The wonderful events: offers, funds, rankings and a lucky wheel. `Wish::argument` may be the number of a tab.
class WonderfulActDialog final : public Q8Dialog {
public:
    WonderfulActDialog();

private:
    void onWish(const Wish&) override;
    void onShow() override;
    bool OnScriptMsg(const ScriptMsg&) override;

    // Creates the page when its tab is first chosen.
    template <class Panel, class... Arguments> Panel& made(std::optional<Panel>& page, const Arguments&... arguments) {
        return page ? *page : page.emplace(*this, arguments...);
    }
    template <class Panel> auto makes(std::optional<Panel>& page) {
        return [this, &page] { made(page); };
    }
    void addTabs();
    void addTab(ServerTabs::Tab);

    void askForTabs();
    void offerTabs(const Json&);
    void openFromLevel(const ScriptMsg&);

    std::optional<BuyEveryDayPanel> dailyPacks;
    std::optional<GrouthFundPanel> growthFund;
    std::optional<PremiumFinancePanel> premiumFinance;
    std::optional<ChargeRankPanel> ranking;
    std::optional<LimitedItemPanel> panicBuy;
    std::optional<BuyLimitGiftPanel> giftBags;
    std::optional<LuckRoulettePanel> wheel;
    std::optional<MysteryShop> mysteryShop;
    std::optional<AllPeopleActivePanel> activity;

    std::deque<Q8TabButton> buttons;
    ServerTabs tabs{*this, {.sheet = &get<Q8TouchSheet>(11), .hints = "jchd", .pitch = 72, .serversOrder = true}};
    std::optional<int> wantedTab; // the tab to choose when the server's list of tabs arrives; if none, the first
    bool wasHinted = false;       // the dialog has been shown while there were hints
};

}
