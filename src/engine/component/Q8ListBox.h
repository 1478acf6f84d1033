#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "engine/component/SelectionFrame.h"

// A sheet whose content is rows, which it keeps end to end as they come, go and grow. However many there are, only those in view are
// drawn and touched. `Rows` makes and owns them; what a layout puts into a list is never shown, and serves as their template.
class Q8ListBox : public Q8TouchSheet {
public:
    std::string_view qualifiedName() const override { return "Q8ListBox"; }

    void addChild(DisplayObject& row) override; // at the end
    // Along the list the first row stands at `at`, and each `pitch` after the one before; with 0, right behind it. `columns` rows of
    // a vertical list share a line. Across the list a row stays where it was put.
    void setRowPlaces(Point at, Point pitch, int columns = 1);
    Point extent() override;
    void refresh() override; // comes by itself before the next picture; for those who need the rows' places now
    Signal<> listboxContextSize;

    void setchildnumberHeight(std::size_t row); // scrolls that row to the start
    void setSelectRectEffect(bool);             // on desktops a frame goes to the row that was tapped

protected:
    Style styleIn(const LayoutItem&) const override { return TOUCH_STYLE_VERTICAL; }
    void onBuilt() override { Clear(); }
    void onContentChanged() override;
    std::span<DisplayObject* const> inView() override;
    void onTouch(const Touch&) override;
    void frame(Q8Component& row); // where the list has a selection frame

private:
    float Point::*axis() const { return getStyle() == TOUCH_STYLE_HORIZONTAL ? &Point::x : &Point::y; }
    void arrange();

    Point first, pitch;
    std::size_t columns = 1;
    std::unique_ptr<SelectionFrame> selectRectPanel; // a guest of its row: it outlives it

    bool arranged = true;
    Point covered;
    float longestRow = 0;
};
