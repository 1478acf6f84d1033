#include "bench.h"
#include "engine/display/Image.h"
#include "engine/display/TestPicture.h"
#include "engine/display/TestStage.h"
#include "game/map/MapRoute.h"
#include "game/map/MapView.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"

#include <random>
#include <thread>

namespace {

void pathNear() {
    TestStage game;
    TestMap::enter(game, TestMap::field);
    const stMapData& grid = gamemap::getme().m_Mapdata;
    std::mt19937 dice{1};
    const auto anywhere = [&] { return MapCell{int(dice() % unsigned(grid.wWidth())), int(dice() % unsigned(grid.wHeight()))}; };
    ARoad road;
    std::vector<std::pair<MapCell, MapCell>> walks;
    while (walks.size() < 1000)
        if (const MapCell from = anywhere(), to = anywhere();
            grid.isWalkable(from) && road.searchRoad(grid, from, to).size() == 30)
            walks.emplace_back(from, to);

    const auto searchAll = [&] {
        for (const auto& [from, to] : walks) road.searchRoad(grid, from, to);
    };
    figure("path-near", inTurns(21, searchAll, [] {}).ours); // milliseconds for a thousand are microseconds for one
}

// A run across the town and back, with the reading and uploading of tiles, against plain pictures that fill the screen alike.
void scrolling() {
    TestStage game;
    const TestPicture screen;
    TestMap::enter(game, TestMap::town);
    game.client.put(std::make_unique<Jobs>());

    constexpr int columns = 5, rows = 4, frames = 40; // the most tiles that can be seen; a round crosses one
    const Bitmap sheet{TITLE_WIDTH, TITLE_HEIGHT};
    Container plain;
    plain.setScale(Stage::worldScale);
    game.stage.background.addChild(plain);
    std::vector<Image> pictures(columns * rows);
    for (int i = 0; Image & picture : pictures) {
        const auto atlas = TextureAtlas::make(sheet.width, sheet.height, sheet.pixels);
        atlas->add("", {0, 0, TITLE_WIDTH, TITLE_HEIGHT}, {});
        picture.setTexture(texture(atlas, ""));
        picture.setPosition(float(i % columns * TITLE_WIDTH), float(i / columns * TITLE_HEIGHT));
        plain.addChild(picture);
        ++i;
    }

    int calls = 0;
    const auto run = [&](bool map, int& time) {
        game.stage.gamemap.setVisible(map);
        plain.setVisible(!map);
        for (int frame = 0; frame < frames; ++frame) {
            const float angle = float(++time) / 200;
            const Point feet{1680 + 1200 * std::cos(angle), 1200 + 900 * std::sin(angle)};
            if (map) MapView::getme().follow(feet);
            else plain.setPosition(-std::fmod(feet.x, TITLE_WIDTH), -std::fmod(feet.y, TITLE_HEIGHT));
            game.pass(TestDevice::frameTime);
            Graphics::getme().finish();
            if (map) calls = std::max(calls, Graphics::getme().drawCalls);
        }
    };
    int ourTime = 0, otherTime = 0;
    const Medians times = inTurns(
        15, [&] { run(true, ourTime); }, [&] { run(false, otherTime); });
    figure("map-calls", calls);
    figure("map", times.ours / frames, times.other / frames);
}

// With the real worker and graphics. Frames that show only the loading screen are not drawn, and the clock stands still.
void entering() {
    TestStage game;
    const TestPicture screen;
    TestMap::enter(game, TestMap::town);
    game.client.put(std::make_unique<Jobs>());
    const auto enterUntil = [&](const std::function<bool()>& ready) {
        MapLoader::getme().Exit();
        MapLoader::getme().ChangeMap(TestMap::record(TestMap::town, {30, 30}));
        for (; !ready(); std::this_thread::sleep_for(100us)) game.TestDevice::frame();
        game.stage.draw();
        Graphics::getme().finish();
    };
    const Medians times = inTurns(
        15, [&] { enterUntil([] { return MapView::getme().complete(); }); },
        [&] { enterUntil([] { return MapLoader::getme().state() == MapLoader::State::drawn; }); });
    figure("enter", times.other);
    figure("enter-all-tiles", times.ours);
}

const Bench pathNearBench{"path-near", pathNear}, mapBench{"map", scrolling}, enterBench{"enter", entering};

}
