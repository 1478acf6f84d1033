#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8CheckBox.h"
#include "game/settings/UserSettings.h"

namespace hud {

// The boxes of the skills that can be cast automatically, with a row for each that the player has learnt. A warrior's box switches
// its skill immediately; the others take effect with `save`.
class AutoSkills final : public Page {
public:
    explicit AutoSkills(Q8Dialog& frame);

    void load();
    void save(UserSettings::Record&);

private:
    void onShow() override { modifyMagicSettings(); }
    void modifyMagicSettings();
    void follow(const UserSettings::Record& before);
    void pairSummons();
};

}
