#pragma once

#include "engine/runtime/Scope.h"
#include "game/items/stItem.h"

#include <optional>

namespace events {

// A jade is an item that fills with experience. This is the full jade that the player used last, or that filled up last. The
// server's next offer is for this jade.
class ChosenJade : public One<ChosenJade, Lifetime::role> {
public:
    ChosenJade();

    const std::optional<items::stItem>& item() const { return chosen; }
    void SetSelectY(const items::stItem& jade) { chosen = jade; }
    void clear() { chosen.reset(); }

    void askForTodaysCount(const Scope& asker); // the answer fills the jade's dialog

private:
    std::optional<items::stItem> chosen;
    Scope scope;
};

// The terms for using a full jade. They depend on how many were used today.
struct JadeTerms {
    int entry; // the index of a text in "superJade"
    std::string_view amountWord;
    std::string_view secondCost{}; // if not empty, it replaces the cost in the text of the second option

    static JadeTerms of(int baseId, int usesToday);
};

}
