#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Dialog.h"
#include "engine/display/Tweens.h"
#include "game/items/recycling/ExperienceHold.h"
#include "ui/widgets/Digits.h"

namespace items {

// Shows the experience gained by recycling, which then flies to the experience bar and to the hero's portrait.
class RecyleTip final : public Q8Dialog, public One<RecyleTip> {
public:
    RecyleTip();

private:
    // The player's gain, or the hero's.
    class Column {
    public:
        struct Controls {
            int glow, caption, gain, privilegeCaption, privilege;
        };
        Column(Q8Dialog&, Controls);
        void start(i64 gain, i64 privilege, Point goalOnStage, std::function<void()> arrived);
        void stop();
        bool running = false;

    private:
        void hideWords();

        Q8Animation& glow;
        const Skin resting = glow.skin(); // its picture before it flies
        const Point home;
        Q8Panel &caption, &privilegeCaption;
        Digits gainDigits, privilegeDigits;
        std::optional<Glide> flight;
        Timer takeOff;
    };

    void celebrate(const Json&);
    void fillBar();
    void land(Column&);
    void onClose() override { hold.end(); }

    ExperienceHold& hold = ExperienceHold::getme();
    Column player{*this, {9, 10, 12, 19, 20}}, hero{*this, {14, 15, 16, 17, 18}};
    i64 pMyExp = 0, pHeroExp = 0; // the extra experience that the privilege gives
    Timer filling;
};

}
