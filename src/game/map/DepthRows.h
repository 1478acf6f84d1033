#pragma once

#include "engine/display/Container.h"
#include "game/path/MapCell.h"

class DepthRows;

// What stands on a cell and is covered by those on lower rows: a creature's pictures are its children. Its position is its owner's
// to set. It leaves its layer by `RemoveDrawCreature` or by its end, and in no other way.
class DepthRowMember : public Container {
public:
    ~DepthRowMember() override { RemoveDrawCreature(); }
    void RemoveDrawCreature(); // not needed before it is added elsewhere

    // In a heap of creatures on one cell those who came first are not drawn, for as long as the heap lasts.
    bool isCrowdedOut() const { return crowdedOut; }
    Signal<bool> crowdedOutChanged; // for its shadow; a listener must not add or remove members

private:
    friend class DepthRows;
    void setCrowdedOut(bool);
    DepthRows* rows = nullptr;
    MapCell standsOn;
    bool crowdedOut = false;
};

// A layer of members, drawn row by row from the top of the map, and in a row the newest last. A member is put in its place when it
// comes to a cell, so a frame sorts nothing, and nothing is allocated once the layer has been as full.
class DepthRows final : private Container {
public:
    explicit DepthRows(int mostOnACell) : mostOnACell(mostOnACell) {}
    ~DepthRows() override;
    DisplayObject& layer() { return *this; }
    using Container::children;

    void add(DepthRowMember&, MapCell);

private:
    friend class DepthRowMember;
    void draw(Painter&, const Inherited&) const override;
    void thinOut(int row);
    std::span<DisplayObject* const> membersOf(int row) const;

    int mostOnACell; // in a crowded row
};
