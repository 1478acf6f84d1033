#pragma once

#include "engine/component/Skin.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"
#include "ui/hud/maps/MapScale.h"

#include <deque>

struct stMinimapDoor;
struct stMinimapGen;

namespace hud {

// The fixed marks on a map's picture: NPCs, bosses and doors, with their names.
class MapMarks final : public Container {
public:
    MapMarks(int map, const MapScale&, const Atlases&);

private:
    struct Mark {
        Mark(TextureRef picture, const std::string& text, Colour);
        Image icon;
        TextField name;
    };
    void addMarker(const stMinimapGen&, Point at, const Atlases&);
    void addDoor(const stMinimapDoor&, Point at, const Atlases&);

    std::deque<Mark> marks;
};

}
