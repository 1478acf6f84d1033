#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/itembox.h"

namespace instances {

// Eight runes as the triangular pieces of a wheel, each in a panel of its dialog.
class RuneWheel {
public:
    static constexpr std::size_t pieces = 8;
    RuneWheel(Q8Dialog&, const std::array<int, pieces>& panels);

    void show(std::span<const int> runeIds); // the pieces that are left over are emptied

private:
    std::vector<std::unique_ptr<itembox>> cells;
};

}
