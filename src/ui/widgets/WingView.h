#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8ProgressBar.h"
#include "ui/widgets/Digits.h"
#include "ui/widgets/PropRows.h"
#include "ui/widgets/WingPreview.h"
#include "ui/widgets/WingStanding.h"

struct WingControls {
    struct Tier {
        int numeral, word, power, preview;
    };
    int activate;
    std::vector<int> withoutWing, withWing; // controls visible only without a wing, or only with one; the layout may lack some
    Tier current, next;
    Point powerAt{}; // in both tiers' panels
    float previewBelowCentre = 0;
    int firstStar, bar, experience;
    int rows, rowPattern;
    PropRows::Ids row;
    RowPlaces rowPlaces{};
};

// The common part of the player's and the hero's wing pages. Each page adds its own cultivation.
//
//     WingView view{frame, controls, "activeHeroWing"};
//     if (wing) view.show(*wing, WingStanding::ofHero(*wing, job), properties, job);
//     else view.showNoWing();
class WingView {
public:
    WingView(Q8Dialog&, WingControls, std::string activationRequest);

    void showNoWing();
    void show(const items::stItem& wing, const WingStanding&, const items::PropList&, int job);

    Signal<> activated; // emitted just before a newly activated wing is shown

private:
    void showParts(bool hasWing);
    Q8Component& control(int id) { return dialog.get<Q8Component>(id); }
    DigitStyle powerStyle() const { return {.pattern = "fpNum%s_1", .pitch = 35, .at = ids.powerAt}; }

    Q8Dialog& dialog;
    const WingControls ids;
    bool isJustActivated = false;

    Q8ProgressBar& bar = dialog.get<Q8ProgressBar>(ids.bar);
    Digits power{control(ids.current.power), powerStyle()}, nextPower{control(ids.next.power), powerStyle()};
    WingPreview preview{control(ids.current.preview), ids.previewBelowCentre};
    WingPreview nextPreview{control(ids.next.preview), ids.previewBelowCentre};
    PropRows properties{control(ids.rows), control(ids.rowPattern), ids.row, ids.rowPlaces};
};
