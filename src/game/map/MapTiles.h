#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/DisplayObject.h"
#include "engine/display/Texels.h"
#include "game/map/MapCamera.h"

#include <deque>

// The picture of one map. The worker thread reads and decodes the tiles near the camera. `preview` is drawn where a tile isn't
// loaded.
class MapTiles final : public DisplayObject {
public:
    static constexpr std::size_t budget = 64; // the most tiles that are kept: as many as one texture page holds
    static constexpr std::size_t uploadsAFrame = 4;

    MapTiles(int fileId, Point mapSize, TextureRef preview);

    void look(const MapCamera&);
    bool complete() const; // no tile of `window` is being loaded

    Rect bounds() const override { return {0, 0, size.x, size.y}; }

private:
    struct Source;
    struct Tile {
        enum State : u8 { away, coming, here, missing } state = away;
        TextureRef texture;
    };
    struct Place {
        int column, row;
    };
    Tile& at(Place p) { return tiles[std::size_t(p.row * columns + p.column)]; }
    const Tile& at(Place p) const { return tiles[std::size_t(p.row * columns + p.column)]; }

    void draw(Painter&, const Inherited&) const override;
    void request(const TileWindow&);
    void read(Place);
    void upload();
    void makeRoom();
    void forgetAll();

    std::shared_ptr<const Source> source;
    Point size;
    int columns;
    TextureRef preview;
    std::vector<Tile> tiles;
    std::vector<Place> kept;
    std::deque<std::pair<Place, Texels>> decoded;
    TileWindow window, seen;
    Scope scope;
};
