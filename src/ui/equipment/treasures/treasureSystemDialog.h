/*
 * Holds the state of a dialog that shows one treasure at a time. The tab index decides which, and
 * what is drawn comes from the worn item and `status`, either of which may be missing. Several
 * members are initialised from references declared above them, so their order must be kept.
 */
#pragma once

#include "engine/component/Redraw.h"
#include "ui/equipment/treasures/StageList.h"
#include "ui/equipment/treasures/TreasureDrawer.h"
#include "ui/widgets/AttentionGlow.h"
#include "ui/widgets/LevelUpEffect.h"
#include "ui/widgets/Refusals.h"
#include "ui/widgets/TabColumn.h"

namespace equipment {

// The four treasures, one in each tab. All tabs share one set of controls.
class treasureSystemDialog final : public Q8Dialog, public One<treasureSystemDialog> {
public:
    treasureSystemDialog();
    static DialogRules rules();

    bool showsPage(std::string_view name) const override;

private:
    void onWish(const Wish&) override;
    void onShow() override;
    bool pressTabOf(std::string_view page);
    const Treasure& firstHinted() const;
    void onActTab();
    void refreshTreasure();
    void takeStatus(const ScriptMsg&);

    void drawTreasure();
    void drawItem(const items::stItem*);
    void drawStanding(const items::stItem*);
    void drawProgress(const items::stItem*);
    void drawLinks();

    void onActivate();
    void onLevelUp();
    void refuseLevelUp();
    void followFirstLink();
    void followSecondLink();

    const Treasure& treasure() const { return Treasure::of(Treasure::Kind(tabs.selectindex())); }
    const items::stItem* worn() const;

    struct Cost {
        // A view of a name kept elsewhere, so use a `Cost` at once and don't store it.
        std::string_view resource;
        i64 held, least;
        bool isMet() const { return held >= least; }
    };
    Cost cost() const; // of the next level; call it only while `status` is set

    Q8Tab& tabs = get<Q8Tab>(1);
    TabColumn column;
    itembox cell{get<Q8Panel>(16)};
    StageList stages{get<Q8TouchSheet>(32), get<Q8Panel>(9)};
    TreasureDrawer drawer{*this};
    Digits power{get<Q8Panel>(112), {.pattern = "fpNum%s_1", .pitch = 35}};
    Digits addedPower{get<Q8Panel>(118), {.pattern = "lvse_%s_1", .pitch = 35}};
    Q8Button& levelUp = get<Q8Button>(20);
    Q8Button& activate = get<Q8Button>(67);
    Q8LabelButton& firstLink = get<Q8LabelButton>(105);
    Q8LabelButton& secondLink = get<Q8LabelButton>(106);
    Q8Panel& divider = get<Q8Panel>(124);
    Q8Panel& sources = get<Q8Panel>(125);
    // Read before the first draw moves either control, and kept as the base for later positions.
    const float dividerY = divider.y(), sourcesY = sources.y();
    Q8Animation& success = get<Q8Animation>(107);
    Q8Animation& firstLinkHint = get<Q8Animation>(108);
    Q8Animation& secondLinkHint = get<Q8Animation>(109);
    LevelUpEffect levelUpEffect{success};
    AttentionGlow glow{levelUp};
    // Asks for the status and then draws; use it when the treasure or its level may have changed.
    Redraw refresh{*this, [this] { refreshTreasure(); }};
    // Only draws what is already known, so it is enough after a change in the bag or a new status.
    Redraw redraw{*this, [this] { drawTreasure(); }};

    std::optional<TreasureStatus> status; // of the selected tab's treasure; empty until the server has sent it
    Refusals refusals;
};

}
