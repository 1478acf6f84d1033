#pragma once

#include "engine/component/Page.h"
#include "ui/hud/maps/MapMarks.h"
#include "ui/hud/maps/MapWalker.h"

namespace hud {

// The picture of the map that the player is on. A tap on the picture makes him walk there.
class CurrentMapPage final : public Page {
public:
    explicit CurrentMapPage(Q8Dialog&);

private:
    struct Overlay {
        Overlay(MapScale, const Atlases&);
        const MapScale scale;
        MapMarks marks;
        MapWalker walker;
    };

    void onShow() override;
    void onHide() override { overlay.reset(); }
    void layOut(TextureRef);
    void writeName();
    void writeCell();
    void walkTo(MapCell);
    void teleportAtRandom();

    Q8Panel& panel = get<Q8Panel>(6);
    Q8Label& mapName = get<Q8Label>(27);
    Q8Label& coordinates = get<Q8Label>(29);
    Q8Button& teleport = get<Q8Button>(31);

    Container sheet;
    Image picture;
    LateTexture awaited;
    std::optional<Overlay> overlay;
};

}
