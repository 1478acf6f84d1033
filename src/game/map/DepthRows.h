#pragma once

#include "engine/display/Container.h"
#include "game/path/MapCell.h"

class DepthRows;

// Something that stands on a cell, such as a creature's figure. Its owner sets its position. Remove it only with
// `RemoveDrawCreature` or by destroying it.
class DepthRowMember : public Container {
public:
    ~DepthRowMember() override { RemoveDrawCreature(); }
    void RemoveDrawCreature();
    void setVisible(bool) override; // an invisible member crowds out no visible one

    // True while it isn't drawn, because too many members stand on its cell.
    bool isCrowdedOut() const { return crowdedOut; }
    Signal<bool> crowdedOutChanged; // a listener must not add, remove, show or hide members
    bool alwaysDrawn = false;       // is never crowded out; set it before the member is added

private:
    friend class DepthRows;
    void setCrowdedOut(bool);
    DepthRows* rows = nullptr;
    MapCell standsOn;
    bool crowdedOut = false;
};

// A layer of members, drawn row by row from the top of the map, and within a row the newest last.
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

    int mostOnACell; // ignored in rows with few members
};
