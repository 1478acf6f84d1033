#pragma once

#include "app/TestClient.h"
#include "game/creatures/TestCreatures.h"
#include "game/items/ItemStore.h"

namespace items {

// The whole client in the town, with a level 10 warrior. The test sends items as the server:
//
//     TestItems game;
//     game.give({game.item(1, game.potion, 0, 5)});
class TestItems : public TestClient {
public:
    // Rows of the sample world
    static constexpr int potion = 101, sword = 2001, ring = 2005, ringOfLevel5 = 2006, ringOfLevel60 = 2007, rune = 2020;
    static constexpr int upToLevel5 = 110; // a `ring` improved by these points has the score of `ringOfLevel5`

    TestItems() { server.push(TestCreatures::player(me().id(), me().cell(), "我")); }

    static MainPlayer& me() { return MainPlayer::getme(); }
    static ItemStore& store() { return ItemStore::getme(); }

    static stItem item(u64 id, int baseId, int slot, int count = 1) {
        return {.i64ItemID = {id}, .dwBaseID = baseId, .location = {TYPE_BAG, 0, u8(slot)}, .dwCount = count};
    }
    static stItem improved(stItem piece, int points) { // each point adds 1 to the item's score, for every job
        piece.Nonpareils.push_back({.btNpType = PROP_INDEX_HP, .dwNpNum = points});
        return piece;
    }

    void list(ContainerType where, std::vector<stItem> held, BagItemListDecoder::Part part = BagItemListDecoder::whole) {
        BagItemListDecoder message{.btType = part, .btPosition = u8(where)};
        for (const stItem& each : held) message.items.push_back(recordIn(where, each));
        server.push(message);
    }
    void give(std::vector<stItem> held) { list(TYPE_BAG, std::move(held)); } // replaces the whole bag
    void wear(std::vector<stItem> held) { list(TYPE_EQUIP, std::move(held)); }
    void update(ContainerType where, const stItem& one) { server.push(BagItemUpdateDecoder{u8(where), recordIn(where, one)}); }

private:
    static stItemRecord recordIn(ContainerType where, stItem one) {
        one.location.btLocation = u8(where);
        return one.record();
    }
};

}
