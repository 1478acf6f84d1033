#pragma once

#include "engine/runtime/Scope.h"
#include "game/items/stItem.h"

#include <optional>

namespace items {

// A player or a hero as a wearer of equipment.
struct Wearer {
    static Wearer player();
    static Wearer hero(int job); // always with the current hero's levels

    int job = 0, sex = 0;
    int level = 0, rebirths = 0;
    int firstPosition = 0; // its position for subtype 0

    bool isHero() const { return firstPosition != 0; }

    bool suits(const stItemBase&) const;   // job and sex fit
    bool reaches(const stItemBase&) const; // level and rebirths suffice
    bool isCanPutOn(const stItemBase& row) const { return suits(row) && reaches(row); }

    struct Slot {
        int position = 0;
        const stItem* worn = nullptr;
        int score = 0; // the score of `worn` for this wearer's job

        bool isBeatenBy(int otherScore) const { return !worn || score < otherScore; }
    };
    Slot slot(int subtype) const;

    enum class OnTie { left, right };
    // The slot for a subtype. Rings and bracelets have two: this is an empty one, or else the one with the lower score.
    Slot weakerSlot(int subtype, OnTie = OnTie::left) const;
    bool wouldGain(const stItem&) const; // doesn't check whether the wearer may put the item on
};

// Which heroes are available, and whose equipment the player is looking at.
class Wearers : public One<Wearers, Lifetime::role> {
public:
    bool hasOpenHero(int job) const { return job >= 1 && job <= std::ssize(openHeroes) && openHeroes[std::size_t(job - 1)]; }
    void setOpenHero(int job, bool open);
    std::vector<Wearer> heroes() const; // only the available ones
    Signal<> heroesChanged;

    std::optional<Wearer> inspected; // another player or his hero, while the player looks at the equipment

private:
    std::array<bool, 3> openHeroes{}; // a re-login keeps them, because the client doesn't request them again
};

// Who would gain by wearing an item, whatever level it requires.
struct Gainers {
    bool player = false, hero = false;
    bool operator==(const Gainers&) const = default;
};
Gainers whoWouldGain(const stItem&);

int currentHeroJob();   // 0: the player has no hero
bool isOpenHeroEquip(); // the hero has been reborn often enough to wear equipment

}
