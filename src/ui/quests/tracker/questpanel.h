#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Redraw.h"
#include "engine/component/Rows.h"
#include "engine/display/Tweens.h"
#include "game/quests/RowTaps.h"

namespace quests {

// The first tab of the HUD's quest area. It shows `trackerRows` and passes taps to `RowTaps`.
class questpanel final : public Page {
public:
    explicit questpanel(Q8Dialog& hud);

private:
    struct taskCell : Row {
        explicit taskCell(const Q8Component& pattern);
        void setinfo(const taskVO&);

        int type = -1;
        Timer settling; // while it runs, the row takes no taps, because he may have meant the quest that was there before
        Q8Label& words = get<Q8Label>(75);
        Q8Label opensTomorrow;
    };

    struct HandInArrow {
        Q8Panel& picture;
        const float x = picture.x();
    };

    void showTaskLst();
    void showChoices();
    void placeSelection();
    void moveMarks();
    void moveArrow(const HandInArrow&, const taskCell* row);
    void setSelect(int type);
    void followGuide();
    taskCell* GetQuestListCom(int type) const;

    RowTaps& taps = RowTaps::getme();
    Q8Tab& tab = get<Q8Tab>(71);
    Q8Panel& page = get<Q8Panel>(77);
    Q8ListBox& list = get<Q8ListBox>(386);
    Rows<taskCell> cells{list, get<Q8Panel>(74), {.pitch = {0, get<Q8Panel>(74).height() + 3}}};
    Q8Panel& selection = get<Q8Panel>(256);
    const HandInArrow loopArrow{get<Q8Panel>(277)}, eliteArrow{get<Q8Panel>(620)};

    Q8Panel& choiceList = get<Q8Panel>(402);
    const float choiceListY = choiceList.y();
    Q8Panel& choiceHolder = get<Q8Panel>(404);
    Rows<Copy<Q8Button>> choiceButtons;

    // The last rows and the tab for them. While the rows stay the same, the player's choice of a tab stays too.
    std::pair<std::vector<taskVO>, int> lastView;
    std::optional<int> selectedType;
    bool needDefaultSelect = true;
    Tween scrolling;
    Redraw redraw{*this, [this] { showTaskLst(); }};
};

}
