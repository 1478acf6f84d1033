#pragma once

#include "display/DisplayObject.h"

#include <array>
#include <vector>

// Shows its children, the last on top.
class Container : public DisplayObject {
public:
    ~Container() override;

    void addChild(DisplayObject& child) { addChildAt(child, kids.size()); } // one that is here already moves to the top
    void addChildAt(DisplayObject& child, std::size_t index);
    void removeChild(DisplayObject& child);
    void removeChildren();
    const std::vector<DisplayObject*>& children() const { return kids; }
    template <class Less> void sortChildren(Less less) {
        std::ranges::stable_sort(kids, [&](const DisplayObject* a, const DisplayObject* b) { return less(*a, *b); });
    }

    // Outside its clip, in the container's own points, nothing is drawn or touched.
    std::optional<Rect> clipRect;
    std::optional<std::array<Point, 3>> clipTriangle;
    bool touchGroup = false; // takes its children's touches as its own

    Rect bounds() const override; // around all visible children
    int count() const override;

protected:
    void draw(Painter&, const Inherited&) const override;
    DisplayObject* hitOwn(Point own) override;

private:
    friend class DisplayObject;
    void letGo(DisplayObject& child);
    std::vector<DisplayObject*> kids;
};
