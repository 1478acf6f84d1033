#pragma once

#include "engine/component/Redraw.h"
#include "engine/component/Skin.h"
#include "engine/display/Image.h"
#include "game/map/MapRoute.h"
#include "ui/hud/maps/MapScale.h"

namespace hud {

// The main player's figure on a map's picture, and the dots along the path ahead of him.
class MapWalker final : public Container {
public:
    MapWalker(const MapScale&, const Atlases&);

    enum class State { normal, running, arrived, start }; // start: no path was found
    State state() const { return now; }

    std::span<DisplayObject* const> shownDots() const { return dotLayer.children(); }

private:
    void follow();
    void drawDots();
    void setState(State);
    void showFigure();

    const MapScale scale;
    const Atlases& atlases;
    const MapRoute& route = MapRoute::getme();
    const TextureRef dotPicture = atlases.find("map_roadpoint_1");

    Container dotLayer;
    std::deque<Image> dots; // reused; `dotLayer` contains only those in use
    Image figure;
    State now = State::normal;
    int frame = 1;
    Scope scope;
    Timer rest;
    Redraw redraw{scope, [this] { follow(); }};
};

}
