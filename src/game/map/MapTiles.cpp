#include "game/map/MapTiles.h"

#include "engine/display/AssetManager.h"
#include "engine/runtime/Jobs.h"
#include "game/map/MapPack.h"

namespace {

// Shared by all maps, because making its tables is slow. Only the worker thread may decode with it.
struct TileDecoder : One<TileDecoder, Lifetime::run> {
    std::shared_ptr<AstcDecoder> decoder = std::make_shared<AstcDecoder>();
};

TextureRef putOnPage(const Texels& texels) {
    const auto atlas = texels.putOnPage();
    // Leaves out half a pixel on each side, so that smoothing never reads a neighbouring picture of the page.
    if (atlas) atlas->add("", {0.5f, 0.5f, TITLE_WIDTH - 1, TITLE_HEIGHT - 1}, {});
    return texture(atlas, "");
}

// Draws `part` of a picture that is stretched over `whole`.
void drawPart(Painter& painter, const Inherited& mine, const Texture& picture, const Rect& whole, const Rect& part) {
    const auto u = [&](float x) { return picture.left + (picture.right - picture.left) * (x - whole.x) / whole.width; };
    const auto v = [&](float y) { return picture.top + (picture.bottom - picture.top) * (y - whole.y) / whole.height; };
    painter.quad(mine.matrix, part, {u(part.x), v(part.y), u(part.right()), v(part.bottom())},
                 {Colour{}.premultiplied(mine.alpha), picture.page, Vertex::smooth, mine.grey});
}

template <class F> void forEachTile(const TileWindow& window, F f) {
    for (int row = window.top; row <= window.bottom; ++row)
        for (int column = window.left; column <= window.right; ++column) f({column, row});
}

}

struct MapTiles::Source {
    int fileId;
    DataFolder folder = Files::getme().data;
    Graphics::Store store = Graphics::getme().storeOfBlocks;
    std::shared_ptr<AstcDecoder> decoder = TileDecoder::getme().decoder;

    Texels decode(Place place) const {
        const std::string path = MapPack::tilePath(fileId, place.column, place.row);
        const auto file = folder.load(path);
        if (!file) return {}; // a map has no tiles where the camera never goes
        // If the power fails soon after a map was unpacked, some of its files may be empty, or full of zeros.
        if (file->empty() || file->front() == 0) MapPack::distrust(folder, fileId);
        try {
            const AstcTexture texture = AstcTexture::read(*file);
            if (texture.width != TITLE_WIDTH || texture.height != TITLE_HEIGHT) throw std::runtime_error("not of a tile's size");
            return Texels::of(texture, store, *decoder);
        } catch (const std::exception& error) { throw std::runtime_error(path + ": " + error.what()); }
    }
};

MapTiles::MapTiles(int fileId, Point mapSize, TextureRef preview)
    : source(std::make_shared<Source>(Source{fileId})), size(mapSize), preview(std::move(preview)) {
    const TileWindow all = TileWindow::under(bounds());
    columns = all.right + 1;
    tiles.resize(std::size_t(columns * (all.bottom + 1)));
    scope.everyFrame([this] { upload(); });
    scope.listen(AssetManager::getme().texturesRestored, [this] { forgetAll(); });
}

void MapTiles::look(const MapCamera& camera) {
    seen = TileWindow::under(camera.seen.shared(bounds()));
    if (std::exchange(window, camera.window) == camera.window) return;
    request(seen); // the visible tiles first
    request(window);
}

bool MapTiles::complete() const {
    bool all = true;
    forEachTile(window, [&](Place place) { all &= at(place).state != Tile::coming; });
    return all;
}

void MapTiles::request(const TileWindow& wanted) {
    forEachTile(wanted, [this](Place place) {
        if (at(place).state == Tile::away) read(place);
    });
}

void MapTiles::read(Place place) {
    at(place).state = Tile::coming;
    Jobs::getme().run(
        scope, "map tile", [from = source, place] { return from->decode(place); },
        [this, place](std::optional<Texels> texels) {
            if (texels && texels->width > 0) decoded.emplace_back(place, std::move(*texels));
            else at(place).state = Tile::missing;
        });
}

void MapTiles::upload() {
    for (std::size_t count = 0; count < uploadsAFrame && !decoded.empty(); decoded.pop_front()) {
        const auto& [place, texels] = decoded.front();
        at(place).state = Tile::away;
        if (!window.contains(place.column, place.row)) continue;
        ++count;
        makeRoom();
        if (TextureRef texture = putOnPage(texels)) {
            at(place) = {Tile::here, std::move(texture)};
            kept.push_back(place);
        }
    }
}

void MapTiles::makeRoom() {
    if (kept.size() < budget) return;
    const auto farthest = std::ranges::max_element(kept, {}, [this](Place p) {
        return std::max({window.left - p.column, p.column - window.right, window.top - p.row, p.row - window.bottom});
    });
    at(*farthest) = {};
    kept.erase(farthest);
}

void MapTiles::forgetAll() {
    for (const Place place : std::exchange(kept, {})) at(place) = {};
    request(window);
}

void MapTiles::draw(Painter& painter, const Inherited& mine) const {
    const Rect map = bounds();
    forEachTile(seen, [&](Place place) {
        const Rect area{float(place.column * TITLE_WIDTH), float(place.row * TITLE_HEIGHT), TITLE_WIDTH, TITLE_HEIGHT};
        if (const TextureRef& tile = at(place).texture) drawPart(painter, mine, *tile, area, area.shared(map));
        else if (preview) drawPart(painter, mine, *preview, map, area.shared(map));
    });
}
