/*
 * Builds the named marks that lie on a map's picture. The constructor reads the map's markers and
 * doors from the config tables, turns each one's cell into a point of the picture and passes it to
 * `addMarker` or `addDoor`, which place an icon with its name.
 */
#include "ui/hud/maps/MapMarks.h"

#include "engine/config/mydb_gamecfg.h"

namespace hud {

namespace {
constexpr Point markNameSize{100, 20};
constexpr float markNamePoints = 16, markNameAbove = 10;
}

MapMarks::Mark::Mark(TextureRef picture, const std::string& text, Colour colour) : icon(std::move(picture)) {
    name.setFormat({.size = markNamePoints, .colour = colour, .bold = true});
    name.setOutline(Q8Filter::nameNativeFilter);
    name.setSize(markNameSize.x, markNameSize.y);
    name.setAutoSize(TextField::horizontal);
    name.setText(text);
}

MapMarks::MapMarks(int map, const MapScale& scale, const Atlases& atlases) {
    const mydb_gamecfg& tables = mydb_gamecfg::getme();
    // A row without a name gets no icon either.
    for (const stMinimapGen& marker : tables.markersOn(map))
        if (!marker.name.empty()) addMarker(marker, scale.cornerOf({marker.mapx, marker.mapy}), atlases);
    for (const stMinimapDoor& door : tables.minimapDoors(map).m_MapDoor)
        if (!door.name.empty()) addDoor(door, scale.cornerOf({door.x, door.y}), atlases);
}

void MapMarks::addMarker(const stMinimapGen& marker, Point at, const Atlases& atlases) {
    // The children added below are parts of this `Mark`. A deque doesn't move its elements when it
    // grows at the end, so they stay valid.
    Mark& mark = marks.emplace_back(atlases.find(marker.url), marker.name, Colour{marker.textColor});
    // At {200, 150}, a name 60 wide and 20 high is put at {170, 120}.
    mark.name.setPosition(at.x - mark.name.width() / 2, at.y - mark.name.height() - markNameAbove);
    centreOn(mark.icon, at + markOffset);
    addChild(mark.name);
    addChild(mark.icon);
}

void MapMarks::addDoor(const stMinimapDoor& door, Point at, const Atlases& atlases) {
    Mark& mark = marks.emplace_back(atlases.find("map_mapgen_1"), door.name, Colour{0xFFFFFF});
    centreOn(mark.icon, at);
    // A name may not start left of the picture: at x 20, a name 60 wide is put at 0 instead of
    // -10.
    mark.name.setPosition(std::max(0.f, at.x - mark.name.width() / 2), mark.icon.y());
    addChild(mark.icon);
    addChild(mark.name);
}

}
