// The maps in plain colours: their sizes, edges, waters and gates.
#include "Canvas.h"

#include <cstdio>
#include <fstream>
#include <map>

namespace {
struct Patch {
    Area cells;
    char sign;
    Color color;
};
constexpr Color grass = rgb(0x5f8a45), stone = rgb(0x9a9c94), water = rgb(0x2f6f80), roof = rgb(0x44536a);
const std::map<std::string, std::vector<Patch>> maps{
    {"1001",
     {{{0, 0, 60, 60}, '#', paint::ink},
      {{2, 4, 56, 54}, '.', grass},
      {{22, 24, 17, 13}, '.', stone},
      {{2, 41, 56, 4}, '#', water},
      {{29, 40, 3, 6}, '.', stone},
      {{24, 17, 13, 7}, '#', paint::lacquer},
      {{24, 14, 13, 3}, 'o', roof},
      {{47, 13, 1, 1}, '.', paint::sky}}},
    {"1002",
     {{{0, 0, 60, 60}, '#', paint::ink},
      {{2, 8, 56, 50}, '.', grass},
      {{28, 8, 4, 50}, '#', water},
      {{27, 30, 6, 3}, '.', stone},
      {{6, 53, 1, 1}, '.', paint::sky},
      {{50, 10, 1, 1}, '.', paint::sky}}},
    {"1003", {{{0, 0, 40, 36}, '#', paint::ink}, {{3, 6, 34, 27}, '.', roof}, {{7, 29, 1, 1}, '.', paint::sky}}}};
}

int main(int count, char** words) {
    if (count != 4 || !maps.contains(words[1])) return std::fputs("paintmap ID PICTURE.png CELLS.txt\n", stderr), 2;
    const auto& patches = maps.at(words[1]);
    const int columns = int(patches[0].cells.w), rows = int(patches[0].cells.h);
    Canvas canvas(columns * 56, rows * 40);
    std::vector plan(rows, std::string(columns, '#'));
    for (const auto& [cells, sign, color] : patches)
        for (int y = int(cells.y); y < cells.y + cells.h; ++y)
            for (int x = int(cells.x); x < cells.x + cells.w; ++x) {
                plan[y][x] = sign;
                canvas.box(x * 56, y * 40, 56, 40).fill(mix(color, paint::black, 0.15 * noise(x, y)));
            }
    canvas.save(words[2]);
    std::ofstream file{words[3]};
    for (const std::string& row : plan) file << row << '\n';
    return !file.flush();
}
