#pragma once

#include "engine/runtime/Scope.h"
#include "game/items/stItem.h"

#include <optional>

namespace items {

// Somebody who wears equipment: the player, or its hero of one job. The cell's arrows, the better-equipment hint, wearing and
// recycling all compare through this, each by its own rule.
struct Wearer {
    static Wearer player();
    static Wearer hero(int job); // all three have the current hero's levels

    int job = 0, sex = 0;
    int level = 0, rebirths = 0;
    int firstPosition = 0; // where it wears subtype 0

    bool isHero() const { return firstPosition != 0; }

    bool suits(const stItemBase&) const;   // job and sex fit
    bool reaches(const stItemBase&) const; // level and rebirths suffice
    bool isCanPutOn(const stItemBase& row) const { return suits(row) && reaches(row); }

    // A position where an item would go, and what is worn there.
    struct Slot {
        int position = 0;
        const stItem* worn = nullptr;
        int score = 0; // the score of `worn` for this wearer's job

        bool isBeatenBy(int otherScore) const { return !worn || score < otherScore; }
    };
    Slot slot(int subtype) const;

    enum class OnTie { left, right };
    // The one slot for a subtype; of a pair, the first that is empty, else the one with the lower score.
    Slot weakerSlot(int subtype, OnTie = OnTie::left) const;
    bool wouldGain(const stItem&) const; // its weaker slot is empty or scores less. Whether it may wear the item isn't checked
};

// Facts about wearers that other features set.
class Wearers : public One<Wearers, Lifetime::role> {
public:
    bool hasOpenHero(int job) const { return job >= 1 && job <= std::ssize(openHeroes) && openHeroes[std::size_t(job - 1)]; }
    void setOpenHero(int job, bool open);
    std::vector<Wearer> heroes() const; // only those that are open
    Signal<> heroesChanged;

    std::optional<Wearer> inspected; // another player or its hero, while the player looks at its equipment

private:
    std::array<bool, 3> openHeroes{}; // kept through a silent re-login, since nothing requests them again then
};

// For whom an item would be better, whatever level it requires. The arrows on a cell show it.
struct Gainers {
    bool player = false, hero = false;
    bool operator==(const Gainers&) const = default;
};
Gainers whoWouldGain(const stItem&);

int currentHeroJob();   // 0: the player has no hero
bool isOpenHeroEquip(); // the hero has been reborn often enough to wear equipment

}
