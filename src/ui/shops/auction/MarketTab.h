#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8ListBox.h"
#include "game/script/LeftTimeTicker.h"
#include "game/shops/Market.h"
#include "ui/shops/auction/FilterColumn.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/Pager.h"
#include "ui/widgets/itembox.h"

namespace shops {

class StallItemPanel final : public Row {
public:
    using Row::Row;
    void setOffer(const MarketOffer&);

private:
    itembox cell{get<Q8Panel>(31)};
    LeftTimeTicker timeLeft{get<Q8Label>(36), {.format = TimerFormat::FORMAT_DHM_NON_COLON}};
};

// Searches the players' offers. Pulling the list past its top or bottom turns the page.
class MarketTab final : public Page {
public:
    explicit MarketTab(Q8Dialog& frame);
    void searchItem(); // at most once a second

private:
    void searchFiltered();
    void sendSearch();
    void listResult();
    void showPaging();
    void onListTouched(const Touch&);
    void turnPage(int by);
    void showBuyPanel(const MarketOffer&);

    Paging paging;
    LastAnswer turned;
    bool awaitsAnother = false; // if true, the next result scrolls the list to its top
    Milliseconds lastSearch{}, lastTurn{};
    Timer waitingSearch;

    FilterColumn filters{frame};
    Q8ListBox& list = get<Q8ListBox>(55);
    Rows<StallItemPanel> rows{list, get<Q8Panel>(29)};
    InnerPanel question{*this, 74, {93}};
};

}
