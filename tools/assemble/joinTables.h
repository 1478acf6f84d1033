#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// How the files of one table are joined: a line of sample/tables.txt.
struct TableRule {
    enum Format { tabs, commas, xml } format = tabs;
    std::vector<std::string> key; // columns; in XML the attributes that, with the element's name, tell entries apart
};
using TableRules = std::map<std::string, TableRule>; // by file name

TableRules readTableRules(std::string_view text);

struct TablePart {
    std::string origin; // for messages
    std::string text;   // UTF-8
};

// The table as the game reads it, with the rows in the order of the parts. Throws when a key has two values or a part is malformed.
std::string joinTable(const TableRule&, const std::vector<TablePart>&);
