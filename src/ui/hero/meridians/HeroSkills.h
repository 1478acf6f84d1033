#pragma once

#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Label.h"
#include "engine/runtime/Json.h"
#include "ui/widgets/MagicBox.h"

namespace hero {

// The current hero's four skills, each with a switch that allows the hero to use it.
class HeroSkills {
public:
    explicit HeroSkills(Q8Dialog&);

    void refreshMagics();
    void awaitSwitches(); // disables the switches until `showSwitches`
    void showSwitches(const Json& bySkill);

private:
    struct Slot {
        Slot(Q8Dialog&, int nameId, int lockTextId);
        void show(int skillId);

        MagicBox icon;
        Q8Label &name, &level;
        Q8CheckBox& inUse;
        Q8Label& condition;
        Q8Label* const lockText; // null in the first slot
        int skill = 0;
        bool isLearnt = false, isTold = false; // isTold: the switch's state is known
    };
    std::array<Slot, 4> slots;
};

}
