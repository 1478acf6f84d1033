#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8CheckBox.h"
#include "game/shops/TreasurePreviews.h"
#include "ui/shops/treasure/RecordLine.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/RewardRow.h"
#include "ui/widgets/SingleOrder.h"

namespace shops {

// The treasure hunt's first page: previews of the prizes, three kinds of draws, and the lists of prizes won.
class TreasureDraws final : public Page {
public:
    explicit TreasureDraws(Q8Dialog&);
    void drawn() { drawing.answered(); }

private:
    void onShow() override;
    void onPackage(const ScriptMsg&);
    void onOpenDay(int day);

    void showPreviews();
    void showMyRecords();
    void showtreasureInfo();

    void draw(int kind, int tickets);
    void buyConfirmed();

    const TreasurePreviews firstStage = TreasurePreviews::ofDay(0); // the stage with the most prizes
    RewardRow leftArr, rightArr;
    RewardRow package{get<Q8Panel>(120)};
    RecordList<mygetiteminfocell> myRecords{get<Q8ListBox>(88), get<Q8Panel>(89)};
    RecordList<getiteminfocell> serverRecords{get<Q8ListBox>(93), get<Q8Panel>(94)};

    InnerPanel confirmation{*this, 125, {128}};
    itembox ticket{get<Q8Panel>(129)};
    Q8CheckBox& buysUnasked = get<Q8CheckBox>(141);
    SingleOrder drawing;                   // one draw at a time
    int missingTickets = 0, askedDraw = 0; // the tickets and the kind of draw that the confirmation asks about
    int heldTickets = 0;                   // the tickets in the bag when the player last tapped a draw button
    std::optional<Milliseconds> rem_getTime;
};

}
