#pragma once

#include "engine/display/Tweens.h"
#include "ui/hud/frame/parts.h"

namespace hud {

// The buttons that open the game's dialogs, their two menus, and the bar that slides in and out.
class MainButtons final : public HudPage {
public:
    explicit MainButtons(Q8Dialog& frame);

private:
    void wireSmallOpeners();
    void dealWithMainBtns(int id);
    void toggleMenu(Q8Panel&);
    void showRedPacket();
    void showSocialMenu();

    void pressToggle(const Touch&);
    void moveBar();
    void foldIfIdle();
    Point clusterPlace() const;

    Q8Panel &growthMenu = get<Q8Panel>(186), &socialMenu = get<Q8Panel>(190);
    Q8Panel &barFrame = get<Q8Panel>(87), &bar = get<Q8Panel>(436), &toggle = get<Q8Panel>(432);
    Q8Panel &cluster = get<Q8Panel>(519), &incomeLines = get<Q8Panel>(622);
    Glide barGlide{bar}, clusterGlide{cluster}, incomeGlide{incomeLines};
    Milliseconds idleSince{};
};

}
