#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/itembox.h"

namespace guild {

// Announces that the siege of the royal city has begun. Its button takes the player's character there.
class LczbOpenDialog final : public Q8Dialog {
public:
    LczbOpenDialog();

private:
    void go();

    itembox firstPrize{get<Q8Panel>(14)}, secondPrize{get<Q8Panel>(15)};
};

}
