#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8ProgressBar.h"
#include "ui/widgets/PaperDoll.h"

namespace hero {

// Presents a hero that has just become the player's, for three seconds. At their end it asks the server to make the first hero; a
// further one exists already, and a tap leads to it in the heroes' window. Opened by its name, it presents the first.
class HeroOpenDialog final : public Q8Dialog, public One<HeroOpenDialog> {
public:
    // Call it once, at the start. Each summary without a hero then presents the first one, if the player's level allows it.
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

    int job = 0; // 0 until it presents one
    bool isFirst = false;
    Q8Panel& figure = get<Q8Panel>(1);
    PaperDoll doll;
    Q8Animation& firstGlow = get<Q8Animation>(4);
    Q8ProgressBar& bar = get<Q8ProgressBar>(7);
    Q8Label& description = get<Q8Label>(17);
    Timer progress;
};

}
