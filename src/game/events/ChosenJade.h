#pragma once

#include "engine/runtime/Scope.h"
#include "game/items/stItem.h"

#include <optional>

namespace events {

// A jade is an item that fills with experience, which the player can claim when it is full. This is the full jade to which the server's next
// offer refers: the last one that the player used, or that filled up in the bag.
class ChosenJade : public One<ChosenJade, Lifetime::role> {
public:
    ChosenJade();

    const std::optional<items::stItem>& item() const { return chosen; }
    void SetSelectY(const items::stItem& jade) { chosen = jade; }
    void clear() { chosen.reset(); }

    void askForTodaysCount(const Scope& asker); // the answer fills the jade's dialog; without a full jade nothing is sent

private:
    std::optional<items::stItem> chosen;
    Scope scope;
};

// The terms on which a full jade can be used, which depend on how many were used today.
struct JadeTerms {
    int entry; // of the texts "superJade"
    std::string_view amountWord;
    std::string_view secondCost{}; // if not empty, it replaces the cost in the text of the second option

    static JadeTerms of(int baseId, int usesToday);
};

}
