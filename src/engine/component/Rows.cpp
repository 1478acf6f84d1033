#include "engine/component/Rows.h"

#include "engine/component/Q8ListBox.h"

Row::Row(const Q8Component& pattern) {
    ID = pattern.ID;
    if (!pattern.item) return; // a stand-in
    setAtlases(pattern.source);
    read(*pattern.item);
    setLocation(free);
    table.build(pattern.layout, *pattern.item, pattern.source, *this);
    table.each([](Q8Component& control) {
        if (control.item->integer("visible") == 1) control.show();
    });
}

// Its own controls and the rows in them only: a guest, a selection frame for instance, lives on elsewhere.
void Row::silence() {
    const auto quiet = [](Q8Component& control) {
        control.end();
        control.eachControl([](Q8Component& inner) {
            if (dynamic_cast<Row*>(&inner)) inner.silence();
        });
    };
    quiet(*this);
    table.each(quiet);
}

Point RowPlaces::of(std::size_t index, const Q8Component& pattern) const {
    const auto across = std::size_t(std::max(columns, 1));
    return at + Point{float(index % across) * (pitch.x > 0 ? pitch.x : pattern.width()),
                      float(index / across) * (pitch.y > 0 ? pitch.y : pattern.height())};
}

bool RowPlaces::handTo(Q8Component& parent) const {
    auto* list = dynamic_cast<Q8ListBox*>(&parent);
    if (list) list->setRowPlaces(at, pitch, columns);
    return list;
}
