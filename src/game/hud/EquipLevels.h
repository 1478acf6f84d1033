#pragma once

#include <array>
#include <optional>
#include <span>

namespace hud {

// The levels that one wearer's equipment positions have reached in the forge. An unknown position or step reads as 0.
class EquipLevels {
public:
    static constexpr int positions = 10, steps = 6;
    static constexpr int locked = -1; // a step that opens when those before it are high enough

    int getStrenLvl(int pos) const;
    std::span<const int, positions> strenLvls() const { return strengthening; }
    void setStrenLvl(int pos, int level);

    // Steps count from 1. A locked one reads as 0, or with `isReal` as `locked`.
    int getSoulStoneSubPosLvl(int pos, int subPos, bool isReal = false) const;
    int getSoulStonePosLvl(int pos) const; // the sum of its steps
    int getTotalStoneSoulLvl() const;
    using Stones = std::array<int, steps>;
    void setSoulStones(int pos, Stones);
    void setSoulStone(int pos, int subPos, int level); // ignored until `setSoulStones` was called for the position

    static bool isPosition(int pos) { return pos >= 0 && pos < positions; }

private:
    std::array<int, positions> strengthening{};
    std::array<std::optional<Stones>, positions> stones;
};

}
