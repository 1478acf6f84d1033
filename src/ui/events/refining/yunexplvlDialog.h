#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8Dialog.h"
#include "ui/widgets/Digits.h"
#include "ui/widgets/SingleOrder.h"

namespace events {

// Turns ingots into experience, for the player and for the hero, a few times a day.
class yunexplvlDialog final : public Q8Dialog {
public:
    yunexplvlDialog();

private:
    static constexpr DigitStyle largeDigits{
        .pattern = "shuzi1_%s_1", .pitch = 35, .align = DigitStyle::centred, .zero = "10", .comma = "shuzidouhao_1", .room = 420};

    void onShow() override;
    void takeOffer(const Json&);
    void showOffer(const Json&);
    void writeTime(int seconds);

    Digits experience{get<Q8Panel>(31), largeDigits}, heroExperience{get<Q8Panel>(32), largeDigits};
    Q8Label& timeLeft = get<Q8Label>(11);
    Countdown countdown{*this};
    SingleOrder forPlayer{get<Q8Button>(7)}, forHero{get<Q8Button>(26)};
};

}
