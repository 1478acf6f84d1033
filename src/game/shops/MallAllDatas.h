#pragma once

#include "engine/runtime/Scope.h"
#include "game/shops/records.h"

#include <optional>

namespace shops {

struct stMallItem : stMallItemBase {
    int itemId() const { return int(dwItemid); }
    i64 price() const { return dwPrices; } // of one unit
    int count() const { return nMinBuyCount; }
    ShopType type() const { return btType; }
    CostType costType() const { return btCostType; }
    int limitNum() const { return int(dwSRPCNum); }
    int light() const { return btLight; }
    bool isShow() const { return boShow; }

    int limitIndex = 0;  // of a time-limited item: its place in the server's list, from 1
    int purchaseNum = 0; // of a time-limited item: how many the player has bought
};

// The mall's catalogue, requested again on every new map. It is empty until the first reply, so a screen that shows a price listens to
// `changed`. Lookups return copies, and also find the goods that their shop doesn't list.
class MallAllDatas : public One<MallAllDatas, Lifetime::role> {
public:
    MallAllDatas();

    std::optional<stMallItem> getItem(int itemId) const;               // its first entry, in whichever shop
    std::optional<stMallItem> getItemById(ShopType, int itemId) const; // its last entry in that shop
    std::vector<stMallItem> getitemsBytype(ShopType) const;            // what the shop lists, in the server's order

    // The time-limited goods are sent by the mall's scripts. Lookups search them last, and the next catalogue drops them.
    void setTimeLimited(std::vector<stMallItem>);
    bool awaitsTimeLimited() const { return hasDropped; }
    bool updateLimitNum(int limitIndex, int purchaseNum); // false: no item has that index

    Signal<> changed;
    Signal<> timeLimitedDropped; // emitted when a new catalogue drops them: screens that show them must request them again

private:
    void replace(const stMallGetAllItemRetDecoder&);

    std::vector<stMallItem> catalogue, timeLimited;
    bool hasDropped = false; // the time-limited goods were dropped, and the server hasn't sent them again
    Scope scope;
};

}
