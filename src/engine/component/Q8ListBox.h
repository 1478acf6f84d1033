#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "engine/component/SelectionFrame.h"

// A scrolling list. It stacks its rows end to end as they are added, removed or resized, and draws and hit-tests only those in
// view. `Rows` creates and owns the rows. A child that the layout puts into a list is never shown; it serves as the row template.
class Q8ListBox : public Q8TouchSheet {
public:
    std::string_view qualifiedName() const override { return "Q8ListBox"; }

    void addChild(DisplayObject& row) override; // appends a row
    // `at` is the first row's position and `pitch` the distance between rows; a pitch of 0 uses each row's own size. A vertical
    // list puts `columns` rows side by side. The list sets only the coordinate along its scrolling axis.
    void setRowPlaces(Point at, Point pitch, int columns = 1);
    Point extent() override;
    void refresh() override; // runs automatically before the next frame; call it to get row positions at once
    Signal<> listboxContextSize;

    void setchildnumberHeight(std::size_t row); // scrolls until that row is the first in view
    void setSelectRectEffect(bool);             // on desktops, draws a frame around the tapped row

protected:
    Style styleIn(const LayoutItem&) const override { return TOUCH_STYLE_VERTICAL; }
    void onBuilt() override { Clear(); }
    void onContentChanged() override;
    std::span<DisplayObject* const> inView() override;
    void onTouch(const Touch&) override;
    void frame(Q8Component& row); // moves the selection frame, if there is one, to this row

private:
    float Point::*axis() const { return getStyle() == TOUCH_STYLE_HORIZONTAL ? &Point::x : &Point::y; }
    void arrange();

    Point first, pitch;
    std::size_t columns = 1;
    std::unique_ptr<SelectionFrame> selectRectPanel; // a child of the selected row, but owned by the list

    bool arranged = true;
    Point covered;
    float longestRow = 0;
};
