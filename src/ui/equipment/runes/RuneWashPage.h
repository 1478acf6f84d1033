#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8CheckBox.h"
#include "engine/component/Redraw.h"
#include "engine/runtime/Watched.h"
#include "ui/equipment/runes/RuneOffers.h"
#include "ui/equipment/runes/runeCells.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/SingleOrder.h"

#include <map>

namespace equipment {

// The player spends essence to activate a rune's extra properties, to wash them (roll new values) or to replace them.
class RuneWashPage final : public Page {
public:
    RuneWashPage(Q8Dialog&, RuneLists&, Watched<i64>& essence);

private:
    enum class Cost { activate = 1, change = 2, wash = 3 };
    enum class Operation { activateOrWash = 0, change = 1 };
    static constexpr int noRow = -1;

    struct PropertyRow : Row {
        using Row::Row;
        Q8Label& line = get<Q8Label>(15);
        Q8CheckBox& box = get<Q8CheckBox>(282);
        Q8Button& activate = get<Q8Button>(283);
        Q8Button& change = get<Q8Button>(267);
        Q8Panel& highlight = get<Q8Panel>(92);
    };

    void onShow() override;
    void onHide() override;
    void addRow(int number);

    void selectRune(Id64);
    void chooseRune(const items::stItem&);
    void toggleRow(int number);
    void takeCosts(const Json&);
    void takeChangedRune(const std::string& id);
    void takeOffers(const Json& byNumber) { offers.take(byNumber); }

    void draw();
    void drawRows(const items::stItem*);
    std::string costText(int row, Cost) const; // empty if the server has sent none

    void wash();
    void change();
    bool send(int row, Operation);

    RuneLists& lists;
    Watched<i64>& essence;
    RuneCell cell{get<Q8Panel>(RuneCell::pattern)};
    Q8Panel& pattern = get<Q8Panel>(275);
    Rows<PropertyRow> rows{get<Q8Panel>(268), pattern, {.at = {pattern.x(), 50}, .pitch = {0, 45}}};
    Q8Label& held = get<Q8Label>(21);
    Q8Label& washCost = get<Q8Label>(22);
    EssenceIcon heldIcon{held}, costIcon{washCost};
    Q8Button& washButton = get<Q8Button>(25);
    InnerPanel question{*this, 287, {289}}, help{*this, 293};
    RuneOffers offers{frame};

    std::map<int, SingleOrder> work; // by row
    Id64 rune;
    int selectedRow = noRow;
    std::optional<Json> costs; // of the selected rune, by row and `Cost`; none until the server has sent them
    LastAnswer costsTold;
    Redraw redraw{*this, [this] { draw(); }};
};

}
