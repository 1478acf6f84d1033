#pragma once

#include "engine/component/Q8Component.h"

#include <set>

namespace screencheck {

// A display object that is drawn, or would be if the player scrolled to it. Rectangles are in stage coordinates.
struct Shown {
    DisplayObject& object;
    Q8Component* control; // the object itself, or its nearest parent control
    Rect reach;           // content in this area is visible, or can be scrolled into view
    Rect visible;         // content in this area is visible now
    bool touchable;       // it and all its parents take touches
    bool scrolls;         // it is content of a sheet or of an edit box

    Rect onStage(Rect own) const { return object.toTop() * own; }
    bool isTappable() const;
};

// `top` and all below it, in the order of drawing.
std::vector<Shown> shownObjects(DisplayObject& top);
std::multiset<std::string> textsIn(DisplayObject& top);

// "LAYOUT#ID". A control made in code gets the name of its nearest ancestor from a layout, and a "+".
std::string nameOf(const Q8Component*);

// True if `onPurpose` of the control or of an ancestor contains this kind of fault.
bool isMeant(const Q8Component*, std::string_view kind);

// Finds a control again after its dialog or its list was built anew.
struct ControlKey {
    std::string name;
    int place = 0; // among the tappable controls of that name, from 0
    auto operator<=>(const ControlKey&) const = default;
};
using KeyedControls = std::vector<std::pair<ControlKey, Q8Component*>>;
KeyedControls tappableControls(DisplayObject& top);

}
