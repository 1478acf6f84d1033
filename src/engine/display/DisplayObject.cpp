/*
 * Places an object in the display tree: it computes its matrix, converts points and bounds between
 * spaces, and passes touches down. Conversions between spaces go through the top of the tree, by
 * multiplying the matrices along the `above` chain.
 */
#include "engine/display/DisplayObject.h"

#include "engine/display/Container.h"
#include "engine/display/Touches.h"

DisplayObject::~DisplayObject() {
    if (underTouch)
        if (Touches* touches = Touches::live()) touches->forget(*this);
    // `letGo` is used instead of `removeChild` to leave out onParentChanged, which could no longer
    // reach the derived class.
    if (above) above->letGo(*this);
}

void DisplayObject::removeFromParent() {
    if (above) above->removeChild(*this);
}

bool DisplayObject::isWithin(const DisplayObject& ancestor) const {
    for (const DisplayObject* at = this; at; at = at->above)
        if (at == &ancestor) return true;
    return false;
}

void DisplayObject::stretchTo(float wide, float high) {
    const Point own{width(), height()};
    // A side without extent gets scale 1, which avoids a division by zero.
    setScale(own.x > 0 ? wide / own.x : 1, own.y > 0 ? high / own.y : 1);
}

Matrix DisplayObject::matrix() const {
    if (plain) return {1, 0, 0, 1, place.x, place.y};
    const float sin = turned == 0 ? 0 : std::sin(turned), cos = turned == 0 ? 1 : std::cos(turned);
    Matrix m{cos * scaled.x, sin * scaled.x, -sin * scaled.y, cos * scaled.y, 0, 0};
    // Moves the pivot onto `place`. With scale 2, pivot (10, 0) and place (100, 50), the shift is
    // (20, 0) and tx becomes 80, so the pivot lands at 80 + 20 = 100.
    const Point shift = m * pivot;
    m.tx = place.x - shift.x;
    m.ty = place.y - shift.y;
    return m;
}

Matrix DisplayObject::toTop() const {
    Matrix m = matrix();
    for (const DisplayObject* at = above; at; at = at->above) m = at->matrix() * m;
    return m;
}

Point DisplayObject::toGlobal(Point own) const { return toTop() * own; }
Point DisplayObject::toLocal(Point global) const { return toTop().inverse() * global; }
Rect DisplayObject::boundsIn(const DisplayObject& space) const { return space.toTop().inverse() * toTop() * bounds(); }

DisplayObject* DisplayObject::hit(Point inParent) {
    if (!isVisible || !touchable) return nullptr;
    // Without scale, rotation or pivot, subtracting the position equals the inverse matrix and is
    // cheaper.
    return hitOwn(plain ? inParent - place : matrix().inverse() * inParent);
}
