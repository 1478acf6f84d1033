#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/items/ground/records.h"
#include "game/items/stItem.h"
#include "game/path/MapCell.h"
#include "game/settings/records.h"

#include <map>
#include <ranges>
#include <tuple>

namespace items {

// The settings for automatic picking-up. `none`: the item isn't picked up.
enum class PickClass { none, equipment, other, drug, gold };
PickClass pickClassOf(const stItemBase*, const stUserSettingsEndecoder&); // none for a null row

// An item that lies on the ground.
struct stMapItem {
    MapCell cell;
    Id64 i64Id;
    int nID = 0; // the base id
    int nCount = 0;
    Milliseconds nextpicktime{}; // when it may be picked up, on the client's clock

    std::string szname() const;  // empty for an unknown base id
    PickClass pickClass() const; // by the current settings
    bool isCanAutoPick() const;
};

class GroundItems : public One<GroundItems, Lifetime::map> {
public:
    static void listenToServer();
    GroundItems();

    auto all() const { return std::views::values(lying); }
    auto on(MapCell cell) const {
        const auto first = lying.lower_bound(keyOf(cell, {})), end = lying.lower_bound(keyOf(cell + MapCell{0, 1}, {}));
        return std::views::values(std::ranges::subrange{first, end});
    }
    Signal<const stMapItem&> added, removing; // handlers must not add or remove items

    void add(const MapItemEventAdd&);
    void remove(MapCell, Id64);
    void postponePick(MapCell, Id64, Milliseconds fromNow);
    void forgetAfterJump(MapCell landing);
    void CheckMapItem(); // forgets items far from the player, once a minute at most

private:
    using Key = std::tuple<int, int, Id64>;
    static Key keyOf(MapCell cell, Id64 id) { return {cell.x, cell.y, id}; }
    void forgetBeyond(MapCell centre, int steps);

    std::map<Key, stMapItem> lying;
    Milliseconds lastCheck{};
    Scope scope;
};

}
