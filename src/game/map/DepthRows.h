#pragma once

#include "engine/display/Container.h"
#include "game/path/MapCell.h"

class DepthRows;

// Something that stands on a cell. Members on rows further down the map are drawn over it. A creature's pictures are its children. Its owner sets its
// position. Only `RemoveDrawCreature` or its destruction may take it off its layer.
class DepthRowMember : public Container {
public:
    ~DepthRowMember() override { RemoveDrawCreature(); }
    void RemoveDrawCreature(); // needn't be called before `DepthRows::add` puts it on another layer

    // True while it isn't drawn because its cell is crowded: only the newest members there are drawn.
    bool isCrowdedOut() const { return crowdedOut; }
    Signal<bool> crowdedOutChanged; // for its shadow; a listener must not add or remove members

private:
    friend class DepthRows;
    void setCrowdedOut(bool);
    DepthRows* rows = nullptr;
    MapCell standsOn;
    bool crowdedOut = false;
};

// A layer of members, drawn row by row from the top of the map, and the newest of a row last. `add` puts a member in its place, so
// drawing needs no sorting.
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
