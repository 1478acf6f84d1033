/*
 * Writes a ranking into a list, adding or dropping rows until their number matches the lines, and
 * then rewriting each row's labels. Rows that remain are reused.
 */
#include "ui/widgets/ScoreBoard.h"

#include "engine/component/Q8Label.h"
#include "engine/display/Q8Filter.h"
#include "game/script/formats.h"

void ScoreBoard::show(std::span<const Line> lines) {
    while (rows.size() < lines.size()) addRow();
    rows.resize(lines.size());
    for (std::size_t i = 0; const Line& line : lines) {
        Row& row = rows[i++];
        const auto write = [&](int label, std::string_view words) {
            const std::string markup = escapeMarkup(words);
            // The words are escaped before the ink is applied, so the ink's own mark-up still
            // works.
            row.get<Q8Label>(label).setText(line.ink ? (*line.ink)(markup) : markup);
        };
        if (labels.place != 0) write(labels.place, line.place);
        write(labels.name, getRealName(line.name));
        write(labels.score, line.score);
    }
}

void ScoreBoard::addRow() {
    Row& row = rows.add();
    if (!labels.free) return row.get<Q8Label>(labels.score).setShrink(true);
    // Free labels grow with their text; otherwise the score shrinks to fit its fixed width.
    for (const int id : {labels.name, labels.score}) row.get<Q8Label>(id).growRight().setNativeFilter(Q8Filter::nameNativeFilter);
}
