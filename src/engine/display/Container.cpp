/*
 * Keeps an ordered list of children that it doesn't own, and draws, measures and touch-tests them
 * through that list. The list and each child's `above` pointer describe the same link, so both
 * change together, and `letGo` is the shared step for undoing it. Drawing runs from first to last
 * and touch-testing from last to first, so the object on top is also the first to get a touch.
 */
#include "engine/display/Container.h"

#include <cassert>
#include <ranges>

Container::~Container() {
    // The children may outlive the container. With a stale pointer, their destructors would call
    // `letGo` on a dead object.
    for (DisplayObject* child : kids) child->above = nullptr;
}

void Container::letGo(DisplayObject& child) {
    kids.erase(std::ranges::find(kids, &child));
    child.above = nullptr;
    onChildrenChanged();
}

void Container::addChildAt(DisplayObject& child, std::size_t index) {
    assert(!isWithin(child));
    const bool moved = child.above != this;
    // This also runs if the child is already here, so `index` counts positions after its removal.
    // With three children, addChild passes 3, the removal leaves two, and the clamp below turns 3
    // into 2, the top.
    if (child.above) child.above->letGo(child);
    kids.insert(kids.begin() + std::ptrdiff_t(std::min(index, kids.size())), &child);
    child.above = this;
    onChildrenChanged();
    // Comes last, when the list and the pointer agree again. A move within the same container
    // doesn't count as a new parent.
    if (moved) child.onParentChanged();
}

void Container::removeChild(DisplayObject& child) {
    if (child.above != this) return;
    letGo(child);
    child.onParentChanged();
}

void Container::removeChildren() {
    while (!kids.empty()) removeChild(*kids.back());
}

Rect Container::bounds() const {
    Rect all;
    for (const DisplayObject* child : kids)
        if (child->visible()) all = all.around(child->matrix() * child->bounds());
    return all;
}

int Container::objectCount() const {
    int all = 1;
    for (const DisplayObject* child : kids) all += child->objectCount();
    return all;
}

void Container::draw(Painter& painter, const Inherited& mine) const {
    if (!clipRect && !clipTriangle) return drawChildren(painter, mine);
    // Only the clip from before the first call is kept, so the one `restore` at the end undoes
    // both areas.
    const Painter::Clip before = clipRect ? painter.clip(mine.matrix, *clipRect) : painter.clip(mine.matrix, *clipTriangle);
    if (clipRect && clipTriangle) painter.clip(mine.matrix, *clipTriangle);
    drawChildren(painter, mine);
    painter.restore(before);
}

void Container::drawChildren(Painter& painter, const Inherited& mine) const {
    constexpr float glowRadius = 8;
    // The quads from this index on belong to the children, and the glow applies to them alone.
    const std::size_t first = painter.quads().size();
    for (const DisplayObject* child : kids) child->paint(painter, mine);
    if (glow) painter.glow(first, *glow, glowRadius * std::hypot(mine.matrix.a, mine.matrix.b));
}

namespace {
bool inTriangle(const std::array<Point, 3>& t, Point p) {
    // The sign tells on which side of the edge the point lies. Accepting all-positive and
    // all-negative results makes the test work for both winding orders, and a point on an edge
    // counts as inside.
    const auto side = [&](Point a, Point b) { return (b.x - a.x) * (p.y - a.y) - (b.y - a.y) * (p.x - a.x); };
    const float a = side(t[0], t[1]), b = side(t[1], t[2]), c = side(t[2], t[0]);
    return (a >= 0 && b >= 0 && c >= 0) || (a <= 0 && b <= 0 && c <= 0);
}
}

DisplayObject* Container::hitOwn(Point own) {
    if (clipRect && !clipRect->contains(own)) return nullptr;
    if (clipTriangle && !inTriangle(*clipTriangle, own)) return nullptr;
    for (DisplayObject* child : std::views::reverse(kids))
        if (DisplayObject* found = child->hit(own)) return touchGroup ? this : found;
    return nullptr;
}
