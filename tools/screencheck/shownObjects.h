#pragma once

#include "engine/component/Q8Component.h"

namespace screencheck {

// A display object that is drawn, or would be if the player scrolled to it. Rectangles are on the stage.
struct Shown {
    DisplayObject& object;
    Q8Component* control; // the object itself, or the nearest control above it
    Rect reach;           // the part that scrolling can bring into view
    Rect visible;         // the part that shows now
    bool touchable;       // it and all its parents take touches
    bool scrolls;         // it is content of a sheet or of an edit box

    Rect onStage(Rect own) const { return object.toTop() * own; }
    bool isTappable() const;
};

// `top` and all below it, in the order of drawing.
std::vector<Shown> shownObjects(DisplayObject& top);

// "LAYOUT#ID"; for a control that was made in code, that of the nearest one from a layout and a "+".
std::string nameOf(const Q8Component*);

// Whether the layout says at the control, or above it, that this kind of fault is on purpose.
bool isMeant(const Q8Component*, std::string_view kind);

// Finds a control again after its dialog or its list was built anew.
struct ControlKey {
    std::string name;
    int place = 0; // among the shown controls of that name, from 0
    auto operator<=>(const ControlKey&) const = default;
};
using KeyedControls = std::vector<std::pair<ControlKey, Q8Component*>>;
KeyedControls tappableControls(DisplayObject& top);

}
