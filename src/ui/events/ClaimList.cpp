#include "ui/events/ClaimList.h"

namespace events {

ClaimList::ClaimList(Q8Dialog& dialog, Rules given)
    : rules(std::move(given)), shown(dialog.get<Q8Component>(rules.sheet), dialog.get<Q8Panel>(rules.row), rules.rowPlaces) {}

void ClaimList::show(std::vector<ClaimEntry> entries, const Fill& fill) {
    std::vector<ClaimRow::Claim> inPlace;
    for (const ClaimRow& row : shown)
        if (!row.hasLeftScreen) inPlace.push_back(row.claim);
    const auto placeOf = [&](const ClaimEntry& entry) { return std::ranges::find(inPlace, claimOf(entry)); };
    sortClaims(entries, rules.order);
    std::ranges::stable_sort(entries, {}, placeOf);

    if (entries.empty() || placeOf(entries.front()) == inPlace.end()) shown.restart();
    else shown.clear();
    for (const ClaimEntry& entry : entries) {
        ClaimRow& row = addRow(entry);
        if (fill) fill(row, entry);
    }
}

ClaimRow::Claim ClaimList::claimOf(const ClaimEntry& entry) const {
    return {entry.request.empty() ? rules.request : entry.request, entry.argument.value_or(toText(entry.key))};
}

ClaimRow& ClaimList::addRow(const ClaimEntry& entry) {
    ClaimRow& row = shown.add();
    row.claim = claimOf(entry);
    const auto mark = [&row](int id) { return id != 0 ? &row.get<Q8Component>(id) : nullptr; };
    row.button.emplace(row.get<Q8Button>(rules.button), rules.look, ClaimMarks{mark(rules.claimedMark), mark(rules.notYetMark)});
    row.button->show(entry.state);
    row.button->onTap([&row] { row.button->asked.order(row.claim.request, row.claim.argument); });

    row.cells.emplace(rules.cells != 0 ? row.get<Q8Component>(rules.cells) : row, rules.cellPlaces);
    row.cells->show(entry.rewards);
    return row;
}

}
