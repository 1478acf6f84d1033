/*
 * Paints one map as a picture and writes its cells as text. The gates are read first, because they
 * are both marked in the scene before it is rendered and used as the start of the cell plan.
 * Failures arrive in `main` as exceptions and end the program with 1; a wrong number of arguments
 * gives 2.
 */
#include "cells.h"
#include "maps.h"
#include "props.h"
#include "render.h"

#include <cstdio>
#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>

namespace {

const std::map<int, Scene (*)()> maps{{1001, town}, {1002, field}, {1003, cave}};

// The map's gates to other maps, each as the middle of its cell.
Path gatesOf(int map, const std::string& tableFile) {
    std::ifstream table{tableFile};
    Path gates;
    for (std::string line; std::getline(table, line);) {
        int id = 0, source = 0, x = 0, y = 0;
        // Lines that don't start with four numbers, such as a heading, are skipped. Adding 0.5
        // moves from the cell's corner to its middle.
        if (std::istringstream{line} >> id >> source >> x >> y && source == map) gates.push_back({x + 0.5, y + 0.5});
    }
    if (gates.empty()) throw std::runtime_error(tableFile + " has no gate on this map");
    return gates;
}

void paintMap(int map, const std::string& gateTable, const std::string& pictureFile, const std::string& cellsFile) {
    const Path gates = gatesOf(map, gateTable);
    Scene scene = maps.at(map)();
    for (const Vec gate : gates) gateMark(scene, gate);

    Canvas canvas{scene.columns * cellWidth, scene.rows * cellHeight};
    render(scene, canvas);
    canvas.save(pictureFile);

    std::ofstream cells{cellsFile};
    for (const std::string& row : cellPlan(scene, gates.front())) cells << row << '\n';
    // Flushing first brings out write errors that would otherwise stay in the buffer.
    if (!cells.flush()) throw std::runtime_error(cellsFile + " can't be written");
}

}

int main(int count, char** words) {
    if (count != 5) return std::fputs("paintmap MAP_ID GATE_TABLE.txt PICTURE.png CELLS.txt\n", stderr), 2;
    try {
        paintMap(std::stoi(words[1]), words[2], words[3], words[4]);
    } catch (const std::exception& error) { return std::fprintf(stderr, "paintmap: %s\n", error.what()), 1; }
}
