/*
 * Ties the icon bar's fixed controls, looked up by id in the dialog, to the buttons that it
 * creates itself. The icons' data belongs to the shared `ActivityIcons`; the bar shows it.
 */
#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/component/Rows.h"
#include "game/hud/ActivityIcons.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/hud/frame/parts.h"
#include "ui/widgets/FlyingPicture.h"

namespace hud {

// The two rows of activity icons. `lift` moves a copy of an icon to the middle of the stage.
class ActivityBar final : public HudPage {
public:
    explicit ActivityBar(Q8Dialog& frame);

private:
    struct Icon : Q8Button {
        // Empty while the icon doesn't glow.
        std::optional<Copy<Q8Animation>> glow;
    };

    void showIcons();
    float placeRow(int row, float offset, float y);
    void showGlows();
    void showBadges();
    void showSwitch();
    void countDown(int icon, int seconds);
    void lift(const IconVO&);
    Q8Component* GetIconByName(std::string_view picture) const;

    ActivityIcons& icons = ActivityIcons::getme();
    Q8Panel &panel = get<Q8Panel>(155), &holder = get<Q8Panel>(280);
    Q8Button& switchButton = get<Q8Button>(437);
    Q8Animation& glowPattern = get<Q8Animation>(301);
    // Keyed by icon id. Pointers let `showIcons` hand a button over so that it outlives its entry
    // here.
    std::map<int, std::unique_ptr<Icon>> buttons;

    Q8Label &timeLeft = get<Q8Label>(614), &soon = get<Q8Label>(615);
    LeftTimeTicker ticker;

    Q8Button lifted;
    // Works on `lifted`, so it must be declared after it.
    FlyingPicture flight{lifted};
};

}
