#pragma once

#include "engine/component/Page.h"
#include "engine/component/Rows.h"
#include "game/events/WheelPointer.h"
#include "ui/events/wonderful/pageParts.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/Popup.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// A row such as "白若兰寻得:5传送石": the player 白若兰 won 5 teleport stones.
class WheelWinnerRow final : public Row {
public:
    using Row::Row;
    void write(std::string_view player, const items::Reward& prize);

private:
    Q8Label& prizeLabel = get<Q8Label>(395);
    Q8Label& verb = get<Q8Label>(396);
    Q8Label& name = get<Q8Label>(397);
};

// The lucky wheel. The server sends the winning sector and the command to spin in any order.
class LuckRoulettePanel final : public Page {
public:
    explicit LuckRoulettePanel(Q8Dialog&);

private:
    void fill(const Json&);
    void listWinners(const std::string&);
    void noteSector(int sector);
    void spin();
    void turnPointer();
    void rest();

    LeftTimeTicker timeLeft{get<Q8Label>(316), eventClock()};
    Q8Label& condition = get<Q8Label>(320);
    Q8Panel& hand = get<Q8Panel>(393);
    Q8Button& spinButton = get<Q8Button>(357);
    FirstAnswer price{spinButton};
    Popup rules{get<Q8Label>(398)};
    RewardRow cells;
    Rows<WheelWinnerRow> winners;

    WheelPointer pointer;
    Timer spinning;
    int winningSector = 0;
    bool awaitsSector = false;        // the server has ordered a spin, but not named the sector yet
    items::Rewards prizes;            // by sector
    std::optional<items::Reward> won; // the player's prize, until the next list of winners
};

}
