#pragma once

#include "game/script/Ordered.h"
#include "ui/hud/frame/parts.h"

namespace hud {

// The hero's portrait, level, fight power and mode menu, and an icon that opens a recommended page of the hero's dialog.
class HeroBlock final : public HudPage {
public:
    explicit HeroBlock(Q8Dialog& frame);

private:
    void showHero();
    void showMode();
    void showRevival();
    void toggleMenu();
    void chooseMode(i8 mode);
    void offerIcon();
    void openOfferedPage();
    void onShow() override;
    void askForHeroes() const;

    Q8Panel &block = get<Q8Panel>(450), &head = get<Q8Panel>(438), &portrait = get<Q8Panel>(439);
    Q8Panel &menu = get<Q8Panel>(446), &revivalCover = get<Q8Panel>(583), &icon = get<Q8Panel>(610);
    Q8Button& modeButton = get<Q8Button>(611);
    Q8Label& revivalTime = get<Q8Label>(584);
    StripNumber level{head, levelStrip, {0, 32}}, fightPower{head, {"fpnumgphero_1", 15, 22}, {65, 85}, 106};
    int offeredIcon = 0;
    Ordered<int> chosenMode;
};

}
