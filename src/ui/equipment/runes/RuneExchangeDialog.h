#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "ui/widgets/itembox.h"

namespace equipment {

// Trades a voucher for one of the runes that the server lists. `Wish::argument` is the voucher's item id.
class RuneExchangeDialog final : public Q8Dialog, public One<RuneExchangeDialog> {
public:
    RuneExchangeDialog();

private:
    struct OfferRow : Row {
        using Row::Row;
        itembox cell{get<Q8Panel>(100)};
    };

    void onWish(const Wish&) override;
    void list(const Json& offers);
    void ask(const stItemBase& rune);

    Rows<OfferRow> rows{get<Q8TouchSheet>(105), get<Q8Panel>(99), {.at = {0, 5}}};
    Id64 voucher;
};

}
