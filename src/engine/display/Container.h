#pragma once

#include "engine/display/DisplayObject.h"

#include <array>
#include <vector>

// Draws its children in order: later ones cover earlier ones.
class Container : public DisplayObject {
public:
    ~Container() override;

    void addChild(DisplayObject& child) { addChildAt(child, kids.size()); } // a child that is already here moves to the top
    void addChildAt(DisplayObject& child, std::size_t index);
    void removeChild(DisplayObject& child);
    void removeChildren();
    const std::vector<DisplayObject*>& children() const { return kids; }
    // Keeps the order of equal children. Fast if they are nearly sorted.
    template <class Less> void sortChildren(Less less) {
        const auto before = [&](const DisplayObject* a, const DisplayObject* b) { return less(*a, *b); };
        for (auto at = kids.begin(); at != kids.end(); ++at)
            if (at != kids.begin() && before(*at, at[-1]))
                std::rotate(std::upper_bound(kids.begin(), at, *at, before), at, at + 1);
    }

    // Children are drawn and touched only inside these areas, in the container's coordinates.
    std::optional<Rect> clipRect;
    std::optional<std::array<Point, 3>> clipTriangle;
    // A halo around the children. It draws them many times, so use it only for few objects.
    std::optional<Colour> glow;
    bool touchGroup = false; // a touch on a child counts as a touch on this container

    Rect bounds() const override; // around all visible children
    int objectCount() const override;

protected:
    void draw(Painter&, const Inherited&) const override;
    DisplayObject* hitOwn(Point own) override;
    virtual void onChildrenChanged() {} // called after a child was added or removed, also by the child's destructor

private:
    friend class DisplayObject;
    void drawChildren(Painter&, const Inherited&) const;
    void letGo(DisplayObject& child);
    std::vector<DisplayObject*> kids;
};
