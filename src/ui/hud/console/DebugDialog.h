#pragma once

#include "ui/hud/console/FrameTimes.h"
#include "ui/hud/console/NameSearch.h"

namespace hud {

// The console of game masters and developers. The server decides who may use its commands.
class DebugDialog final : public Q8Dialog {
public:
    DebugDialog();

private:
    void wireCommands();
    void wireClientTools();
    std::string typed(int input); // the input's text without white space
    std::string countIn(int input);

    void giveCurrencies();
    void movePlayer();
    void openTypedDialog();

    NameSearch items, maps, monsters;
    FrameTimes frameTimes{*this};
};

}
