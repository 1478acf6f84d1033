#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Rows.h"
#include "ui/widgets/Refusals.h"
#include "ui/widgets/itembox.h"

namespace items {

class shoppanel final : public Row {
public:
    explicit shoppanel(const Q8Component& pattern);
    void setItemID(int baseId);

private:
    void buy();

    itembox cell{*this};
    Refusals refusals;
};

// The goods that can be bought for gold anywhere.
class ShopPage final : public Page {
public:
    explicit ShopPage(Q8Dialog& frame);
    static void requestGoods();

private:
    void onWish(const Wish&) override { requestGoods(); }
    void takeGoods(const std::string& baseIds);
    void fill();

    Rows<shoppanel> rows{get<Q8ListBox>(26), get<Q8Panel>(27), {.pitch = {0, 112}}};
};

}
