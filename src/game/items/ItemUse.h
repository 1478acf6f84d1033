#pragma once

#include "engine/runtime/Scope.h"
#include "game/items/stItem.h"
#include "game/script/Ordered.h"

#include <unordered_map>

namespace items {

// Uses items and keeps their cooldowns. All stacks of a base id share one cooldown.
class ItemUse : public One<ItemUse, Lifetime::role> {
public:
    ItemUse();

    bool useItem(const stItem&); // false: it can't be used now
    // If the item would replace a running buff, only one is used, and the player is asked first.
    bool useMany(int baseId, int count);

    struct Cooldown {
        Milliseconds m_nStartTime{}, m_nColdTime{};
        Milliseconds left() const;
    };
    Cooldown cooldown(int baseId) const;
    bool isColdIng(int baseId) const { return cooldown(baseId).left() > 0ms; }
    void SetColdTime(const stItemBase&, Milliseconds least = 1s); // the cooldown lasts at least `least`
    Signal<int> cooling;                                          // a cooldown of this base id has begun

    void noteUse(int baseId);              // call it when the server is asked to use such an item
    int itemOfRivalBuff(int baseId) const; // the item whose buff this item would replace; 0 if none

    Signal<const stItem&> jadeChosen; // the player uses this full jade; a dialog about it opens next

private:
    bool begin(const stItem&);
    bool useInClient(const stItem&); // false: the server must not be asked to use the item
    void useJade(const stItem&, std::string_view countRequest, const std::string& notFull);

    std::unordered_map<int, Cooldown> cooldowns;
    Ordered<int> lastExperienceItem; // a base id
    Scope scope;
};

bool getBuffwithItemid(int baseId); // whether the experience buff of this item is running

bool teleportAsItem(int entry); // to the place in this entry of the texts "itemUse"; false if refused

}
