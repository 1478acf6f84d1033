#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"
#include "game/instances/trialTower.h"

namespace instances {

// One chapter of the trial tower, with a node for each floor.
class ChapterMap {
public:
    explicit ChapterMap(Q8Dialog&);

    void show(const tower::Standing&, int chapter);
    void highlight(int floor); // no node if the floor is in another chapter

    Signal<int /*floor*/> nodeTapped, boxTapped;

private:
    struct Tiaozhanpanel : Row {
        using Row::Row;
        Q8Panel& picture = get<Q8Panel>(12);
        int floor = 0;
    };
    using Baoxiangpanel = Row;

    void addNode(const tower::Floor&, int floor);
    void addBox(tower::Box, int floor);
    void lightPath(int segments);

    Q8Dialog& dialog;
    Rows<Tiaozhanpanel> nodes;
    Rows<Baoxiangpanel> boxes;
    int currentFloor = 0;
};

std::string boxPicture(std::string_view family, tower::Box); // the picture's name, such as "xbx1" for the family "xbx"

}
