#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/Digits.h"
#include "ui/widgets/MagicBox.h"
#include "ui/widgets/SingleOrder.h"
#include "ui/widgets/WingPreview.h"

#include <optional>

namespace character {

// Offers the player his first wing: a free one or a paid one.
class WingOpenDialog final : public Q8Dialog, public One<WingOpenDialog> {
public:
    WingOpenDialog();

private:
    void onShow() override;
    void onHide() override { holdsPlay.reset(); }
    void onClose() override { holdsPlay.reset(); }

    void offer(const Json&);
    void finish();
    void buy();
    void getWingFp();

    i64 price = 0;      // in ingots
    SingleOrder choice; // shared by both buttons, because the player gets only one wing
    std::optional<Scope> holdsPlay;

    Digits freePower{get<Q8Panel>(11), {.pattern = "fpNum%s_1", .pitch = 35}};
    Digits paidPower{get<Q8Panel>(21), {.pattern = "fpNum%s_1", .pitch = 35}};
    WingPreview freeWing{get<Q8Panel>(13), 60}, paidWing{get<Q8Panel>(23), 60};
    MagicBox skill{get<Q8Panel>(28)};
};

}
