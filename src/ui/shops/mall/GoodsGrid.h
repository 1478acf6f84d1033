/*
 * Shows a shop's goods as cells on one scrolling sheet. The owner passes a list, listens to
 * `chosen` for taps and can find a shown cell again by its item id.
 */
#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/shops/MallAllDatas.h"
#include "ui/widgets/GradualRows.h"
#include "ui/widgets/SheetList.h"
#include "ui/widgets/itembox.h"

namespace shops {

class mallitemcell final : public Row {
public:
    explicit mallitemcell(const Q8Component& pattern);
    void setWare(const stMallItem&);
    // 0 stands for a cell that has no ware yet.
    int CurItemid() const { return shown ? shown->itemId() : 0; }

private:
    std::optional<stMallItem> shown;
    Q8Label &itemName = get<Q8Label>(40), &price = get<Q8Label>(43);
    itembox cell{*this};
};

// The goods of one shop.
class GoodsGrid {
public:
    explicit GoodsGrid(Q8Dialog&);

    void clear() { cells.clear(); }
    void list(const std::vector<stMallItem>&); // keeps the scroll position, unlike `clear`
    mallitemcell* cellOf(int itemId) const;

    Signal<const stMallItem&> chosen;

private:
    // Declared before `cells`, which is built on it.
    SheetList lines;
    GradualRows<mallitemcell> cells;
};

}
