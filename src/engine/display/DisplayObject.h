#pragma once

#include "engine/display/Painter.h"
#include "engine/runtime/Signal.h"

#include <optional>
#include <string_view>

class Container;
struct Touch;

// Anything that can be in the display tree. The tree owns nothing: whoever creates an object keeps it, and its destructor removes
// it from its parent.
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
    void stretchTo(float width, float height);                      // scales it to this size in its parent's points
    void setRotation(float radians) { turned = radians, settle(); } // clockwise, about the pivot
    void setPivot(Point p) { pivot = p, settle(); }                 // the point of its own space that lies at its position

    bool visible() const { return isVisible; }
    virtual void setVisible(bool on) { isVisible = on; }
    float alpha() const { return opacity; }
    void setAlpha(float alpha) { opacity = std::clamp(alpha, 0.f, 1.f); }
    void setGrey(bool on) { grey = on ? 255 : 0; } // its descendants too

    // Size in the object's own points, before its scale.
    virtual float width() const { return bounds().width; }
    virtual float height() const { return bounds().height; }
    virtual Rect bounds() const = 0; // in its own space

    bool touchable = true;                // false: touches pass through the object and its descendants
    bool useHandCursor = false;           // the mouse pointer is a hand over it and its descendants
    std::string_view name;                // a string literal, by which other classes identify it
    Signal<const Touch&> touched;         // touches of this object and of its descendants
    virtual void onTouch(const Touch&) {} // the object's own reaction, before the listeners'
    // The mouse wheel was turned over it, by so many notches to the right and down. Return false to pass it on to the parent.
    virtual bool onWheel(Point /*notches*/) { return false; }

    Container* parent() const { return above; }
    void removeFromParent();
    bool isWithin(const DisplayObject& ancestor) const; // also true for the object itself
    virtual void onParentChanged() {}

    Matrix matrix() const; // own space to the parent's
    Matrix toTop() const;  // own space to the topmost ancestor's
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
    bool plain = true; // neither scaled nor turned: its matrix only moves it
    std::uint8_t grey = 0;
    bool underTouch = false; // Touches holds a pointer to it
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
