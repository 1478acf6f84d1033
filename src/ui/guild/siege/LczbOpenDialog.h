#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/itembox.h"

namespace guild {

// Tells that the siege of the royal city has begun, and sends the character there: at a tap, or at the server's code 1.
class LczbOpenDialog final : public Q8Dialog {
public:
    LczbOpenDialog();

private:
    void go();

    itembox firstPrize{get<Q8Panel>(14)}, secondPrize{get<Q8Panel>(15)};
};

}
