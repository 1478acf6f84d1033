#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8ProgressBar.h"
#include "ui/widgets/PaperDoll.h"

namespace hero {

// Presents the player's new hero, a companion in fights. After presenting the first hero, it asks the server to create him.
class HeroOpenDialog final : public Q8Dialog, public One<HeroOpenDialog> {
public:
    // Call it once, when the client starts.
    static void listenToServer();
    HeroOpenDialog();
    void showHeroOpen(); // presents the first hero

private:
    void onShow() override;
    void onHide() override { Close(); }

    void onServerCode(const std::string& jobAndIsFurther);
    void showHeroActive(int heroJob, bool first);
    void showFigure();
    void showSkill();
    void advance(int step);
    void finish();
    void goToWindow();

    int job = 0; // the presented hero's job; 0: none yet
    bool isFirst = false;
    Q8Panel& figure = get<Q8Panel>(1);
    PaperDoll doll;
    Q8Animation& firstGlow = get<Q8Animation>(4);
    Q8ProgressBar& bar = get<Q8ProgressBar>(7);
    Q8Label& description = get<Q8Label>(17);
    Timer progress;
};

}
