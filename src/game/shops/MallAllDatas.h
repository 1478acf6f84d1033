#pragma once

#include "engine/runtime/Scope.h"
#include "game/shops/records.h"

#include <optional>

namespace shops {

struct stMallItem : stMallItemBase {
    int itemId() const { return int(dwItemid); }
    i64 price() const { return dwPrices; }
    int count() const { return nMinBuyCount; }
    ShopType type() const { return btType; }
    CostType costType() const { return btCostType; }
    int limitNum() const { return int(dwSRPCNum); }
    int light() const { return btLight; }
    bool isShow() const { return boShow; }

    int limitIndex = 0;  // for time-limited items: the place in the server's list, from 1
    int purchaseNum = 0; // for time-limited items: how many the player has bought
};

// The mall's catalogue. It is empty until the first reply, so screens must listen to `changed`. `getItem` and `getItemById` also
// find goods that the mall doesn't show.
class MallAllDatas : public One<MallAllDatas, Lifetime::role> {
public:
    MallAllDatas();

    std::optional<stMallItem> getItem(int itemId) const;               // its first entry, in any shop
    std::optional<stMallItem> getItemForIngots(int itemId) const;      // its first entry that costs ingots, else its first entry
    std::optional<stMallItem> getItemById(ShopType, int itemId) const; // its last entry in that shop
    std::vector<stMallItem> getitemsBytype(ShopType) const;            // what the shop shows

    // The mall's scripts send the time-limited goods. Each change of map brings a new catalogue, which drops them.
    void setTimeLimited(std::vector<stMallItem>);
    bool awaitsTimeLimited() const { return hasDropped; }
    bool updateLimitNum(int limitIndex, int purchaseNum); // false: no item has that index

    Signal<> changed;
    Signal<> timeLimitedDropped; // screens that show the time-limited goods must request them again

private:
    void replace(const stMallGetAllItemRetDecoder&);

    std::vector<stMallItem> catalogue, timeLimited;
    bool hasDropped = false; // the time-limited goods were dropped, and haven't arrived again
    Scope scope;
};

}
