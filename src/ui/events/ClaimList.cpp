#include "ui/events/ClaimList.h"

#include "game/script/orders.h"

namespace events {

ClaimList::ClaimList(Q8Dialog& dialog, Rules given)
    : rules(std::move(given)), shown(dialog.get<Q8Component>(rules.sheet), dialog.get<Q8Panel>(rules.row), rules.rowPlaces) {}

void ClaimList::show(std::vector<ClaimEntry> entries, const Fill& fill) {
    for (ClaimEntry& entry : entries) {
        if (entry.request.empty()) entry.request = rules.request;
        if (!entry.argument) entry.argument = toText(entry.key);
    }
    std::vector<const ClaimRow*> before; // the rows that are still on screen
    for (const ClaimRow& row : shown)
        if (!row.hasLeftScreen) before.push_back(&row);
    const auto placeOf = [&](const ClaimEntry& entry) {
        return std::ranges::find(before, std::tie(entry.request, entry.argument),
                                 [](const ClaimRow* row) { return std::tie(row->entry.request, row->entry.argument); });
    };
    sortClaims(entries, rules.order);
    std::ranges::stable_sort(entries, {}, placeOf);

    if (entries.empty() || placeOf(entries.front()) == before.end()) shown.restart();
    else shown.clear();
    for (const ClaimEntry& entry : entries) {
        ClaimRow& row = addRow(entry);
        if (fill) fill(row, entry);
    }
}

ClaimRow& ClaimList::addRow(const ClaimEntry& entry) {
    ClaimRow& row = shown.add();
    row.entry = entry;
    const auto mark = [&row](int id) { return id != 0 ? &row.get<Q8Component>(id) : nullptr; };
    row.button.emplace(row.get<Q8Button>(rules.button), rules.look, ClaimMarks{mark(rules.claimedMark), mark(rules.notYetMark)});
    row.button->show(entry.state);
    row.button->onTap([&row] { order(row.entry.request, *row.entry.argument); });

    row.cells.emplace(rules.cells != 0 ? row.get<Q8Component>(rules.cells) : row, rules.cellPlaces);
    row.cells->show(entry.rewards);
    return row;
}

}
