/*
 * Filters a fixed list of named rows by a typed fragment. A tap on the button strips the query of
 * white space, looks for it in each row's name and id joined into one text, and adds a label per
 * match to the list box.
 */
#include "ui/hud/console/NameSearch.h"

namespace hud {

std::string replaceAllSpaceChar(std::string_view text) {
    std::string packed = replaceAll(text, "\u3000", ""); // the space that Chinese input methods type
    std::erase_if(packed, [](unsigned char c) { return std::isspace(c); });
    return packed;
}

NameSearch::NameSearch(Q8Dialog& frame, Controls ids, std::vector<Entry> entries)
    : Page(frame), entries(std::move(entries)), query(get<Q8Edit>(ids.query)), idInput(get<Q8Edit>(ids.idInput)),
      list(get<Q8ListBox>(ids.list)) {
    list.setSelectRectEffect(true);
    get<Q8Button>(ids.button).onTap([this] { search(); });
}

// An entry that contains the query twice is listed twice.
void NameSearch::search() {
    const std::string wanted = replaceAllSpaceChar(query.text());
    // An empty text would match everywhere and never move the search loop below forward.
    if (wanted.empty()) return;
    results.clear();
    list.freshLocal();
    for (const Entry& entry : entries) {
        const std::string line = formatText("%s#I%d", entry.name, entry.id);
        // Goes on behind the whole match, so matches don't overlap: "aa" is found in "aaaa" twice,
        // at 0 and at 2.
        for (std::size_t at = line.find(wanted); at != line.npos; at = line.find(wanted, at + wanted.size()))
            addResult(line, entry.id);
    }
}

void NameSearch::addResult(const std::string& line, int id) {
    constexpr Point cellSize{280, 32};
    constexpr float fontSize = 22;
    Q8Label& cell = results.emplace_back();
    cell.setSize(cellSize.x, cellSize.y);
    cell.setFontsize(fontSize);
    cell.setHVAlign("left");
    cell.setTextColor(Colour{0xF0E6C8});
    cell.setPlainText(line);
    cell.onTap([this, id] { idInput.setText(toText(id)); });
    list.addChild(cell);
}

}
