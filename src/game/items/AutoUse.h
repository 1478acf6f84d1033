#pragma once

#include "game/items/ItemStore.h"

namespace items {

// Decides when to offer the use of an item that piles up in the bag. The server's scripts keep the player's choices, and send
// them to the prompt `SpecItemUseTips`.
class AutoUse : public One<AutoUse, Lifetime::role> {
public:
    static constexpr std::string_view prompt = "SpecItemUseTips";

    AutoUse();

    // What the server's scripts remember about one item.
    struct Record {
        static Record read(const Json&);
        int item = 0;
        int uses = 0, showings = 0;
        bool forbidden = false, automatic = false;
        int automaticFrom = 0; // how many the bag must hold for automatic use
    };
    enum class Step { nothing, offer, useAll };
    static Step stepFor(const Record&);
    static bool canBeAutomatic(int baseId);

    bool isShowItemUse = true; // one tick on "do not remind" makes it false for all items, until the player leaves the game

    // Uses the offered item, or opens a screen for it. Returns false if nothing was done: then keep the offer.
    bool accept(int baseId);

    Signal<int> ranShort; // the bag holds too few of this base id for an offer

private:
    void onBagNews(const stItem&, BagNews);
    void UseitemForSpec(int baseId);
    void askAboutNext();

    Scope scope;
};

bool checkShowItemHint(int baseId); // false while a screen for this item is open
bool isShieldItem(int baseId);

}
