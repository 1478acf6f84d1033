/*
 * Keeps the dropped items of all maps and tells clients about those near their players. Each tick
 * leads to look, which does its work at most every 200 ms: it removes what has expired, then
 * compares every visitor with every drop. A drop's knownTo holds the creatures whose clients have
 * been sent it, so that nothing is sent twice while a player stays near.
 */
#include "features/items/server/Ground.h"

#include "game/items/ground/records.h"

namespace items::server {

namespace {
constexpr int sightOfGround = 9; // cells; clients ignore what is further than 10
}

Ground::Ground(Realm& realm) : realm(realm) {
    realm.listen(realm.ticked, [this] { look(); });
    // An arriving client is treated as knowing no drops, so the next look sends it the near ones
    // again.
    realm.listen(realm.arrived, [this](Visitor& visitor) {
        for (Drop& drop : drops) drop.knownTo.erase(visitor.self.id);
    });
}

void Ground::drop(stItem item, MapPlace wanted) {
    MapPlace place = wanted;
    // Tries the wanted cell, then the free cell nearest to each of its eight neighbours, until one
    // holds no drop. After the eighth, the last place is taken as it is.
    for (int dir = 0; dir < 8 && std::ranges::count(drops, place, &Drop::place) > 0; ++dir)
        place = realm.world.nearestFree({wanted.map, wanted.cell.ahead(dir)}).value_or(wanted);
    item.i64ItemID = {++lastId};
    // All drops last equally long, so the list stays sorted by until, and look needs to test only
    // its front.
    drops.push_back({std::move(item), place, realm.now + 2min});
    // Lets the next tick look at once instead of waiting out the 200 ms.
    nextLook = {};
}

const Ground::Drop* Ground::find(Id64 id) const {
    const auto found = std::ranges::find(drops, id, [](const Drop& drop) { return drop.item.i64ItemID; });
    return found == drops.end() ? nullptr : &*found;
}

void Ground::remove(Id64 id) {
    const Drop* gone = find(id);
    if (!gone) return;
    const MapCell cell = gone->place.cell;
    for (Visitor* visitor : realm.visitors)
        if (visitor->self.place.map == gone->place.map) visitor->send(MapItemEventDel{id, u16(cell.x), u16(cell.y)});
    drops.remove_if([gone](const Drop& drop) { return &drop == gone; });
}

void Ground::look() {
    if (realm.now < nextLook) return;
    nextLook = realm.now + 200ms;
    while (!drops.empty() && drops.front().until <= realm.now) remove(drops.front().item.i64ItemID);

    for (Visitor* visitor : realm.visitors) {
        const Inhabitant& self = visitor->self;
        for (Drop& drop : drops) {
            const MapCell cell = drop.place.cell;
            const bool isNear =
                visitor->sees(self.id) && self.place.map == drop.place.map && self.place.cell.stepsTo(cell) <= sightOfGround;
            // Forgetting the player here makes the item be sent again when he comes back.
            if (!isNear) drop.knownTo.erase(self.id);
            else if (drop.knownTo.insert(self.id).second)
                visitor->send(MapItemEventAdd{.wX = u16(cell.x),
                                              .wY = u16(cell.y),
                                              .i64ItemID = drop.item.i64ItemID,
                                              .dwBaseID = drop.item.dwBaseID,
                                              .dwCount = i32(drop.item.dwCount)});
        }
    }
}

}
