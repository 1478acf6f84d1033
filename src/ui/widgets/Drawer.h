#pragma once

#include "engine/component/Q8Component.h"
#include "engine/display/Tweens.h"

// A panel that slides between two places inside another panel, which clips it. It starts closed.
//
//     Drawer offers{get<Q8Panel>(157), get<Q8Panel>(300), {.open = {1, 284}, .closed = {1, 634}}};
//     get<Q8Button>(301).onTap([this] { offers.toggle(); });
class Drawer {
public:
    struct Way {
        Point open, closed;                                          // places in its parent
        Milliseconds opening = Glide::usual, closing = Glide::usual; // 0: without sliding
    };
    // The panel becomes a child of `housing`, if it isn't one already.
    Drawer(Q8Component& housing, Q8Component& panel, Way);
    Drawer(Q8Component& panel, Way); // the panel keeps its parent, which must clip it

    void open();
    void close();
    void toggle();
    bool isOpen() const { return wantedOpen; } // also true while it slides open
    void setOpenPlace(Point);

    std::function<bool()> mayOpen; // returns false to keep the panel closed, after telling the player why
    Signal<> opened;               // emitted before the panel moves
    Signal<> closed;               // emitted when the panel has reached its closed place

private:
    void slide(Point to, Milliseconds, std::function<void()> arrived = {});
    void excuseClipping();

    Q8Component& panel;
    Way way;
    const std::string layoutsPurpose = panel.onPurpose;
    Glide glide{panel};
    bool wantedOpen = false;
};
