#include <gtest/gtest.h>

#include <fstream>
#include <iterator>
#include <map>
#include <set>
#include <sstream>
#include <tuple>

namespace {

using Row = std::map<std::string, std::string>;
using Place = std::tuple<std::string, int, int>;

std::vector<Row> table(const std::string& name) {
    std::ifstream file{"sample/assets/config/" + name + ".txt"};
    std::string head;
    std::getline(file, head);
    std::vector<Row> rows;
    for (std::string line; std::getline(file, line);) {
        std::istringstream names{head}, values{line};
        Row& row = rows.emplace_back();
        for (std::string field; names >> field;) std::getline(values, row[field], '\t');
    }
    return rows;
}

Place place(const Row& row, const char* map, const char* x, const char* y) {
    return {row.at(map), std::stoi(row.at(x)), std::stoi(row.at(y))};
}

// In a plan every walkable cell can be reached from every other.
char sign(const Place& at) {
    const auto& [map, x, y] = at;
    std::ifstream file{PLANS "/" + map + ".txt"};
    return std::vector<std::string>{std::istream_iterator<std::string>{file}, {}}.at(y).at(x);
}

TEST(SampleMaps, GatesArrivalsAndNpcsLieInTheOpenAndApart) {
    std::vector<Place> places{{"1001", 30, 30}}; // where a new role starts
    for (const Row& gate : table("mydb_mapgate_tbl"))
        places.insert(places.end(), {place(gate, "srcmapid", "sx", "sy"), place(gate, "dstmapid", "dx", "dy")});
    for (const Row& npc : table("mydb_npcgen_tbl")) places.push_back(place(npc, "mapid", "mapx", "mapy"));

    ASSERT_GT(places.size(), 1u);
    for (const Place& at : places) EXPECT_EQ(sign(at), '.') << testing::PrintToString(at);
    EXPECT_EQ(std::set(places.begin(), places.end()).size(), places.size());
}

}
