#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/DisplayObject.h"
#include "engine/display/Texels.h"
#include "game/map/MapCamera.h"

#include <deque>

// The picture of one map. The worker reads and decodes the tiles that the camera comes near; where a tile is missing or not loaded
// yet, the map's small picture shows.
class MapTiles final : public DisplayObject {
public:
    static constexpr std::size_t budget = 64; // the most tiles that are kept; they fill one texture page
    static constexpr std::size_t uploadsAFrame = 4;

    MapTiles(int fileId, Point mapSize, TextureRef preview);

    void look(const MapCamera&);
    bool complete() const; // all tiles of the window that exist are loaded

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
    std::vector<Tile> tiles; // row by row
    std::vector<Place> kept;
    std::deque<std::pair<Place, Texels>> decoded;
    TileWindow window, seen;
    Scope scope; // ends with the map, and with it all reads that are under way
};
