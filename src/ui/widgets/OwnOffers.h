#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/LastingRows.h"
#include "ui/widgets/itembox.h"

// Shows the player's offers on the market with buttons that take them back, and his profit. The dialog must request the offers.
class OwnOffers {
public:
    struct Ids {
        int list, row;
        int cell, name, price, takeBack; // ids in the row
        int profit;
    };
    OwnOffers(Q8Dialog&, Ids);

private:
    struct OfferRow : Row {
        using Row::Row;
        itembox cell;
    };
    void list();
    void showProfit();

    const Ids ids;
    Q8Label& profit;
    LastingRows<OfferRow> rows;
};
