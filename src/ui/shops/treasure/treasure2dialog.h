#pragma once

#include "engine/component/Q8Tab.h"
#include "engine/component/Redraw.h"
#include "ui/shops/treasure/RecordLine.h"
#include "ui/widgets/HintBadges.h"
#include "ui/widgets/SheetList.h"
#include "ui/widgets/itembox.h"

namespace shops {

// One offer of the exchange.
class treasureEqCell final : public Row {
public:
    explicit treasureEqCell(const Q8Component& pattern);
    void setInfo(const ExchangeEntry&, int category);

private:
    void askToExchange();

    itembox cell{*this};
    Q8Label& rewardName = get<Q8Label>(27);
    Q8Button& exchange = get<Q8Button>(29);
    int m_page = 0; // the offer's category
};

// Exchanges the treasure hunt's points for goods, with a tab for each category.
class treasure2dialog final : public Q8Dialog, public One<treasure2dialog> {
public:
    treasure2dialog();

private:
    void landOnHint() override;
    int cur_showlst() const { return tab.selectindex() + 1; }
    void turnedToCategory();
    void requestList(int category);
    void showOffers();

    void onRecords(const Fields<','>&);
    void onLists(const treasureData::Pieces& pieces) { data.setExchangeLists(pieces); }
    void onPoints(const treasureData::Pieces& pieces) { data.myjf = pieces.number64(1); }
    void onListOutdated(const Fields<','>&);

    treasureData& data = treasureData::getme();
    Q8Tab& tab = get<Q8Tab>(30);
    SheetList list{get<Q8TouchSheet>(63)};
    GradualRows<treasureEqCell> offers{list, get<Q8Panel>(25), {}, {.at = {get<Q8Panel>(25).x(), 0}}};
    RecordList<getiteminfo2cell> records{get<Q8ListBox>(43), get<Q8Panel>(44)};
    HintBadges badges{*this, "dh", {{31, "sb"}, {32, "sj"}, {33, "zh"}, {34, "ss"}, {35, "qt"}}};
    Redraw redraw{*this, [this] { showOffers(); }};
};

}
