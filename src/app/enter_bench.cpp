#include "app/TestClient.h"
#include "bench.h"
#include "engine/display/Graphics.h"
#include "engine/display/TestPicture.h"
#include "game/map/MapView.h"
#include "game/map/TestMap.h"

#include <thread>

namespace {

// In milliseconds. `drawn` and `allTiles` count from the arrival of the enter-map message.
struct MapChangeTimes {
    double longestFrame = 0, drawn = 0, allTiles = 0;
};

MapChangeTimes timeMapChange(TestClient& game, int map) {
    using std::chrono::steady_clock;
    game.clock.pass(AtlasHandle::usualStay); // long enough for unused pictures to be dropped
    game.frame();
    game.clock.pass(AtlasHandle::usualStay);
    game.frame();
    Graphics::getme().finish();
    game.server.forget();

    MapChangeTimes times;
    const auto start = steady_clock::now();
    const auto noteOnce = [&](double& time, bool reached) {
        if (reached && time == 0) time = std::chrono::duration<double, std::milli>(steady_clock::now() - start).count();
    };
    game.socket.arrive(FrameWriter{}.frame(TestMap::record(map, {30, 30})));
    while (times.allTiles == 0 || game.server.sent<AvaterStageReadyEncoder>().empty()) {
        if (steady_clock::now() > start + 1min) throw std::runtime_error("the map never came");
        const auto nextFrame = steady_clock::now() + TestDevice::frameTime;
        times.longestFrame = std::max(times.longestFrame, elapsedTime([&] { game.pass(TestDevice::frameTime); }));
        Graphics::getme().finish();
        noteOnce(times.drawn, MapLoader::getme().state() == MapLoader::State::drawn);
        noteOnce(times.allTiles, times.drawn > 0 && MapView::getme().complete());
        std::this_thread::sleep_until(nextFrame);
    }
    return times;
}

// Times map changes with the real worker, sound and graphics.
void entering() {
    TestClient game;
    const TestPicture screen;
    game.client.put(std::make_unique<Jobs>());
    game.client.put(Sounds::open());
    timeMapChange(game, TestMap::field); // also unpacks the map, so this time isn't counted

    std::vector<double> longestFrame, drawn, allTiles;
    for (int round = 0; round < 9; ++round) {
        const MapChangeTimes times = timeMapChange(game, round % 2 ? TestMap::field : TestMap::town);
        longestFrame.push_back(times.longestFrame);
        drawn.push_back(times.drawn);
        allTiles.push_back(times.allTiles);
    }
    figure("enter", median(longestFrame), "ms for the longest frame");
    figure("enter-drawn", median(drawn), "ms");
    figure("enter-all-tiles", median(allTiles), "ms");
}

const Bench enterBench{"enter", entering};

}
