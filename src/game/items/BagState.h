#pragma once

#include "engine/config/BdfManager.h"
#include "game/creatures/roleModels.h"

#include <optional>

namespace items {

struct BagHints {
    struct HintEntry {
        enum Style { dot = 1, number = 2 };
        std::string t2; // the topic; "tw" is the stall
        int st = 0, co = 0;
    };
    int twcnt = 0; // the sum of the counts in the bag's hints

protected:
    bool hintsCame = false;
    std::optional<HintEntry> ofStall;
};

// Keeps the state of the bag's dialog while the dialog is closed.
class BagState : public Told<BagHints>, public One<BagState, Lifetime::role> {
public:
    BagState();

    int curBagPage = 0;
    std::string shopItems = text("shopItems", 1); // the base ids on the bag's shop page, with commas between them

    void processIconTip(const std::vector<HintEntry>&);
    bool hasHints() const { return hintsCame; }
    const std::optional<HintEntry>& stallHint() const { return ofStall; }
    Signal<> hintsChanged;

private:
    Scope scope;
};

}
