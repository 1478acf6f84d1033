/*
 * Finds a file in assets/config, loads it whole and either parses it as JSON or hands its rows to
 * a callback one at a time. Both row readers hide behind `TableCells`, so a row type needn't know
 * the format. Cells are views into the loaded or converted text and are valid only during the
 * callback, which must copy what it keeps. Problems are logged, not thrown: a missing table or
 * damaged XML gives no rows, while wrong UTF-8 is only reported.
 */
#include "engine/config/TableFile.h"

#include "engine/runtime/Files.h"
#include "engine/runtime/codepage.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"
#include "engine/runtime/utf8.h"

#include <pugixml.hpp>

#include <algorithm>

namespace {
using Take = std::function<void(TableCells&)>;

// One object serves all lines of a file, so the places found for the first row are reused for the
// later ones. `standOn` must come before the cells of a line are read, since it also restarts the
// count of requests.
class LineCells final : public TableCells {
public:
    LineCells(std::string_view head, char separator) : separator(separator), names(splitText(head, separator)) {}

    void standOn(std::string_view line) {
        cells = splitText(line, separator);
        turn = 0;
    }

    // Remembers the place of each column, because most rows ask for the same columns in the same order.
    std::string_view operator[](std::string_view name) override {
        if (turn == asked.size()) asked.emplace_back();
        Column& column = asked[turn++];
        // The n-th request of a row is compared with the n-th of the row before. A different name
        // only costs a new search, so rows may ask in another order. A column that doesn't exist
        // gets the place `names.size()`.
        if (column.name != name) column = {std::string{name}, std::size_t(std::ranges::find(names, name) - names.begin())};
        // Both limits matter. A short line has fewer cells than names; a long one has more, and
        // with two names and three cells a missing column, at place 2, would otherwise read the
        // surplus cell.
        return column.place < std::min(names.size(), cells.size()) ? cells[column.place] : "";
    }

    // The name of the key column if the file lacks it. A row type reads its key first.
    std::optional<std::string> missingKey() const {
        // Only the first request is checked, as other columns may be absent on purpose. If no row
        // was read, nothing was asked and nothing is reported.
        return !asked.empty() && asked.front().place == names.size() ? std::optional{asked.front().name} : std::nullopt;
    }

private:
    struct Column {
        std::string name;
        std::size_t place = 0;
    };
    char separator;
    std::vector<std::string_view> names, cells;
    std::vector<Column> asked;
    std::size_t turn = 0;
};

// Needs no memory of places because pugixml looks attributes up by name. The name is copied into a
// string to end it with a zero, and an absent attribute gives an empty value.
class ElementCells final : public TableCells {
public:
    explicit ElementCells(pugi::xml_node element) : element(element) {}
    std::string_view operator[](std::string_view name) override {
        return name == elementName ? element.name() : element.attribute(std::string{name}.c_str()).value();
    }

private:
    pugi::xml_node element;
};

// Ignores comments, a byte order mark, CR before LF, and lines with nothing but separators.
void readLines(std::string_view path, std::string_view content, char separator, const Take& take) {
    // Left in, the mark would become part of the first column's name, and that column would never
    // be found.
    if (constexpr std::string_view mark = "\xEF\xBB\xBF"; content.starts_with(mark)) content.remove_prefix(mark.size());
    // Empty until the first line that isn't skipped, which is taken as the head. Comments may
    // therefore stand above the column names.
    std::optional<LineCells> cells;
    for (std::string_view line : splitText(content, '\n')) {
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (line.starts_with('#') || line.find_first_not_of(separator) == line.npos) continue;
        if (cells) {
            cells->standOn(line);
            take(*cells);
        } else {
            cells.emplace(line, separator);
        }
    }
    // Can be asked only after the rows, because it is their requests that tell which column is the
    // key.
    if (const auto key = cells ? cells->missingKey() : std::nullopt) filelog("config", "a table lacks the column " + *key, path);
}

void readElements(std::string_view path, const std::string& section, Bytes& content, const Take& take) {
    pugi::xml_document document;
    // Parses inside `content`, changing it, and the nodes point into it. It must therefore be
    // writable and outlive the document.
    if (const auto parsed = document.load_buffer_inplace(content.data(), content.size()); !parsed)
        return filelog("config", formatText("%s is damaged at byte %d", path, parsed.offset), parsed.description());
    const pugi::xml_node root = document.document_element();
    // The rows are the children of the root or of the section, not that element itself. An unknown
    // section is an empty node without children, so it gives no rows.
    for (const pugi::xml_node child : section.empty() ? root : root.child(section.c_str())) {
        ElementCells cells{child};
        if (child.type() == pugi::node_element) take(cells);
    }
}

// `rest` keeps the text from before the step. If the character read is U+FFFD but its own three
// bytes aren't there, it came from an invalid byte. The first such byte ends the check, so a file
// is logged once.
void checkUtf8(std::string_view text, std::string_view path) {
    constexpr std::string_view sign = "\uFFFD"; // stands for each invalid byte, but may also be in the text
    while (!text.empty())
        if (const std::string_view rest = text; takeCharacter(text) == U'\uFFFD' && !rest.starts_with(sign))
            return filelog("config", "a table's text isn't UTF-8", path);
}

// The usual ending wins. Otherwise the first file with the same name and another ending is taken,
// and if there is none, the usual path is returned so that the log can name it.
std::string pathOf(std::string_view name, std::string_view usualEnding) {
    const Folder& assets = Files::getme().assets;
    const std::string bare = formatText("assets/config/%s", name), usual = bare + std::string{usualEnding};
    if (!assets.exists(usual))
        for (const std::string& path : assets.list("assets/config/"))
            if (path.substr(0, path.rfind('.')) == bare) return path;
    return usual;
}
}

Json getObject(std::string_view name) {
    const std::string path = pathOf(name, ".txt");
    Json object;
    if (const auto content = Files::getme().assets.load(path)) {
        checkUtf8(asText(*content), path);
        guarded(path, [&] { object = Json::parse(asText(*content)); });
    } else {
        filelog("config", "a file is missing", path);
    }
    return object;
}

void readTableFile(std::string_view name, TableFormat format, const Take& take) {
    const Fields<'/'> parts{name};
    const std::string path = pathOf(parts[0], format == TableFormat::xml ? ".xml" : ".txt");
    auto content = Files::getme().assets.load(path);
    if (!content) return filelog("config", "a table is missing", path);
    // GB2312 text is left out because its bytes are generally not valid UTF-8.
    if (format != TableFormat::commas) checkUtf8(asText(*content), path);
    switch (format) {
    case TableFormat::tabs: return readLines(path, asText(*content), '\t', take);
    // The converted text is a temporary that lives until `readLines` returns, so the cells stay
    // valid for the callback.
    case TableFormat::commas: return readLines(path, fromGB2312(asText(*content)), ',', take);
    case TableFormat::xml: return readElements(path, parts[1], *content, take);
    }
}
