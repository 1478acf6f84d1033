#pragma once

#include "engine/component/Q8Dialog.h"

namespace equipment {

// Announces the special rings. After five seconds or at a tap, it closes and `SpecialRingDialog` opens.
class SpecialRingOpenDialog final : public Q8Dialog, public One<SpecialRingOpenDialog> {
public:
    SpecialRingOpenDialog();

private:
    void onShow() override;
    void onHide() override;
    void onClose() override { holdsPlay.reset(); }
    void goOn();

    Timer countdown;
    std::optional<Scope> holdsPlay;
};

}
