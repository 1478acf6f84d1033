#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Q8Dialog.h"
#include "ui/widgets/Digits.h"

namespace events {

// Turns ingots into experience, for the player and for the hero, a few times a day.
class yunexplvlDialog final : public Q8Dialog {
public:
    yunexplvlDialog();

private:
    struct Side {
        std::string_view keys; // how those of its values begin
        Q8Label &experience, &level, &timesLeft, &price;
        Digits digits;
    };
    static constexpr DigitStyle largeDigits{
        .pattern = "shuzi1_%s_1", .pitch = 35, .align = DigitStyle::centred, .zero = "10", .comma = "shuzidouhao_1"};

    void onShow() override;
    void takeOffer(const Json&);
    void showOffer(const Json&);
    void writeTime(int seconds);

    std::array<Side, 2> sides{
        Side{"", get<Q8Label>(8), get<Q8Label>(9), get<Q8Label>(15), get<Q8Label>(16), Digits{get<Q8Panel>(31), largeDigits}},
        Side{"hero", get<Q8Label>(22), get<Q8Label>(24), get<Q8Label>(29), get<Q8Label>(30),
             Digits{get<Q8Panel>(32), largeDigits}}};
    Q8Label& timeLeft = get<Q8Label>(11);
    Countdown countdown{*this};
};

}
