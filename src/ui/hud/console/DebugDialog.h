#pragma once

#include "ui/hud/console/FrameTimes.h"
#include "ui/hud/console/NameSearch.h"

namespace hud {

// The console of game masters and developers. Its commands are sent as chat lines, and the server decides who may use them.
class DebugDialog final : public Q8Dialog {
public:
    DebugDialog();

private:
    void wireCommands();
    void wireClientTools();
    std::string typed(int input); // without white space
    std::string countIn(int input);

    void giveCurrencies();
    void movePlayer();
    void openTypedDialog();

    NameSearch items, maps, monsters;
    FrameTimes frameTimes{*this};
};

}
