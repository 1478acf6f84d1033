#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8CheckBox.h"
#include "game/settings/UserSettings.h"

namespace hud {

// The check boxes of the learnt skills that can be cast automatically. A warrior's boxes and the mage's shield take effect
// immediately, the others with `save`.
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
