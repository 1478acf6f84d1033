#pragma once

#include "engine/component/Q8Edit.h"
#include "ui/login/HeroPreview.h"
#include "ui/login/SlidingScreen.h"

namespace login {

// Creates a character from a job, a sex and a name. LoginFlow then enters the game with it.
class createhero final : public SlidingScreen, public One<createhero> {
public:
    createhero();
    bool back() override;

private:
    void onShow() override; // picks a random job and sex
    void chooseJob(i8);
    void chooseSex(i8);
    void offerName();
    bool testNameValid(); // false if it has removed forbidden letters
    void create();

    Q8Edit& name = get<Q8Edit>(14);
    Q8Panel& man = get<Q8Panel>(6);
    Q8Panel& woman = get<Q8Panel>(7);
    HeroPreview hero{HeroPreview::Screen::creation, get<Q8Panel>(18), get<Q8Animation>(26), get<Q8Animation>(27),
                     &get<Q8Panel>(2)};
    HeroKind chosen;
    bool nameIsTyped = false;
};

}
