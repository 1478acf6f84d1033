#pragma once

#include "engine/component/Page.h"
#include "game/script/LeftTimeTicker.h"
#include "game/script/orders.h"

namespace events {

// Counts down to the time when the server replaces a shop's wares, and then asks for the new ones.
struct NewWares {
    Page& shop;
    Q8Label& label; // shows the time that is left
    std::string question;
    std::function<void(bool)> setOnSale; // false from the last second until the new wares are here

    void countDown(int seconds) {
        timeLeft.start(seconds);
        if (seconds <= 0 && untilChange.running()) return; // sent at the change, perhaps with the old wares: ask again
        setOnSale(seconds != 1);
        untilChange.start(seconds, [this](int left) {
            setOnSale(left > 1);
            if (left > 0) return;
            untilChange.start(1, [this](int) { // one second late, because at 0 the server may still send the old wares
                if (label.isOnScreen()) ask(shop, question); // else the next tap on the shop's tab asks
            });
        });
    }

    LeftTimeTicker timeLeft{label, {.format = TimerFormat::FORMAT_HMS_NON_COLON}};
    Countdown untilChange{shop};
};

}
