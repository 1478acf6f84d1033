/*
 * Updates a list of claim rows in place. `show` completes and sorts the entries, keeps the rows
 * that still have one, removes the others and adds rows for new entries. A tap orders from the
 * entry its row holds at that moment.
 */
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
    if (!shown.empty() && shown.front().hasLeftScreen) shown.restart();
    const auto rowOf = [&](const ClaimEntry& entry) {
        return std::ranges::find_if(shown, [&](const ClaimRow& row) { return row.isFor(entry); }).at;
    };
    sortClaims(entries, rules.order);
    // Entries already shown keep their rows' order; new ones have no row, so they go last, in the
    // sorted order.
    std::ranges::stable_sort(entries, {}, rowOf);

    if (entries.empty() || rowOf(entries.front()) == shown.end().at) shown.restart();
    // With rows A, B, C and entries B, D, row A is removed, B kept, C removed and D appended.
    for (std::size_t i = 0; i < entries.size(); ++i) {
        while (i < shown.size() && !shown[i].isFor(entries[i])) shown.remove(shown[i]);
        ClaimRow& row = i < shown.size() ? shown[i] : addRow();
        row.entry = entries[i];
        row.button->show(row.entry.state);
        row.cells->show(row.entry.rewards);
        if (fill) fill(row, row.entry);
    }
    shown.resize(entries.size());
}

ClaimRow& ClaimList::addRow() {
    ClaimRow& row = shown.add();
    const auto mark = [&row](int id) { return id != 0 ? &row.get<Q8Component>(id) : nullptr; };
    row.button.emplace(row.get<Q8Button>(rules.button), rules.look, ClaimMarks{mark(rules.claimedMark), mark(rules.notYetMark)});
    row.button->onTap([&row] { order(row.entry.request, *row.entry.argument); });
    row.cells.emplace(rules.cells != 0 ? row.get<Q8Component>(rules.cells) : row, rules.cellPlaces);
    return row;
}

}
