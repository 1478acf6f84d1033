#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/Drawer.h"
#include "ui/widgets/itembox.h"

#include <map>

namespace equipment {

// The legend page's drawer, in which the player exchanges materials and legend pieces.
class LegendExchange {
public:
    explicit LegendExchange(Q8Dialog&);

    void takeTable(const Json&);
    void show(int firstPieceId, bool offersPiece); // `offersPiece`: whether the first row is shown

private:
    struct Terms {
        int material, consume, getcnt, reverse;
    };
    struct Row {
        Row(Q8Dialog&, int panelId); // the ids `panelId` + 1 to + 4 are its cell, name, cost and button
        Q8Panel& panel;
        itembox cell;
        Q8Label& name;
        Q8Label& cost;
        Q8Button& button;
    };
    struct Lot {
        int itemId, count;
    };
    enum Kind { forMaterial, backToMaterial };

    const Terms* termsOf(int itemId) const;
    static void fill(Row&, Lot received, std::optional<Lot> paid);
    void arrange(bool tall);
    void buyPiece();
    void ask(const Row&, int itemId, Kind);

    Q8Panel& panel;
    Drawer drawer;
    Row piece, refund, stone;
    std::map<int, Terms> table; // by the id of the item that is bought with material
    int pieceId = 0;
    std::optional<bool> isTall;
};

}
