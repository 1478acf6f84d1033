#pragma once

#include "engine/component/Page.h"
#include "engine/runtime/Watched.h"
#include "ui/equipment/runes/runeCells.h"
#include "ui/widgets/LastAnswer.h"

namespace equipment {

// Shows one suit at a time, and buys a rune of this suit for essence.
class RuneSuitsPage final : public Page {
public:
    RuneSuitsPage(Q8Dialog&, RuneLists&, Watched<i64>& essence);

private:
    void onFirstShow() override;
    void onShow() override { lists.hide(); }

    void select(int suit);
    void showArrows();
    void describe(int firstRune);
    void takeCost(i64);
    void showEssence();
    void takeObtained(const std::string& id);
    void showObtained(const items::stItem*);

    RuneLists& lists;
    Watched<i64>& essence;
    Q8TouchSheet& strip = get<Q8TouchSheet>(116);
    Q8Panel& pattern = get<Q8Panel>(117);
    Rows<> suits{strip, pattern, {.at = {5, 2}, .columns = std::numeric_limits<int>::max(), .pitch = {pattern.width() + 5, 0}}};
    RuneWheel preview{get<Q8Panel>(322), items::TYPE_RUNE_EXT};
    itembox obtained{get<Q8Panel>(123)};
    Q8Label& held = get<Q8Label>(247);
    Q8Label& price = get<Q8Label>(249);
    EssenceIcon heldIcon{held}, priceIcon{price};

    int openSuits = 0;
    int current = 0;         // from 1
    std::optional<i64> cost; // of a rune of the current suit; none until the server has sent it
    LastAnswer costTold;
};

}
