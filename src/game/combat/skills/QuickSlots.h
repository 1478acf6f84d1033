#pragma once

#include "game/combat/skills/records.h"
#include "game/creatures/roleModels.h"

#include <array>
#include <optional>
#include <set>

namespace combat {

// What a row of the skill ring holds. The ring is the HUD's circle of skill buttons, and each button is a row.
struct Slot {
    enum Kind { empty, skill, item };
    Kind kind = empty;
    int id = 0; // the skill's id, or the item's base id

    bool operator==(const Slot&) const = default;
};

struct RingRows {
    static constexpr int rows = 8;

protected:
    std::array<Slot, rows> slots;
    std::array<int, rows> awaited{}; // the skill that was requested for the row and hasn't been answered; 0: none
};

// The rows of the skill ring. `set` and `clear` only send a request, and return false if nothing was sent. The row changes with
// the server's reply. Several rows may hold the same skill.
class QuickSlots : public Told<RingRows>, public One<QuickSlots, Lifetime::role> {
public:
    static void listenToServer();
    QuickSlots();

    Slot at(int row) const { return isRow(row) ? slots[std::size_t(row)] : Slot{}; }
    Signal<int /*row*/> changed;
    Signal<int /*row*/> refused; // the server has refused a request, and the row is unchanged

    bool set(int row, Slot);
    void clear(int row) const { clear(row, at(row)); }
    bool clear(int row, Slot held) const; // `held`: what the screen shows in this row

    // Requests the first row without a skill, which may hold an item, and returns it.
    std::optional<int> add(int newSkill);
    void addAgain(int skill); // if the connection was lost before the server had answered `add`, and no row has the skill

private:
    static bool isRow(int row) { return row >= 0 && row < rows; }
    void onSet(const AvatarSetSkillShortCutsEnDeCoder&);
    void onCleared(const AvatarDelSkillShortCutsEnDeCoder&);
    void put(int row, Slot);

    std::set<int> unanswered; // the skills of `add`
    Scope scope;
};

}
