#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Rows.h"
#include "game/items/marketRecords.h"
#include "ui/widgets/itembox.h"

namespace items {

class MyStallItemPanel final : public Row {
public:
    using Row::Row;
    void setItem(const stAuctionItem&);

private:
    itembox cell{get<Q8Panel>(103)};
};

// The player's own offers on the market, and what they have earned.
class StallPage final : public Page {
public:
    explicit StallPage(Q8Dialog& frame);
    void refresh();

private:
    template <class Record> void hear(void (StallPage::*)(const Record&));
    void onShow() override { refresh(); }
    void listOffers(const stAuctionItems&);
    void tellResult(const stStallRet&);
    void showProfit(const stAuctionProfit&);

    Rows<MyStallItemPanel> rows{get<Q8ListBox>(82), get<Q8Panel>(83)};
};

}
