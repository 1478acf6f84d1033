/*
 * Checks the sample's tables against the finished cell plans. Gates, their arrivals and the NPCs
 * are collected as places, and each is looked up in the plan that worldmap.xml assigns to its map.
 * The tables are searched for below `sample`, relative to the working directory, so the test has
 * to be started from the folder that contains it.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <sstream>
#include <tuple>

namespace {

using Row = std::map<std::string, std::string>;
using Place = std::tuple<std::string, int, int>;

// Each feature of the sample may have its own file of this name.
std::vector<std::ifstream> sources(const std::string& name) {
    std::vector<std::ifstream> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator{"sample"})
        if (entry.path().filename() == name) files.emplace_back(entry.path());
    return files;
}

std::vector<Row> table(const std::string& name) {
    std::vector<Row> rows;
    for (std::ifstream& file : sources(name + ".txt")) {
        std::string head;
        std::getline(file, head);
        for (std::string line; std::getline(file, line);) {
            if (line.starts_with('#')) continue;
            std::istringstream names{head}, values{line};
            Row& row = rows.emplace_back();
            // The head is split at white space but the values at tabs, so values may hold spaces
            // or be empty. A row that ends early gets empty strings for the remaining fields.
            for (std::string field; names >> field;) std::getline(values, row[field], '\t');
        }
    }
    return rows;
}

// The id of each map's plan.
std::map<std::string, std::string> plansByMap() {
    const std::regex entry{R"re(id="(\d+)".* fileid="(\d+)")re"};
    std::map<std::string, std::string> plans;
    for (std::ifstream& file : sources("worldmap.xml"))
        for (std::string line; std::getline(file, line);)
            if (std::smatch found; std::regex_search(line, found, entry)) plans[found[1]] = found[2];
    return plans;
}

Place place(const Row& row, const char* map, const char* x, const char* y) {
    return {row.at(map), std::stoi(row.at(x)), std::stoi(row.at(y))};
}

// The cell's character in the plan of its map. '.': it can be reached, and nothing hides a figure there.
char sign(const Place& at) {
    static const std::map<std::string, std::string> plans = plansByMap();
    const auto& [map, x, y] = at;
    std::ifstream file{PLANS "/" + plans.at(map) + ".txt"};
    // Reads one string per row of the plan, hence y before x. `at` throws for a place outside the
    // plan, which fails the test.
    return std::vector<std::string>{std::istream_iterator<std::string>{file}, {}}.at(y).at(x);
}

TEST(SampleMaps, GatesArrivalsAndNpcsLieInTheOpenAndApart) {
    std::vector<Place> places{{"1001", 30, 30}}; // where a new character starts
    for (const Row& gate : table("mydb_mapgate_tbl"))
        places.insert(places.end(), {place(gate, "srcmapid", "sx", "sy"), place(gate, "dstmapid", "dx", "dy")});
    for (const Row& npc : table("mydb_npcgen_tbl")) places.push_back(place(npc, "mapid", "mapx", "mapy"));

    // Without this, tables that are empty or weren't found would pass.
    ASSERT_GT(places.size(), 1u);
    for (const Place& at : places) EXPECT_EQ(sign(at), '.') << testing::PrintToString(at);
    // A set drops duplicates, so its size differs as soon as two places share a cell.
    EXPECT_EQ(std::set(places.begin(), places.end()).size(), places.size());
}

}
