/*
 * Computes grid positions for rows and passes the layout on to a list box.
 */
#include "engine/component/Rows.h"

#include "engine/component/Q8ListBox.h"

Point RowPlaces::of(std::size_t index, const Q8Component& pattern) const {
    const auto across = std::size_t(std::max(columns, 1));
    // With 3 columns, index 7 is in column 1 of row 2, counted from 0; a pitch of 50 by 60 adds
    // (50, 120).
    return at + Point{float(index % across) * (pitch.x > 0 ? pitch.x : pattern.width()),
                      float(index / across) * (pitch.y > 0 ? pitch.y : pattern.height())};
}

bool RowPlaces::settle(Q8Component& parent, const Q8Component& pattern) {
    auto* list = dynamic_cast<Q8ListBox*>(&parent);
    if (std::isnan(at.x)) at.x = list || columns > 1 ? 0 : pattern.x();
    if (list) list->setRowPlaces(at, pitch, columns);
    return list;
}

void scrollToTop(Q8Component& parent) {
    if (auto* sheet = dynamic_cast<Q8TouchSheet*>(&parent)) sheet->freshLocal();
}
