/*
 * Measures the search for ways on one map and the cost of moving the camera over another. Each
 * measurement enters its map in a test stage, prepares its input outside the timed part and
 * reports through `figure`. The scrolling rounds alternate between the map and plain pictures and
 * keep a running time for each, so every round goes on where the last one of its kind stopped.
 */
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
    // A fixed seed gives the same walks in every run, so that results can be compared.
    std::mt19937 dice{1};
    const auto anywhere = [&] { return MapCell{int(dice() % unsigned(grid.wWidth())), int(dice() % unsigned(grid.wHeight()))}; };
    ARoad road;
    std::vector<std::pair<MapCell, MapCell>> walks;
    // Keeps only ways of 30 cells, which are 29 steps, so that all searches are of similar length.
    while (walks.size() < 1000)
        if (const MapCell from = anywhere(), to = anywhere();
            grid.isWalkable(from) && road.searchRoad(grid, from, to).size() == 30)
            walks.emplace_back(from, to);

    const auto searchAll = [&] {
        for (const auto& [from, to] : walks) road.searchRoad(grid, from, to);
    };
    figure("path-near", inTurns(21, searchAll, [] {}).ours, "ms for 1,000");
}

// Compares the main thread's processor time per frame: when the camera moves round the town, and when plain pictures that fill
// the screen move. The pauses between frames let the worker thread read tiles.
void scrolling() {
    TestStage game;
    TestMap::enter(game, TestMap::town);
    game.client.put(std::make_unique<Jobs>());

    constexpr int columns = 5, rows = 4, frames = 40; // columns * rows: the most tiles that can be seen together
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

    const auto frame = [&](bool map, int time) {
        const float angle = float(time) / 200;
        // The camera circles round (1680, 1200) and moves at most 6 map pixels a frame, 1200 /
        // 200. The plain pictures use the same path but wrap round after one tile, so that they go
        // on covering the screen.
        const Point feet{1680 + 1200 * std::cos(angle), 1200 + 900 * std::sin(angle)};
        if (map) MapView::getme().follow(feet);
        else plain.setPosition(-std::fmod(feet.x, TITLE_WIDTH), -std::fmod(feet.y, TITLE_HEIGHT));
        game.pass(TestDevice::frameTime);
    };
    const auto round = [&](bool map, int& time) {
        game.stage.gamemap.setVisible(map);
        plain.setVisible(!map);
        double spent = 0;
        for (int i = 0; i < frames; ++i) {
            std::this_thread::sleep_for(2ms);
            spent += threadTime([&] { frame(map, ++time); });
        }
        while (!Jobs::getme().idle() || !MapView::getme().complete()) { // otherwise loading would slow the plain pictures down
            std::this_thread::sleep_for(2ms);
            spent += threadTime([&] { game.TestDevice::frame(); });
        }
        // The time of the extra frames that wait for tiles is included, but it is shared among the
        // 40 moving frames: loading is part of the map's cost.
        return spent / frames;
    };

    int ourTime = 0, otherTime = 0;
    Medians times{};
    double mainThread = 0;
    const auto measure = [&] {
        times = selfTimedInTurns(
            31, [&] { return round(true, ourTime); }, [&] { return round(false, otherTime); });
    };
    const double allThreads = processorTime([&] { mainThread = threadTime(measure); });
    // What the process spent beyond the main thread is the other threads' work. `ourTime` has
    // counted the map's frames in all rounds, so it is the divisor.
    const double worker = (allThreads - mainThread) / ourTime;

    const TestPicture screen; // from here on the client really draws, so that the draw calls are counted
    game.stage.gamemap.setVisible(true);
    plain.setVisible(false);
    int calls = 0;
    for (int i = 0; i < frames; ++i) {
        frame(true, ++ourTime);
        Graphics::getme().finish();
        // Keeps the worst frame, because the number of calls changes with the tiles in view.
        calls = std::max(calls, Graphics::getme().drawCalls);
    }
    figure("map-calls", calls, "draw calls");
    figure("map", times.ours, "ms a frame", times.other, "plain pictures");
    figure("map-worker", worker, "ms a frame");
}

const Bench pathNearBench{"path-near", pathNear}, mapBench{"map", scrolling};

}
