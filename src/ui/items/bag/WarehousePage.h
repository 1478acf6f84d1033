/*
 * Declares the bag's warehouse page, which lists the stored items in a grid.
 */
#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "ui/items/bag/CellGrid.h"

namespace items {

class WarehousePage final : public Page {
public:
    explicit WarehousePage(Q8Dialog& frame);

private:
    void onFirstShow() override;
    void onShow() override;
    void refreshStore();

    Q8Panel sheetContents;
    /* Built in onFirstShow(), so it is empty before that. */
    std::optional<CellGrid> cells;
    Redraw redraw{*this, [this] { refreshStore(); }};
};

}
