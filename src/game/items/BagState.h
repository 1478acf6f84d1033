#pragma once

#include "engine/config/BdfManager.h"
#include "game/creatures/roleModels.h"

#include <optional>

namespace items {

struct BagHints {
    struct HintEntry {
        enum Style { dot = 1, number = 2 };
        std::string t2; // what it is about
        int st = 0, co = 0;
    };
    int twcnt = 0; // how much the stall's hint adds to the number on the HUD's bag button

protected:
    bool hintsCame = false;
    std::optional<HintEntry> ofStall;
};

// What the bag's dialog remembers while it is closed.
class BagState : public Told<BagHints>, public One<BagState, Lifetime::role> {
public:
    BagState();

    int curBagPage = 0;
    std::string shopItems = text("shopItems", 1); // base ids between commas, until the server names others

    // `IconTip` passes in the bag's entries whenever the server sends them.
    void processIconTip(const std::vector<HintEntry>&);
    bool hasHints() const { return hintsCame; }
    const std::optional<HintEntry>& stallHint() const { return ofStall; }
    Signal<> hintsChanged;

private:
    Scope scope;
};

}
