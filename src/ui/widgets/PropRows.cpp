/*
 * Fills a pool of rows, one for each listed property. A call hides all rows first and then shows
 * and fills as many as the list needs, adding a row only when the pool is too small, so a shorter
 * list leaves no stale rows.
 */
#include "ui/widgets/PropRows.h"

#include "engine/component/Q8Label.h"

namespace {

// "12", or "3-7" for a range.
std::string propRowText(items::PropRange entry, const auto& valueOf) {
    return toText(valueOf(entry.floor)) + (entry.ceil != 0 ? '-' + toText(valueOf(entry.ceil)) : "");
}

}

PropRows::PropRows(Q8Component& holder, Q8Component& pattern, Ids ids, RowPlaces places)
    : ids(ids), rows(holder, pattern, places) {}

void PropRows::show(const items::PropList& entries, const stItemEffect* now, const stItemEffect* next) {
    for (Row& row : rows) row.hide();
    if (!now) return;
    const auto value = [now](int index) { return items::getValue(*now, index); };
    // Dereferences `next`, so it may run only where `next` is set. Widening to i64 before
    // subtracting avoids int overflow, and a drop shows as 0.
    const auto increase = [&](int index) { return std::max<i64>(0, i64{items::getValue(*next, index)} - value(index)); };

    for (std::size_t i = 0; i < entries.size(); ++i) {
        Row& row = i < rows.size() ? rows[i] : rows.add();
        row.show();
        row.get<Q8Label>(ids.name).setText(items::getPropName(entries[i].floor));
        row.get<Q8Label>(ids.value).setText(propRowText(entries[i], value));
        row.get<Q8Panel>(ids.marker).setVisible(next != nullptr);
        row.get<Q8Label>(ids.increase).setVisible(next != nullptr);
        if (next) row.get<Q8Label>(ids.increase).setText(propRowText(entries[i], increase));
    }
}
