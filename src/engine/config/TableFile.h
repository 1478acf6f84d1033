#pragma once

#include "engine/runtime/Json.h"

#include <functional>
#include <string>
#include <string_view>

// The row that is being read.
class TableCells {
public:
    static constexpr std::string_view elementName = "<>"; // as a column of an XML row

    virtual std::string_view operator[](std::string_view column) = 0; // empty when the row or the file lacks it

protected:
    ~TableCells() = default;
};

enum class TableFormat {
    tabs,   // NAME.txt: UTF-8, a tab between cells, the first line the names; a line that begins with '#' is a comment
    commas, // NAME.txt: GB2312, a comma between cells, the first line the names
    xml     // NAME.xml: an element a row, an attribute a cell. "NAME/SECTION": the rows are those inside that element.
};

// Files of the configuration folder are known by their name, whatever their ending. A file that is missing or damaged is logged; it has
// no rows, or is null.
void readTableFile(std::string_view name, TableFormat, const std::function<void(TableCells&)>& take);
Json getObject(std::string_view name); // a JSON text, such as "auction"; read anew each time
