#include "ui/events/ClaimList.h"

namespace events {

ClaimList::ClaimList(Q8Dialog& dialog, Rules given)
    : rules(std::move(given)), shown(dialog.get<Q8Component>(rules.sheet), dialog.get<Q8Panel>(rules.row), rules.rowPlaces) {}

void ClaimList::show(std::vector<ClaimEntry> entries, const Fill& fill) {
    sortClaims(entries, rules.order);
    shown.clear();
    for (const ClaimEntry& entry : entries) {
        ClaimRow& row = addRow(entry);
        if (fill) fill(row, entry);
    }
}

ClaimRow& ClaimList::addRow(const ClaimEntry& entry) {
    ClaimRow& row = shown.add();
    const auto mark = [&row](int id) { return id != 0 ? &row.get<Q8Component>(id) : nullptr; };
    row.button.emplace(row.get<Q8Button>(rules.button), rules.look, ClaimMarks{mark(rules.claimedMark), mark(rules.notYetMark)});
    row.button->show(entry.state);
    row.button->onTap([&button = *row.button, name = entry.request.empty() ? rules.request : entry.request,
                       argument = entry.argument.value_or(toText(entry.key))] { button.asked.order(name, argument); });

    row.cells.emplace(rules.cells != 0 ? row.get<Q8Component>(rules.cells) : row, rules.cellPlaces);
    row.cells->show(entry.rewards);
    return row;
}

}
