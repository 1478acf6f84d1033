#pragma once

#include "ui/hud/settings/AutoSkills.h"
#include "ui/hud/settings/PickLevel.h"
#include "ui/hud/settings/Thresholds.h"

namespace hud {

// The settings. Most changes take effect, and are sent to the server, only when the dialog closes.
class auxiliaryDialog final : public Q8Dialog {
public:
    auxiliaryDialog();

private:
    void onShow() override;
    void onHide() override { isOnDisplay = false; }
    void onClose() override;

    void LoadSettings();
    bool SaveSettings(); // false if they can't be sent now
    void followBoxes(const UserSettings::Record& before);
    void wireExits();

    Thresholds thresholds{*this};
    PickLevel pickLevel{*this};
    AutoSkills autoSkills{*this};
    bool isOnDisplay = false; // for `onClose`, where `visible` is already false
};

}
