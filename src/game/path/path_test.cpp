#include "game/path/ARoad.h"
#include "game/path/findMapGates.h"

#include <gmock/gmock.h>

#include <random>

namespace {

using Drawing = std::vector<std::string>;

// 'S': start, 's': start in a wall, 'T': target, 't': target in a wall, 'M': marked target, 'm': marked cell, '#': wall, '*': way
Drawing withWay(Drawing drawing, ARoad& road) {
    stMapData grid{int(drawing[0].size()), int(drawing.size()), stMapData::walkable};
    MapCell start, target;
    for (int y = 0; y < grid.wHeight(); ++y)
        for (int x = 0; x < grid.wWidth(); ++x) {
            char& sign = drawing[y][x];
            if (sign == '*') sign = '.';
            if (sign == '#' || sign == 's' || sign == 't') grid.set({x, y}, 0);
            if (sign == 'm' || sign == 'M') grid.mark({x, y});
            if (sign == 'S' || sign == 's') start = {x, y};
            if (sign == 'T' || sign == 't' || sign == 'M') target = {x, y};
        }
    for (const MapCell cell : road.searchRoad(grid, start, target))
        if (cell != start && drawing[cell.y][cell.x] != 'T') drawing[cell.y][cell.x] = '*';
    return drawing;
}

TEST(ARoad, FindsTheWayThatIsDrawn) {
    // clang-format off
    const std::vector<Drawing> cases{
        {"S***T"},
        {"S....",
         ".*...",
         "..**T"},
        {"S#T",       // no corner is cut
         "***"},
        {"S#.",       // no way leads between walls that touch at a corner
         "#..",
         "..T"},
        {"*****",
         "*###*",
         "**S#T"},
        {"s**T"},
        {"S..t"},
        {"S**M"},
        {"S.#.M"},
        {"SmT",
         "***"},
    };
    // clang-format on
    ARoad road; // one object for all cases: a search must not depend on the previous one
    for (const Drawing& drawing : cases) EXPECT_EQ(withWay(drawing, road), drawing);
}

TEST(ARoad, KnowsItsEnds) {
    const stMapData grid{3, 3, stMapData::walkable};
    ARoad road;
    EXPECT_EQ(road.searchRoad(grid, {1, 1}, {1, 1}), (std::vector<MapCell>{{1, 1}, {1, 1}}));
    EXPECT_TRUE(road.searchRoad(grid, {1, 1}, {3, 1}).empty());
    EXPECT_TRUE(road.searchRoad(grid, {-1, 1}, {1, 1}).empty());
    EXPECT_TRUE(road.searchRoad({}, {0, 0}, {0, 0}).empty());
}

bool connected(stMapData grid, MapCell from, MapCell to) {
    for (std::vector todo{from}; !todo.empty();) {
        const MapCell here = todo.back();
        todo.pop_back();
        if (here == to) return true;
        for (const MapCell step : {MapCell{1, 0}, {-1, 0}, {0, 1}, {0, -1}})
            if (grid.isWalkable(here + step)) grid.set(here + step, 0), todo.push_back(here + step);
    }
    return false;
}

TEST(ARoad, FindsASoundWayWheneverThereIsOne) {
    std::mt19937 dice{1};
    const auto below = [&](int n) { return int(dice() % unsigned(n)); };
    ARoad road;
    for (int round = 0; round < 400; ++round) {
        stMapData grid{1 + below(50), 1 + below(50), stMapData::walkable};
        const auto anywhere = [&] { return MapCell{below(grid.wWidth()), below(grid.wHeight())}; };
        for (int walls = grid.wWidth() * grid.wHeight() * below(60) / 100; walls > 0; --walls) grid.set(anywhere(), 0);
        const MapCell start = anywhere(), target = anywhere();
        if (start == target) continue;

        const auto way = road.searchRoad(grid, start, target);
        ASSERT_EQ(!way.empty(), connected(grid, start, target)) << round;
        if (way.empty()) continue;
        ASSERT_TRUE(way.front() == start && way.back() == target) << round;
        for (std::size_t i = 1; i < way.size(); ++i) {
            const MapCell a = way[i - 1], b = way[i];
            const bool corners = a.x == b.x || a.y == b.y || (grid.isWalkable({a.x, b.y}) && grid.isWalkable({b.x, a.y}));
            ASSERT_TRUE(a.stepsTo(b) == 1 && grid.isWalkable(b) && corners) << round;
        }
    }
}

Bytes cellFile(u16 columns, u16 rows, std::vector<u16> words) {
    words.insert(words.begin(), {columns, rows, 0});
    Bytes file(42);
    for (const u16 word : words) file.push_back(u8(word)), file.push_back(u8(word >> 8));
    return file;
}

TEST(stMapData, ReadsColumnByColumn) {
    const auto grid = stMapData::read(cellFile(3, 2, {0x11, 0x10, 0, 1, 0x8001, 6}));
    EXPECT_EQ(grid.chflag({0, 1}), 0x10);
    EXPECT_EQ(grid.chflag({2, 0}), 0x8001);
    EXPECT_TRUE(grid.isWalkable({0, 0}) && grid.isWalkable({1, 1}));
    EXPECT_FALSE(grid.isWalkable({0, 1}) || grid.isWalkable({2, 1}) || grid.isWalkable({3, 0}));
}

TEST(stMapData, TrustsNoSize) {
    for (const Bytes& file : {Bytes(47), cellFile(3, 2, {1, 1, 1, 1, 1}), cellFile(0, 9, {}), cellFile(65535, 65535, {1}),
                              cellFile(2049, 2048, std::vector<u16>(2049 * 2048))})
        EXPECT_THROW(stMapData::read(file), std::runtime_error);
}

TEST(findMapGates, TakesTheFewestGatesAndTheFirstAmongEquals) {
    struct Gate {
        char id;
        int srcmapid, dstmapid;
    };
    const std::vector<Gate> all{{'a', 1, 2}, {'b', 1, 2}, {'c', 1, 3}, {'d', 2, 1}, {'e', 2, 4},
                                {'f', 3, 4}, {'g', 4, 5}, {'h', 6, 1}, {'i', 3, 5}};
    const auto chain = [&](int from, int to, char closed = 0) {
        auto gates = all;
        std::erase_if(gates, [&](const Gate& gate) { return gate.id == closed; });
        std::string ids;
        for (const Gate& gate : findMapGates(gates, from, to)) ids += gate.id;
        return ids;
    };
    EXPECT_EQ(chain(1, 4), "ae");
    EXPECT_EQ(chain(1, 4, 'e'), "cf");
    EXPECT_EQ(chain(6, 5), "hci");
    EXPECT_EQ(chain(6, 5, 'i'), "haeg");
    EXPECT_EQ(chain(6, 5, 'h'), "");
    EXPECT_EQ(chain(1, 6), ""); // gates lead one way
    EXPECT_EQ(chain(1, 1), "");
}

TEST(isBlockpoint, CountsCrossings) {
    const std::vector<MapCell> triangle{{0, 0}, {10, 0}, {0, 10}};
    for (const MapCell inside : {MapCell{1, 1}, {5, 5}}) EXPECT_TRUE(isBlockpoint(triangle, inside));
    for (const MapCell outside : {MapCell{20, 20}, {6, 5}, {0, 5}, {5, 0}}) EXPECT_FALSE(isBlockpoint(triangle, outside));
    EXPECT_FALSE(isBlockpoint(std::vector<MapCell>{}, {0, 0}));
}

}
