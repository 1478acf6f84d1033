#pragma once

#include "engine/runtime/Json.h"

#include <functional>
#include <string>
#include <string_view>

// The row that is being read.
class TableCells {
public:
    static constexpr std::string_view elementName = "<>"; // `cells[elementName]` is the name of the row's XML element

    virtual std::string_view operator[](std::string_view column) = 0; // empty if there is no such cell

protected:
    ~TableCells() = default;
};

// A .txt file begins with the names of its columns. Lines that begin with '#' are comments.
enum class TableFormat {
    tabs,   // NAME.txt: UTF-8, tabs between cells
    commas, // NAME.txt: GB2312, commas between cells
    xml     // NAME.xml: each element is a row, each attribute a cell. "NAME/SECTION" reads only the elements inside SECTION.
};

// `name` is a file in assets/config, without its extension. A missing or damaged file is logged and gives no rows.
void readTableFile(std::string_view name, TableFormat, const std::function<void(TableCells&)>& take);
Json getObject(std::string_view name); // reads a JSON file at each call; null if it is missing or damaged
