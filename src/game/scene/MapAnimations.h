#pragma once

#include "engine/config/mapRows.h"
#include "engine/display/AtlasHandle.h"
#include "engine/runtime/Watched.h"
#include "game/path/MapCell.h"
#include "game/scene/marks.h"

#include <deque>
#include <set>

// Which gates the server has opened, on the maps where not all gates of the table show. The panels of those maps write it.
struct GateMarks : One<GateMarks, Lifetime::role> {
    Watched<bool> isShowMapGate;     // all gates of the event map
    Watched<std::set<int>> gateHash; // script indices of the timed maze's open gates; cleared when the maze's panel closes
};

// A loop of pictures in the map's animation layer. Its pack is loaded when it first plays.
class MapAnimation final : public Container {
public:
    struct Frames {
        std::string_view pack; // a literal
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

// The animations of the current map: those of its gates, which play while the main player is near, and those that `setMapAni` adds.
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
