#pragma once

#include "engine/config/mapRows.h"
#include "engine/display/AtlasHandle.h"
#include "engine/runtime/Watched.h"
#include "game/path/MapCell.h"
#include "game/scene/marks.h"

#include <deque>
#include <set>

// The gates that are open on the event map and in the timed maze. The panels of these maps set them.
struct GateMarks : One<GateMarks, Lifetime::role> {
    Watched<bool> isShowMapGate;     // all gates of the event map
    Watched<std::set<int>> gateHash; // script indices of the timed maze's open gates
};

// A loop of pictures in the map's animation layer.
class MapAnimation final : public Container {
public:
    struct Frames {
        std::string_view pack; // must be a literal
        std::string prefix;    // the pictures' names are this and a number from 1 to `count`
        int count;
        Milliseconds interval;
    };
    MapAnimation(Frames, Point centre);

    void showainmation(); // starts with the first picture; does nothing while it is playing
    void stopPlay() { removeFromParent(); }
    bool isPaly() const { return parent() != nullptr; }

private:
    void takePictures();

    Frames frames;
    AtlasHandle atlas;
    std::optional<PictureLoop> loop;
    Scope scope;
};

bool gateShouldPlay(const stMapGate&, MapCell player, bool isPlaying);

// The animations of the current map: its gates, and those that `setMapAni` adds.
class MapAnimations : public One<MapAnimations, Lifetime::map> {
public:
    MapAnimations();

    void setMapAni(MapCell, std::string framePrefix, int frameCount); // it shows from the next `addMapAnima` on
    void addMapAnima();
    const std::deque<MapAnimation>& MapAnimaArr() const { return onGround; }

private:
    struct Gate {
        explicit Gate(const stMapGate&);
        const stMapGate& row;
        MapAnimation animation;
    };
    void chooseGates();

    std::deque<Gate> gates;
    std::deque<MapAnimation> onGround;
    Scope scope;
};
