#pragma once

#include "engine/display/Tweens.h"
#include "game/instances/MaterialDungeons.h"
#include "ui/instances/materials/DungeonDetail.h"
#include "ui/widgets/LastingRows.h"

namespace instances {

// The list of the material dungeons. The details of an opened dungeon appear beside it.
class CLFB final : public Q8Dialog, public One<CLFB> {
public:
    CLFB();

    void openDungeon(int index);

private:
    struct FBIdTitlepanel : Row {
        using Row::Row;
        void setObj(const MaterialDungeons::Dungeon&);
    };

    void takeList(const Json&);
    void takeDetail(const Json& data) { detail.fill(data); }
    void showList();
    void closeDetail();

    Q8Panel& detailPanel = get<Q8Panel>(31);
    DungeonDetail detail{*this};
    LastingRows<FBIdTitlepanel> rows;
    Glide glide{*this};
};

}
