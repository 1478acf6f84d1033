#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/itembox.h"

namespace instances {

// Shows eight runes as the pieces of a wheel.
class RuneWheel {
public:
    static constexpr std::size_t pieces = 8;
    RuneWheel(Q8Dialog&, const std::array<int, pieces>& panels);

    void show(std::span<const int> runeIds); // empties the remaining pieces

private:
    std::vector<std::unique_ptr<itembox>> cells;
};

}
