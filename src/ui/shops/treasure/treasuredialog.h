#pragma once

#include "ui/shops/treasure/TreasureDraws.h"
#include "ui/shops/treasure/TreasureWarehouse.h"
#include "ui/widgets/HintBadges.h"

namespace shops {

// The treasure hunt. If opened with the page "outside", it shows the draws, even if the warehouse has a hint.
class treasuredialog final : public Q8Dialog, public One<treasuredialog> {
public:
    treasuredialog();
    static DialogRules rules();

private:
    void onWish(const Wish&) override;
    void onShow() override { askForRecords(); }
    void landOnHint() override;
    void showBalances();
    void askForRecords();

    void onPoints(const treasureData::Pieces& pieces) { data.myjf = pieces.number64(1); }
    void onDrawn(const treasureData::Pieces& pieces) {
        draws.drawn();
        data.addLst(pieces);
    }
    void onTakenOut(const treasureData::Pieces& pieces) { data.Delitem(pieces); }
    void onRecords(const treasureData::Pieces& pieces) { data.addRecords(pieces); }

    static constexpr int drawsButton = 101, warehouseButton = 102;

    treasureData& data = treasureData::getme();
    Q8Tab& tab = get<Q8Tab>(111);
    TreasureDraws draws{*this};
    TreasureWarehouse warehouse{*this};
    Pages pages{tab, {{drawsButton, draws}, {warehouseButton, warehouse}}};
    HintBadges badges{*this, "baozang", {{drawsButton, "bz"}, {warehouseButton, "ck"}}};
};

}
