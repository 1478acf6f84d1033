/*
 * Loads the string table once and serves its entries as text, numbers, lists or JSON. The helpers
 * fetch an entry through `text`, so a missing one is logged there and reaches them as an empty
 * string.
 */
#include "engine/config/BdfManager.h"

#include "engine/config/TableFile.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"

// The cells are views into the file, so they are copied into the map. If two rows share section
// and index, the later one wins.
BdfManager::BdfManager() {
    readTableFile("string", TableFormat::tabs, [this](TableCells& row) {
        Section& section = sectionNamed(row["section"]);
        const int index = leadingInt(row["index"]);
        section[index] = row["text"];
    });
}

BdfManager::Section& BdfManager::sectionNamed(std::string_view name) {
    const auto section = sections.find(name);
    return section != sections.end() ? section->second : sections[std::string{name}];
}

// The lookup itself inserts the empty text, which is why the log entry comes only once. From then
// on `has` returns true for this index. References survive later insertions because the map's
// elements don't move.
const std::string& BdfManager::getGlobalString(std::string_view section, int index) {
    const auto [entry, missing] = sectionNamed(section).try_emplace(index);
    if (missing) filelog("config", "a text is missing", formatText("%s %d", section, index));
    return entry->second;
}

// `otherwise` stands in only for an empty entry; "0" gives 0.
int textNumber(std::string_view section, int index, int otherwise) {
    const std::string& entry = text(section, index);
    return entry.empty() ? otherwise : leadingInt(entry);
}

int optionalTextNumber(std::string_view section, int index) {
    return BdfManager::getme().has(section, index) ? textNumber(section, index) : 0;
}

std::vector<std::string> textList(std::string_view section, int index, char separator) {
    std::vector<std::string> list;
    for (const std::string_view part : splitText(text(section, index), separator))
        if (!part.empty()) list.emplace_back(part);
    return list;
}

std::vector<int> textNumbers(std::string_view section, int index, char separator) {
    std::vector<int> numbers;
    for (const std::string& part : textList(section, index, separator)) numbers.push_back(leadingInt(part));
    return numbers;
}

// Compares whole runs of digits as text. In "1,20" the runs are "1" and "20"; the last one ends at
// npos, which also ends the loop. "07" doesn't match 7, and a negative id matches nothing because
// a run has no sign.
bool textHoldsId(std::string_view section, int index, int id) {
    constexpr std::string_view digits = "0123456789";
    const std::string_view entry = text(section, index);
    const std::string wanted = std::to_string(id);
    for (std::size_t from, to = 0; (from = entry.find_first_of(digits, to)) != entry.npos;) {
        to = entry.find_first_not_of(digits, from);
        if (entry.substr(from, to - from) == wanted) return true;
    }
    return false;
}

// `value` is assigned only after parsing has succeeded, so it stays null otherwise.
Json textJson(std::string_view section, int index) {
    Json value;
    if (const std::string& entry = text(section, index); !entry.empty())
        guarded(formatText("reading the text %s %d as JSON", section, index), [&] { value = Json::parse(entry); });
    return value;
}
