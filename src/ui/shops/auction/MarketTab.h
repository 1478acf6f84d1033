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
    LeftTimeTicker timeLeft{get<Q8Label>(36), {.format = TimerFormat::FORMAT_DHM_NON_COLON, .running = {}}};
};

// Searches all players' offers, turns the result's pages when the list is pulled past an end, and buys after a question.
class MarketTab final : public Page {
public:
    explicit MarketTab(Q8Dialog& frame);
    void searchItem(); // once a second at most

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
    bool awaitsAnother = false; // the next result is another page or search than the listed one
    Milliseconds lastSearch{}, lastTurn{};
    Timer waitingSearch;

    FilterColumn filters{frame};
    Q8ListBox& list = get<Q8ListBox>(55);
    Rows<StallItemPanel> rows{list, get<Q8Panel>(29)};
    InnerPanel question{*this, 74, {93}};
};

}
