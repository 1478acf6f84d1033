#pragma once

#include "engine/runtime/Scope.h"
#include "game/items/stItem.h"

#include <unordered_map>

namespace items {

// Using an item: its cooldown, which all stacks of a base id share, and what the client does itself for a few ids.
class ItemUse : public One<ItemUse, Lifetime::role> {
public:
    ItemUse();

    bool useItem(const stItem&); // false: it can't be used now, and no new cooldown has begun
    // Starts with the bag's first stack. An item that would replace another buff is used singly, after a question.
    bool useMany(int baseId, int count);

    struct Cooldown {
        Milliseconds m_nStartTime{}, m_nColdTime{};
        Milliseconds left() const; // 0 when it is over
    };
    Cooldown cooldown(int baseId) const;
    bool isColdIng(int baseId) const { return cooldown(baseId).left() > 0ms; }
    void SetColdTime(const stItemBase&, Milliseconds least = 1s); // at least the row's own; never shortens a running one
    Signal<int> cooling;                                          // a cooldown of this base id has begun

    Signal<const stItem&> jadeChosen; // a full jade is being used; the answer to its request is about this one

private:
    bool begin(const stItem&);
    bool useInClient(const stItem&); // does what the client itself does for the item; false: the server is not asked to use it
    void useJade(const stItem&, std::string_view countRequest, const std::string& notFull);

    std::unordered_map<int, Cooldown> cooldowns;
    Scope scope;
};

// Items that give an experience buff.
bool getBuffwithItemid(int baseId); // whether the buff that this item gives is running
int itemOfRivalBuff(int baseId);    // the item whose running buff this one would replace; 0 when no question is needed

bool teleportAsItem(int entry); // teleports to the place in this entry of the texts "itemUse"

}
