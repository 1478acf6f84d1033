/*
 * Ties four check boxes to flags in the user's settings: a tap writes its flag and sends the
 * record, and the `changed` signal sets the boxes from the record again.
 */
#include "ui/social/chat/chatSetDialog.h"

#include "engine/component/Q8CheckBox.h"
#include "game/settings/UserSettings.h"

namespace social {

namespace {
struct AutoPlayBox {
    int id;
    bool stUserSettingsEndecoder::*flag;
};
// Tap handlers keep references to these entries, so the table must outlive the dialog. A new box
// needs only another row here.
constexpr AutoPlayBox autoPlayBoxes[] = {{3, &stUserSettingsEndecoder::boAutoWroldspeak},
                                         {7, &stUserSettingsEndecoder::boAutoGuildspeak},
                                         {8, &stUserSettingsEndecoder::boAutoTeamspeak},
                                         {9, &stUserSettingsEndecoder::boAutoNearspeak}};
}

chatSetDialog::chatSetDialog() : Q8Dialog("chatautosetting") {
    UserSettings& settings = UserSettings::getme();
    for (const AutoPlayBox& each : autoPlayBoxes) {
        Q8CheckBox& box = get<Q8CheckBox>(each.id);
        box.onTap([&settings, &box, &each] {
            settings.change([&](auto& record) { record.*each.flag = box.selected(); });
            settings.send();
        });
    }
    listen(settings.changed, [this](const auto&) { showSettings(); });
    showSettings();
}

void chatSetDialog::showSettings() {
    for (const auto& [id, flag] : autoPlayBoxes) get<Q8CheckBox>(id).setSelected(settinginfo().*flag);
}

}
