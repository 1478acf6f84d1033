#pragma once

#include "engine/runtime/Json.h"

#include <functional>
#include <string>
#include <string_view>

// The row that is being read.
class TableCells {
public:
    static constexpr std::string_view elementName = "<>"; // as a column name, it gives the name of the row's XML element

    virtual std::string_view operator[](std::string_view column) = 0; // empty when the row or the file lacks it

protected:
    ~TableCells() = default;
};

enum class TableFormat {
    tabs,   // NAME.txt: UTF-8, tabs between cells, column names in the first line; a line that begins with '#' is a comment
    commas, // NAME.txt: GB2312, commas between cells, column names in the first line
    xml     // NAME.xml: each element is a row, each attribute a cell. "NAME/SECTION": the rows are those inside that element.
};

// `name` is a file in the configuration folder, without its extension. A missing or damaged file is logged; the result then has no rows,
// or is null.
void readTableFile(std::string_view name, TableFormat, const std::function<void(TableCells&)>& take);
Json getObject(std::string_view name); // reads a file of JSON, such as "auction", again on each call
