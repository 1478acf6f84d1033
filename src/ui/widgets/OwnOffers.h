#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/LastingRows.h"
#include "ui/widgets/itembox.h"

// The player's offers on the market, each with a button that takes it back, and the profit. It shows what the client knows; the
// dialog must request the offers from the server.
//
//     OwnOffers offers{*this, {.list = 14, .row = 15, .cell = 16, .name = 19, .price = 18, .takeBack = 52, .profit = 13}};
class OwnOffers {
public:
    struct Ids {
        int list, row;
        int cell, name, price, takeBack; // in the row
        int profit;
    };
    OwnOffers(Q8Dialog&, Ids);

private:
    struct OfferRow final : Row {
        using Row::Row;
        itembox cell;
    };
    void list();
    void showProfit();

    const Ids ids;
    Q8Label& profit;
    LastingRows<OfferRow> rows;
};
