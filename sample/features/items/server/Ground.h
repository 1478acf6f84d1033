#pragma once

#include "game/items/stItem.h"
#include "server/Visitor.h"

namespace items::server {

// The items on the ground of all maps. Each client is sent those near its player.
class Ground {
public:
    explicit Ground(Realm&);

    struct Drop {
        stItem item;
        MapPlace place;
        Milliseconds until;
        std::set<CreatureId> knownTo;
    };
    void drop(stItem, MapPlace); // on this cell or beside it, for two minutes
    const Drop* find(Id64) const;
    void remove(Id64);

private:
    void look();

    Realm& realm;
    std::list<Drop> drops;
    u64 lastId = 0;
    Milliseconds nextLook{};
};

}
