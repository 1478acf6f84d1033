/*
 * Joins the parts of a table into one text, by rules that name each table's format and key. Lines
 * with tabs or commas go through linesOf, checkHead and cellsOf, XML through joinSection. Both
 * ways turn a row or entry into Cells and ask the table's KnownRows about it: a repeat is left
 * out, and another value under the same key throws with both origins. Rows keep the order in which
 * they first appear, so the order of the parts matters.
 */
#include "assemble/joinTables.h"

#include "engine/runtime/codepage.h"
#include "engine/runtime/text.h"

#include <pugixml.hpp>

#include <algorithm>
#include <set>
#include <sstream>
#include <stdexcept>

namespace {
using Cells = std::map<std::string, std::string>; // by column

// One object must see all parts of a table, or a clash between two parts goes unnoticed.
class KnownRows {
public:
    // false: the same row is known already
    bool add(const std::string& key, const Cells& cells, const std::string& origin) {
        // A known key keeps its first cells and origin, which are then compared with the new ones.
        // A new row is compared with itself and passes.
        const auto [known, isNew] = rows.try_emplace(key, cells, origin);
        const auto& [knownCells, knownOrigin] = known->second;
        if (knownCells != cells) throw std::runtime_error(origin + ": the key" + key + " has another value in " + knownOrigin);
        return isNew;
    }

private:
    std::map<std::string, std::pair<Cells, std::string>> rows;
};

std::string cellOf(const Cells& cells, const std::string& column) {
    const auto cell = cells.find(column);
    return cell == cells.end() ? "" : cell->second;
}

// Gives " id=1 level=2", with the space in front that the error message needs. A missing key cell
// reads as empty.
std::string keyOf(const Cells& cells, const TableRule& rule) {
    std::string key;
    for (const std::string& column : rule.key) key += " " + column + "=" + cellOf(cells, column);
    return key;
}

struct Line {
    std::string origin;
    std::vector<std::string> cells; // without the empty ones at the end
};

std::vector<Line> linesOf(const TablePart& part, char separator) {
    std::string_view text = part.text;
    if (constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF"; text.starts_with(byteOrderMark))
        text.remove_prefix(byteOrderMark.size());
    std::vector<Line> lines;
    int number = 0;
    for (std::string_view line : splitText(text, '\n')) {
        // Counted before any line is skipped, so that errors name the line as an editor shows it.
        ++number;
        while (line.ends_with('\r') || line.ends_with(separator)) line.remove_suffix(1);
        // Separators at the end are cut by now, so a line of nothing else is skipped too.
        if (line.empty() || line.starts_with('#')) continue;
        const std::vector<std::string_view> cells = splitText(line, separator);
        lines.push_back({part.origin + ":" + std::to_string(number), {cells.begin(), cells.end()}});
    }
    return lines;
}

void checkHead(const Line& head, const TableRule& rule) {
    const std::set<std::string> names{head.cells.begin(), head.cells.end()};
    // The set drops repeated names, so it is smaller if there are any.
    if (names.size() < head.cells.size()) throw std::runtime_error(head.origin + ": a column is named twice");
    for (const std::string& column : rule.key)
        if (!names.contains(column)) throw std::runtime_error(head.origin + ": the first line must name the column " + column);
}

// Empty cells are left out, so a row with an empty cell equals one whose part lacks that column. A
// line may have fewer cells than the head, but not more.
Cells cellsOf(const Line& line, const Line& head) {
    if (line.cells.size() > head.cells.size()) throw std::runtime_error(line.origin + ": more cells than columns");
    Cells cells;
    for (std::size_t i = 0; i < line.cells.size(); ++i)
        if (!line.cells[i].empty()) cells[head.cells[i]] = line.cells[i];
    return cells;
}

std::string joinLines(const TableRule& rule, const std::vector<TablePart>& parts, char separator) {
    std::vector<std::string> columns;
    // Maps each column to itself, so the head can be written like any other row.
    Cells names;
    std::vector<Cells> rows;
    KnownRows known;
    for (const TablePart& part : parts) {
        const std::vector<Line> lines = linesOf(part, separator);
        // A part without lines needs no head.
        if (lines.empty()) continue;
        const Line& head = lines.front();
        checkHead(head, rule);
        // Columns stay in the order of their first mention: id and name, joined with id and cost,
        // give id, name, cost.
        for (const std::string& column : head.cells)
            if (names.emplace(column, column).second) columns.push_back(column);
        for (auto line = lines.begin() + 1; line != lines.end(); ++line) {
            const Cells cells = cellsOf(*line, head);
            if (known.add(keyOf(cells, rule), cells, line->origin)) rows.push_back(cells);
        }
    }
    // The head comes last, because each part may add columns.
    rows.insert(rows.begin(), names);
    std::string table;
    for (const Cells& row : rows) {
        // Each cell gets a separator, and those at the end are cut again. So a row may end early,
        // but a gap in its middle stays.
        for (const std::string& column : columns) table += cellOf(row, column) + separator;
        while (table.ends_with(separator)) table.pop_back();
        table += '\n';
    }
    return table;
}

// The map sorts the attributes, so their order in the file doesn't matter. What the element
// contains is kept as text under the empty name, which no attribute can have, so entries that
// differ only inside still clash.
Cells cellsOf(pugi::xml_node entry) {
    Cells cells;
    for (const pugi::xml_attribute attribute : entry.attributes()) cells[attribute.name()] = attribute.value();
    std::ostringstream content;
    for (const pugi::xml_node child : entry) child.print(content);
    cells[""] = content.str();
    return cells;
}

// An element without attributes and text is a section: sections of the same name are joined. All others are entries.
void joinSection(pugi::xml_node from, pugi::xml_node into, const TableRule& rule, const std::string& origin, KnownRows& known) {
    for (const pugi::xml_node child : from) {
        if (!child.first_attribute() && !child.text()) {
            // Uses the section that an earlier part made, if there is one, so each name appears
            // once in its parent.
            const pugi::xml_node section = into.child(child.name());
            joinSection(child, section ? section : into.append_child(child.name()), rule, origin, known);
            continue;
        }
        const Cells cells = cellsOf(child);
        // The path is part of the key, so /m/a/x and /m/b/x may both have id 1. For a clash, XML
        // parts tell only their name, not the line.
        if (known.add(" " + child.path() + keyOf(cells, rule), cells, origin)) into.append_copy(child);
    }
}

std::string joinElements(const TableRule& rule, const std::vector<TablePart>& parts) {
    pugi::xml_document table;
    KnownRows known;
    for (const TablePart& part : parts) {
        // Lives for this part only. That is enough, because append_copy copies entries into the
        // table and KnownRows keeps strings, not nodes.
        pugi::xml_document document;
        if (const auto parsed = document.load_string(part.text.c_str()); !parsed)
            throw std::runtime_error(part.origin + ": " + parsed.description() + " at byte " + std::to_string(parsed.offset));
        const pugi::xml_node root = document.document_element();
        // The first part gives the root its name, and all others must use the same.
        if (!table.document_element()) table.append_child(root.name());
        if (!table.child(root.name()))
            throw std::runtime_error(part.origin + ": the root must be <" + table.document_element().name() + ">");
        joinSection(root, table.document_element(), rule, part.origin, known);
    }
    std::ostringstream text;
    table.save(text, "  ");
    return text.str();
}
}

TableRules readTableRules(std::string_view text) {
    const std::map<std::string, TableRule::Format> formats{
        {"tabs", TableRule::tabs}, {"commas", TableRule::commas}, {"xml", TableRule::xml}};
    TableRules rules;
    for (const std::string_view line : splitText(text, '\n')) {
        std::istringstream words{std::string{line}};
        std::string file, format;
        // Reading a word fails on a blank line, which is skipped like a comment.
        if (!(words >> file) || file.starts_with('#')) continue;
        // If the line ends here, the format stays empty and is refused below like an unknown one.
        words >> format;
        if (!formats.contains(format)) throw std::runtime_error("the table " + file + " needs a format: tabs, commas or xml");
        TableRule rule{formats.at(format)};
        // All further words are the key's columns, in the order in which errors name them.
        for (std::string column; words >> column;) rule.key.push_back(column);
        if (!rules.emplace(file, rule).second) throw std::runtime_error("the table " + file + " is listed twice");
    }
    return rules;
}

std::string joinTable(const TableRule& rule, const std::vector<TablePart>& parts) {
    if (rule.format == TableRule::xml) return joinElements(rule, parts);
    if (rule.format == TableRule::tabs) return joinLines(rule, parts, '\t');
    // Only comma tables come this far. A text that changes on the way to GB2312 and back would
    // lose characters. Each part is tested alone, so that the error can name it.
    for (const TablePart& part : parts)
        if (fromGB2312(toGB2312(part.text)) != part.text)
            throw std::runtime_error(part.origin + ": not UTF-8, or with a character that GB2312 lacks");
    return toGB2312(joinLines(rule, parts, ','));
}
