/*
 * Keeps a map's figures sorted by row, so that a binary search finds a row's members, and leaves
 * out surplus figures on crowded cells. Adding, removing, showing or hiding a member ends in
 * `thinOut` for its row, which marks members; `draw` then skips the marked ones.
 */
#include "game/map/DepthRows.h"

#include <ranges>
#include <utility>

namespace {
constexpr std::size_t roomyRow = 17; // a row with at most this many members draws them all

DepthRowMember& member(DisplayObject* child) { return static_cast<DepthRowMember&>(*child); }
}

void DepthRowMember::RemoveDrawCreature() {
    if (!rows) return;
    removeFromParent();
    std::exchange(rows, nullptr)->thinOut(standsOn.y);
}

void DepthRowMember::setVisible(bool on) {
    if (on == visible()) return;
    Container::setVisible(on);
    if (rows) rows->thinOut(standsOn.y);
}

void DepthRowMember::setCrowdedOut(bool now) {
    if (std::exchange(crowdedOut, now) != now) crowdedOutChanged(now);
}

DepthRows::~DepthRows() {
    // Members may outlive the layer, and their `RemoveDrawCreature` would otherwise call into it.
    for (DisplayObject* child : children()) member(child).rows = nullptr;
}

void DepthRows::add(DepthRowMember& newcomer, MapCell cell) {
    newcomer.RemoveDrawCreature();
    newcomer.rows = this;
    newcomer.standsOn = cell;
    // The end of the row's range keeps the children sorted and the newest last; for an empty row
    // it is the place where the row belongs.
    addChildAt(newcomer, std::size_t(std::to_address(membersOf(cell.y).end()) - children().data()));
    thinOut(cell.y);
}

std::span<DisplayObject* const> DepthRows::membersOf(int row) const {
    return std::ranges::equal_range(children(), row, {}, [](DisplayObject* child) { return member(child).standsOn.y; });
}

void DepthRows::thinOut(int row) {
    const auto members = membersOf(row);
    constexpr std::size_t counters = 64;                 // columns 64 apart share a counter, because no screen shows both
    std::array<std::array<int, counters>, 2> onColumn{}; // of invisible members, whose shadows may show, and of visible ones
    // Counts from the newest, so the oldest give way: with `mostOnACell` 3, five visible members
    // on one cell of an 18-member row lose their two oldest.
    for (DisplayObject* child : std::views::reverse(members)) {
        DepthRowMember& one = member(child);
        const int place = ++onColumn[one.visible()][std::size_t(one.standsOn.x) % counters];
        one.setCrowdedOut(members.size() > roomyRow && place > mostOnACell && !one.alwaysDrawn);
    }
}

void DepthRows::draw(Painter& painter, const Inherited& mine) const {
    for (DisplayObject* child : children())
        if (!member(child).crowdedOut) child->paint(painter, mine);
}
