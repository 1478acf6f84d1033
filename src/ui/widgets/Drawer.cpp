/*
 * Slides a panel between its open and its closed place. `wantedOpen` holds the goal and not the
 * position, so a `toggle` in the middle of a slide turns the panel round. `slide` does all later
 * moves, with or without animation.
 */
#include "ui/widgets/Drawer.h"

Drawer::Drawer(Q8Component& panel, Way way) : panel(panel), way(way) {
    panel.setLocation(Q8Component::free); // otherwise the layout's "location" would move it
    panel.setPosition(way.closed);
    excuseClipping();
}

Drawer::Drawer(Q8Component& housing, Q8Component& panel, Way way) : Drawer(panel, way) {
    housing.clipRect = Rect{0, 0, housing.width(), housing.height()};
    if (panel.host() != &housing) housing.addChild(panel);
}

void Drawer::open() {
    if (mayOpen && !mayOpen()) return;
    wantedOpen = true;
    panel.onPurpose = layoutsPurpose;
    opened();
    slide(way.open, way.opening);
}

void Drawer::close() {
    // Closing a closed drawer does nothing, so `closed` isn't emitted again.
    if (!std::exchange(wantedOpen, false)) return;
    excuseClipping();
    slide(way.closed, way.closing, [this] { closed(); });
}

void Drawer::toggle() {
    if (wantedOpen) close();
    else open();
}

void Drawer::setOpenPlace(Point place) {
    way.open = place;
    // A closed drawer only remembers the place for its next opening.
    if (wantedOpen) slide(place, way.opening);
}

void Drawer::slide(Point to, Milliseconds duration, std::function<void()> arrived) {
    if (duration > Milliseconds::zero()) return glide.moveto(to.x, to.y, duration, std::move(arrived));
    // Otherwise a slide still under way would carry the panel off again.
    glide.stop();
    panel.setPosition(to);
    if (arrived) arrived();
}

// For tools/screencheck: a closed drawer is out of sight on purpose.
void Drawer::excuseClipping() { panel.onPurpose = layoutsPurpose + " offstage cut"; }
