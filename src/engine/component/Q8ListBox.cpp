/*
 * Places the rows along the scrolling axis and finds those in view. A change to the rows only
 * clears `arranged`; `arrange` does the work once, when a position or the extent is next needed.
 * It also leaves `covered` for the scroll range and `longestRow` for the search in `inView`.
 */
#include "engine/component/Q8ListBox.h"

#include "engine/runtime/SystemUtil.h"

void Q8ListBox::addChild(DisplayObject& row) {
    // A row that is already in the list has its listener, so adding it again must not connect a
    // second one.
    if (auto* control = dynamic_cast<Q8Component*>(&row); control && row.parent() != &getContents())
        listen(control->resized, [this] { onContentChanged(); });
    Q8TouchSheet::addChild(row);
}

void Q8ListBox::setRowPlaces(Point at, Point step, int across) {
    first = at;
    pitch = step;
    columns = std::size_t(std::max(across, 1));
    onContentChanged();
}

void Q8ListBox::onContentChanged() {
    arranged = false;
    Q8TouchSheet::onContentChanged();
}

void Q8ListBox::arrange() {
    if (std::exchange(arranged, true)) return;
    const auto along = axis();
    const std::size_t inLine = along == &Point::y ? columns : 1;
    covered = {};
    longestRow = 0;
    float line = 0, next = first.*along;
    for (std::size_t index = 0; DisplayObject * row : getContents().children()) {
        // With 3 columns, rows 0 to 2 share a line, and row 3 starts at `next`, the furthest end
        // so far. A horizontal list has one row to a line.
        if (index++ % inLine == 0) line = next;
        const Point size{row->width(), row->height()};
        Point place = row->position();
        place.*along = line;
        row->setPosition(place);
        next = std::max(next, line + (pitch.*along > 0 ? pitch.*along : size.*along));
        longestRow = std::max(longestRow, size.*along);
        covered = {std::max(covered.x, place.x + size.x), std::max(covered.y, place.y + size.y)};
    }
    covered.*along = std::max(covered.*along, next);
}

Point Q8ListBox::extent() {
    arrange();
    return covered;
}

void Q8ListBox::refresh() {
    arrange();
    Q8TouchSheet::refresh();
    listboxContextSize();
}

std::span<DisplayObject* const> Q8ListBox::inView() {
    constexpr float overhang = 20; // badges and glows extend beyond their rows
    arrange();
    const auto along = axis();
    const auto start = [along](const DisplayObject* row) { return row->position().*along; };
    const float from = -(offset().*along), to = from + Point{width(), height()}.*along;
    const auto& rows = getContents().children();
    // Rows are ordered by their start, which allows a binary search. A row that starts before the
    // view may still reach into it, hence `longestRow`: for a view from 500 to 1100 and rows up to
    // 60 long, starts from 420 to 1120 are taken.
    return {std::ranges::lower_bound(rows, from - longestRow - overhang, {}, start),
            std::ranges::upper_bound(rows, to + overhang, {}, start)};
}

void Q8ListBox::setchildnumberHeight(std::size_t row) {
    arrange();
    const auto& rows = getContents().children();
    // Offsets are negative when scrolled: with `first` at 0, a row at 300 gives -300.
    if (row < rows.size()) scrollTo(first - rows[row]->position());
    else ScrollToEnd();
}

void Q8ListBox::setSelectRectEffect(bool on) { selectRectPanel = on ? std::make_unique<SelectionFrame>() : nullptr; }

void Q8ListBox::onTouch(const Touch& touch) {
    Q8TouchSheet::onTouch(touch);
    if (!selectRectPanel || !SystemUtil::isWindows() || !wasTap(touch)) return;
    for (DisplayObject* row : inView())
        if (auto* control = dynamic_cast<Q8Component*>(row); control && control->bounds().contains(touch.in(*control)))
            return frame(*control);
}

void Q8ListBox::frame(Q8Component& row) {
    if (selectRectPanel) selectRectPanel->surround(row);
}
