#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/config/featureRows.h"
#include "ui/widgets/FlyingPicture.h"

#include <set>

namespace hud {

struct PresentedFunctions : One<PresentedFunctions, Lifetime::role> {
    std::set<int> guided; // the functions whose guide has started: none starts twice while the character is logged in
    Signal<> heroFunctionPresented;
};

// Announces a function, a game feature that has just opened. Its icon flies from the HUD's preview to the middle of the stage, stays a moment, and
// flies on to the control that leads to the function, whose guide then starts. Its opener names the function by the id of its `stNewFunction`.
class NewfunctionIcon final : public Q8Dialog, public One<NewfunctionIcon> {
public:
    NewfunctionIcon();

    void SetNewinfo(const stNewFunction&); // ignored while the popup flies

private:
    void onWish(const Wish&) override;
    void onHide() override { showing.reset(); }
    void onClose() override { showing.reset(); }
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
    std::optional<Scope> showing; // owns the timers, and pauses automatic play while it is set
};

// The smaller popup for a function of the hero: the icon alone, which flies to its control after a second.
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
