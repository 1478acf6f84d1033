#pragma once

#include "engine/display/Painter.h"
#include "engine/runtime/Signal.h"

#include <optional>
#include <string_view>

class Container;
struct Touch;

// An object in the display tree. The tree doesn't own it. When the object is destroyed, it removes itself from the tree.
class DisplayObject {
public:
    DisplayObject() = default;
    DisplayObject(const DisplayObject&) = delete;
    DisplayObject& operator=(const DisplayObject&) = delete;
    virtual ~DisplayObject();

    float x() const { return place.x; }
    float y() const { return place.y; }
    Point position() const { return place; }
    virtual void setPosition(float x, float y) { place = {x, y}; }
    void setPosition(Point p) { setPosition(p.x, p.y); }
    void setX(float x) { setPosition(x, place.y); }
    void setY(float y) { setPosition(place.x, y); }

    Point scale() const { return scaled; }
    float rotation() const { return turned; }
    void setScale(float x, float y) { scaled = {x, y}, settle(); }
    void setScale(float both) { setScale(both, both); }
    void stretchTo(float width, float height);                      // scales it to this size in its parent's coordinates
    void setRotation(float radians) { turned = radians, settle(); } // clockwise, about the pivot
    void setPivot(Point p) { pivot = p, settle(); }                 // the point of the object that lies at `position`

    bool visible() const { return isVisible; }
    virtual void setVisible(bool on) { isVisible = on; }
    float alpha() const { return opacity; }
    void setAlpha(float alpha) { opacity = std::clamp(alpha, 0.f, 1.f); }
    void setGrey(bool on) { grey = on ? 255 : 0; } // also its descendants

    // Size in the object's own points, before its scale.
    virtual float width() const { return bounds().width; }
    virtual float height() const { return bounds().height; }
    virtual Rect bounds() const = 0; // in the object's own coordinates

    bool touchable = true;                // false: touches pass through the object and its descendants
    bool useHandCursor = false;           // the mouse pointer is a hand over it and its descendants
    std::string_view name;                // must be a string literal, because it isn't copied
    Signal<const Touch&> touched;         // touches of this object and of its descendants
    virtual void onTouch(const Touch&) {} // runs before the listeners of `touched`
    // Called when the player turns the mouse wheel over it, with how far to scroll right and down. Return false to pass the event
    // to the parent.
    virtual bool onWheel(Point /*notches*/) { return false; }

    Container* parent() const { return above; }
    void removeFromParent();
    bool isWithin(const DisplayObject& ancestor) const; // also true for the object itself
    virtual void onParentChanged() {}

    Matrix matrix() const; // from the object's space to its parent's
    Matrix toTop() const;  // the matrices of the object and all its ancestors combined
    Point toGlobal(Point) const;
    Point toLocal(Point global) const;
    Rect boundsIn(const DisplayObject& space) const;

    void paint(Painter&, const Inherited& parent) const;
    // The topmost object that takes a touch at this point of the parent's space, or null.
    DisplayObject* hit(Point inParent);
    virtual int objectCount() const { return 1; } // this object and all its descendants

protected:
    virtual void draw(Painter&, const Inherited& mine) const = 0;
    virtual DisplayObject* hitOwn(Point own) { return bounds().contains(own) ? this : nullptr; }

private:
    friend class Container;
    friend class Touches;
    void settle() { plain = scaled == Point{1, 1} && turned == 0 && pivot == Point{}; }

    Container* above = nullptr;
    Point place, scaled{1, 1}, pivot;
    float turned = 0, opacity = 1;
    bool isVisible = true;
    bool plain = true; // it has no scale, rotation or pivot
    std::uint8_t grey = 0;
    bool underTouch = false; // Touches may hold a pointer to it
};

inline void DisplayObject::paint(Painter& painter, const Inherited& parent) const {
    if (!isVisible || opacity <= 0) return;
    Inherited mine{parent.matrix, parent.alpha * opacity, std::max(parent.grey, grey)};
    if (plain) [[likely]] {
        const Matrix& m = parent.matrix;
        mine.matrix.tx = m.a * place.x + m.c * place.y + m.tx;
        mine.matrix.ty = m.b * place.x + m.d * place.y + m.ty;
    } else {
        mine.matrix = parent.matrix * matrix();
    }
    draw(painter, mine);
}
