#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/config/featureRows.h"
#include "ui/widgets/FlyingPicture.h"

#include <set>

namespace hud {

struct PresentedFunctions : One<PresentedFunctions, Lifetime::role> {
    std::set<int> guided; // functions whose guide has already started
    Signal<> heroFunctionPresented;
};

// Announces a function: a game feature that has just opened. Its icon flies to the middle of the stage, then to the control that
// opens the function. The wish's argument is the `stNewFunction::id`.
class NewfunctionIcon final : public Q8Dialog, public One<NewfunctionIcon> {
public:
    NewfunctionIcon();

    void SetNewinfo(const stNewFunction&); // ignored while the popup flies

private:
    void onWish(const Wish&) override;
    void onHide() override { showing.reset(); }
    void onClose() override;
    void endAtATouch();
    void Setlabelinfo();
    void hideFunction();
    void SetGuideFromNewfun();
    void waitOn();
    void letQuestsGoOn();

    Q8Panel& captionPanel = get<Q8Panel>(1);
    Q8Label& description = get<Q8Label>(3);
    Q8Button& icon = get<Q8Button>(4);
    Q8Label& askForTouch = get<Q8Label>(5);
    FlyingPicture flight{*this};

    const stNewFunction* presented = nullptr;
    Milliseconds deafUntil{};
    std::optional<Scope> showing; // set while the popup shows; owns its timers and its hold on automatic play
};

// The smaller popup for a function of the hero: only an icon that flies to the function's control.
class NewFunction_hero final : public Q8Dialog, public One<NewFunction_hero> {
public:
    NewFunction_hero();

    void SetNewinfo_hero(const stNewFunction&); // ignored while the popup flies

private:
    void onWish(const Wish&) override;
    void onHide() override;
    void hideFunction(const stNewFunction&);

    Q8Button& icon = get<Q8Button>(4);
    FlyingPicture flight{*this};
    Timer rest;
};

}
