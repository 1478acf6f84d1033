#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// How the files of one table are joined: a line of sample/tables.txt.
struct TableRule {
    enum Format { tabs, commas, xml } format = tabs;
    std::vector<std::string> key; // the columns (in XML the attributes) that identify a row
};
using TableRules = std::map<std::string, TableRule>; // by file name

TableRules readTableRules(std::string_view text);

struct TablePart {
    std::string origin; // for error messages
    std::string text;   // UTF-8
};

// Throws if different rows have the same key, or if a part is malformed.
std::string joinTable(const TableRule&, const std::vector<TablePart>&);
