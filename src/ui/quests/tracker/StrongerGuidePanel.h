/*
 * Declares a page whose rows are groups of links, rebuilt for a new level, in a sheet that is
 * resized to the group in view.
 */
#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "game/quests/strongerGuide.h"

namespace quests {

// The second tab of the HUD's quest area: groups of links to what makes the player stronger.
class StrongerGuidePanel final : public Page {
public:
    explicit StrongerGuidePanel(Q8Dialog& hud);

private:
    struct StrongPanel : Row {
        using Row::Row;
        void setValue(const Suggestions&, Q8Label& linkPattern);

        Q8Label& heading = get<Q8Label>(109).wrap("topleft");
        Q8Panel& linkHolder = get<Q8Panel>(318);
        // Empty until `setValue`, because the pattern for the links belongs to the page and not to
        // this row.
        std::optional<Rows<Copy<Q8Label>>> links;
    };

    void lvlChange(int level);
    void OnIndex(std::size_t group);
    void onNext();
    void resizeView(float height, float buttonY);

    Q8TouchSheet& sheet = get<Q8TouchSheet>(244);
    Q8Button& next = get<Q8Button>(498);
    Q8Label& linkPattern = get<Q8Label>(110);
    Rows<StrongPanel> groups{sheet, get<Q8Panel>(108)};
    // The level of the last `lvlChange`. It starts at 0, so a first call with another level builds
    // the groups.
    int lastLevel = 0;
};

}
