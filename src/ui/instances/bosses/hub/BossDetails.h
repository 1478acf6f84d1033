/*
 * Holds the boss selected in the hub and the controls that describe it, from its name and level
 * range to its cost, time left, picture and drops. The hub calls `setKind` when the tab changes,
 * `clear` when a new list arrives and `show` for the chosen boss, and reads the selection back
 * through `boss()`. The controls are bound by number while the object is constructed.
 */
#pragma once

#include "engine/component/Amount.h"
#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/instances/bosses/hub/BossPicture.h"
#include "ui/instances/bosses/hub/hubRules.h"
#include "ui/widgets/RewardRow.h"

namespace instances {

// The right side of the boss hub: the selected boss, and the buttons that lead to its maps.
class BossDetails final : public Page {
public:
    explicit BossDetails(Q8Dialog& hub);

    void setKind(BossKind); // shows the panels for this kind, and deselects the boss
    void show(const ListedBoss&);
    void clear();
    // Returns the member itself, not a copy, so a caller who needs the old boss must read it
    // before changing the selection, as `showList` does.
    const std::optional<ListedBoss>& boss() const { return selected; }

    void setHomeMaps(const Json& mapIds); // for boss homes that have no maps of their own
    void setKillMarkers(const Json&);

private:
    void setBossInfo(const ListedBoss&);
    void showHome(const ListedBoss&, Challenger);
    void showPersonal(const ListedBoss&, Challenger);
    void showRealm(const ListedBoss&);
    void showCost();
    void hideTime();
    void processMap(const std::vector<int>& maps);

    BossKind kind = BossKind::personal;
    std::optional<ListedBoss> selected;
    std::vector<int> homeMaps;

    Q8Label& bossName = get<Q8Label>(51);
    Q8Label& levelRange = get<Q8Label>(110);
    Q8Label& requirement = get<Q8Label>(163);
    Q8Label& minutes = get<Q8Label>(164);
    Q8Label& description = get<Q8Label>(173);
    Q8Label& vipNeeded = get<Q8Label>(181);
    Q8Label& soulPower = get<Q8Label>(184);
    Q8Panel& mysteryOverlay = get<Q8Panel>(176);
    Q8Label& mysteryCaption = get<Q8Label>(178);
    Q8Button& realmButton = get<Q8Button>(57);
    // Pointers, because an array can't hold references. The order matters: a home's first known
    // map goes to 159 and its second to 160.
    const std::array<Q8Button*, 3> mapButtons{&get<Q8Button>(159), &get<Q8Button>(160), &get<Q8Button>(161)};

    Q8LabelButton& costItem = get<Q8LabelButton>(167);
    Q8Label& costCaption = get<Q8Label>(168);
    Q8Label& costCount = get<Q8Label>(169);
    // Must be declared after `costCount`, since members are initialised in the order of their
    // declaration. The same holds for `respawn` and `timeLeft` below.
    Amount cost{costCount};
    Redraw costRedraw{*this, [this] { showCost(); }};

    Q8Label& timeLeft = get<Q8Label>(177);
    Q8Label& timeCaption = get<Q8Label>(179);
    LeftTimeTicker respawn{timeLeft,
                           {.format = TimerFormat::FORMAT_HMS_NON_COLON, .running = red, .finished = red, .isFormat = true},
                           [this] { hideTime(); }};

    BossPicture picture{get<Q8Panel>(154)};
    RewardRow drops{get<Q8Panel>(68), {.pitch = {96, 96}, .limit = 7}};
};

}
