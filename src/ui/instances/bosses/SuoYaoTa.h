#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/SlidingEntry.h"

namespace instances {

// The entry of the demon tower, with the times until its bosses return.
class SuoYaoTa final : public SlidingEntry {
public:
    SuoYaoTa();

private:
    struct SuoYaoTaCell : Row {
        using Row::Row;
        Json record;
        Q8Label& floorName = get<Q8Label>(25);
        LeftTimeTicker respawn{get<Q8Label>(29), {.finishedText = "可击杀"}};
    };
    void showEvent(int secondsLeft);
    void setEventRunning(bool);
    void setBossTimes(const Json& byFloor);

    Q8Button& enterTop = get<Q8Button>(22);
    Q8Button& enter = get<Q8Button>(6);
    Rows<SuoYaoTaCell> floors{get<Q8TouchSheet>(23), get<Q8Panel>(24), {.at = {0, 0}}};
    const SuoYaoTaCell* topFloor = nullptr;
    Countdown event{*this};
};

}
