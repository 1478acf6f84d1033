/*
 * Draws one chapter of the tower as nodes and boxes at fixed points, and turns taps on them into
 * signals that carry the floor. `show` builds the rows and stores the current floor, which
 * `highlight` needs, so it has to come first.
 */
#include "ui/instances/tower/ChapterMap.h"

namespace instances {

namespace {

// Both tables are indexed by the floor's position in its chapter less 1, so positions must run
// from 1 to 5.
constexpr Point floorNodePoints[] = {{15, 5}, {90, 200}, {225, 290}, {415, 35}, {475, 220}};
constexpr Point floorBoxPoints[] = {{15, 5}, {90, 200}, {265, 110}, {415, 35}, {580, 370}};

}

std::string boxPicture(std::string_view family, tower::Box box) {
    if (box == tower::Box::notEarned) return std::string{family} + '1';
    return std::string{family} + (box == tower::Box::claimable ? '2' : '3');
}

ChapterMap::ChapterMap(Q8Dialog& dialog)
    : dialog(dialog), nodes(dialog.get<Q8Panel>(4), dialog.get<Q8Panel>(11)),
      boxes(dialog.get<Q8Panel>(4), dialog.get<Q8Panel>(21)) {
    lightPath(0);
}

void ChapterMap::show(const tower::Standing& standing, int chapter) {
    currentFloor = standing.currentFloor;
    nodes.clear();
    boxes.clear();
    // `floor` counts along with the records, which must therefore be in floor order without gaps.
    for (int floor = tower::firstFloorOf(chapter); const tower::Floor& record : standing.floorsOf(chapter)) {
        addNode(record, floor);
        if (record.box != tower::Box::none) addBox(record.box, floor);
        ++floor;
    }
    lightPath(tower::litSegments(chapter, currentFloor));
}

void ChapterMap::highlight(int floor) {
    // Repaints all nodes, because the one chosen before has to lose its mark.
    for (Tiaozhanpanel& node : nodes)
        node.picture.setBgImage(tower::nodePicture(node.floor, currentFloor, node.floor == floor), "1");
}

void ChapterMap::addNode(const tower::Floor& record, int floor) {
    Tiaozhanpanel& node = nodes.add();
    node.floor = floor;
    node.setPosition(floorNodePoints[tower::positionOf(floor) - 1]);
    node.picture.onTap([this, floor] { nodeTapped(floor); });
    // With 2 stars, slots 17 and 18 get "dxx" and slot 19 gets "xxdi".
    for (int star = 0; const int slot : {17, 18, 19})
        node.get<Q8Panel>(slot).setBgImage(star++ < record.stars ? "dxx" : "xxdi", "1");
    Q8Label& name = node.get<Q8Label>(20);
    name.setText(record.name);
    name.touchable = false;
}

void ChapterMap::addBox(tower::Box state, int floor) {
    Baoxiangpanel& box = boxes.add();
    box.setPosition(floorBoxPoints[tower::positionOf(floor) - 1]);
    Q8Button& chest = box.get<Q8Button>(128);
    chest.setBgImage(boxPicture("dabx", state), "1");
    chest.onTap([this, floor] { boxTapped(floor); });
}

void ChapterMap::lightPath(int segments) {
    // Segments 3 and 4 consist of two pieces each: a count of 3 lights panels 5 to 8, and 0 lights
    // none.
    constexpr struct { int panel, litFrom; } pieces[] = {{5, 1}, {6, 2}, {7, 3}, {8, 3}, {9, 4}, {10, 4}};
    for (const auto& piece : pieces) dialog.get<Q8Panel>(piece.panel).setVisible(segments >= piece.litFrom);
}

}
