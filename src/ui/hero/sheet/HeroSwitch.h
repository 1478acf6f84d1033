#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8Animation.h"
#include "game/creatures/MainPlayer.h"
#include "game/hero/Heroes.h"
#include "game/script/LeftTimeTicker.h"

namespace hero {

// Chooses the hero that the first tab displays, and offers to activate it or to make it the current hero.
class HeroSwitch final : public Page {
public:
    explicit HeroSwitch(Q8Dialog& frame);

    void showCurrentHero();       // without a current hero, displays the first one
    void showHeroActive(int job); // displays the hero of this job

private:
    enum Way { back = -1, forth = 1 };
    int neighbour(int job, Way) const; // the next hero's job in that direction; 0: none
    void step(Way);
    void display(int job);
    void HeroChuZhan();
    void onStanding(const Fields<'+'>& code) { heroes.takeStanding(code); }
    void endGuideIfArrived() const;

    void draw();
    void showLock();
    void showEmbarkState();
    int order() const { return openingOrder(player.nJob(), heroes.displayedJob); }
    bool isOut() const { return heroes.displayedJob.get() == player.currentHeroJob.get(); }
    bool hasLevelForIt() const;

    MainPlayer& player = MainPlayer::getme();
    Heroes& heroes = Heroes::getme();
    Q8Button &previous = get<Q8Button>(59), &next = get<Q8Button>(60);
    Q8Button &embark = get<Q8Button>(55), &activate = get<Q8Button>(598);
    Q8Label &condition = get<Q8Label>(596), &wait = get<Q8Label>(597);
    Q8Label& embarkState = get<Q8Label>(56);
    Q8Animation& outGlow = get<Q8Animation>(579);
    LeftTimeTicker ticker{embarkState, {.finishedText = "可出战", .format = TimerFormat::FORMAT_MS_NON_COLON, .running = red}};
};

}
