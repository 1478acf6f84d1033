#pragma once

#include "engine/component/Ink.h"
#include "engine/component/Q8Button.h"
#include "engine/component/Q8Label.h"
#include "engine/runtime/Json.h"

#include <optional>

namespace quests {

struct Price {
    enum Currency { inGold, inIngots };
    Currency currency;
    i64 amount;

    static std::optional<Price> namedIn(const Json&);          // "needgold", or else "needrmb"
    static std::optional<Price> firstOf(i64 gold, i64 ingots); // the first that is above 0

    std::string text() const; // "15000金币", "2万金币", "20元宝"
    Ink ink() const;          // green if the player can pay it, else red
};

// The "one key" button, which finishes a loop or elite quest immediately, and its price. Only players with a privilege see it.
class OneKeyOffer {
public:
    struct Look {
        std::string_view suffix;
        float mainAlone, mainAside, button, price; // x positions; `mainAside` is the main button's while "one key" is shown
    };
    OneKeyOffer(Q8Button& button, Q8Label& price, Look look);

    // `possible`: the quest can be finished in this way now. Without a price, the price label doesn't change.
    void refresh(Q8Button& main, bool possible, std::optional<Price>);
    bool isShown() const { return button.visible(); }

private:
    void showPrice();

    Q8Button& button;
    Q8Label& price;
    const Look look;
    std::optional<Price> asked;
};

}
