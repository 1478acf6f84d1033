/*
 * Keeps the panel's controls next to a record of what they last displayed, which the
 * frame-by-frame watch compares with the selected creature before it writes anything.
 */
#pragma once

#include "engine/component/Q8ProgressBar.h"
#include "ui/hud/frame/parts.h"
#include "ui/widgets/itembox.h"

namespace hud {

// The panel of the selected creature, with a menu for a selected player.
class TargetPanel final : public HudPage {
public:
    explicit TargetPanel(Q8Dialog& frame);

private:
    // The defaulted comparison covers each member, so a new one takes part in it without further
    // code.
    struct Description {
        std::string name, owner;
        int level = -1, tableRow = 0, sex = 0, job = 0;
        bool operator==(const Description&) const = default;
    };
    void showTarget();
    void watchTarget();
    void describe(const BaseCreature&);
    void showFrame(const BaseCreature&);
    void showDrops(const std::string& dropid);
    void toggleMenu();

    Q8Panel &panel = get<Q8Panel>(148), &menu = get<Q8Panel>(180);
    Q8Panel &portraitHolder = get<Q8Panel>(149), &portraitFrame = get<Q8Panel>(515), &levelFrame = get<Q8Panel>(516);
    Q8Label &name = get<Q8Label>(153), &owner = get<Q8Label>(607), &level = get<Q8Label>(151), &life = get<Q8Label>(154);
    Q8ProgressBar& lifeBar = get<Q8ProgressBar>(152);
    Image portrait;
    Q8Component dropStrip;
    // Optional because a cell needs its parent strip to be built. The strip is declared first, so
    // it outlives the cells.
    std::array<std::optional<itembox>, 5> drops;

    std::string shownDrops;
    struct {
        Description target;
        // The first real pair of life points differs from this one and so gets drawn.
        std::pair<int, int> life{-1, -1};
    } shown;
    std::string menuTarget;
    Timer watch;
};

}
