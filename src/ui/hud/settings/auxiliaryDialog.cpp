/*
 * Connects the controls of the settings dialog with the settings record. `LoadSettings` fills the
 * boxes and the three pages when the dialog is shown or settings arrive. `SaveSettings` writes
 * them all back and sends the record, on closing, before leaving for the server list and when the
 * window is deactivated. In between, `followBoxes` takes over single changes made elsewhere.
 */
#include "ui/hud/settings/auxiliaryDialog.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/Window.h"
#include "game/hud/gates.h"
#include "game/login/LoginFlow.h"
#include "game/login/Session.h"
#include "game/script/notice.h"
#include "game/sdk/channelSdk.h"

namespace hud {

namespace {

using Settings = UserSettings::Record;

constexpr int jointSkillBox = 241;

// Loading, saving and following all loop over this table, so a further plain switch needs only its
// box in the layout and a row here.
constexpr std::pair<int, bool Settings::*> settingBoxes[] = {
    {70, &Settings::boBGMusic},
    {73, &Settings::boEfMusic},

    {48, &Settings::boPickItemDrug},
    {51, &Settings::boPickItemOther},
    {82, &Settings::boPickItemLv},
    {87, &Settings::boPickItemGold},
    {223, &Settings::autoBuyHMpDrug},
    {224, &Settings::autoBuyScroll},
    {jointSkillBox, &Settings::autoCoAttack},

    {64, &Settings::boBlockOtherplayer},
    {68, &Settings::boBlockguildplayer},
    {71, &Settings::boBlockplayerTitle},
    {66, &Settings::boBlockHero},
    {69, &Settings::boBlockMonster},
    {177, &Settings::boCloseWing},
    {180, &Settings::boCloseDress},
    {305, &Settings::blockOtherHarm},
    {307, &Settings::isHideIncomeMsg},
    {278, &Settings::blockEarthQuake},
    {171, &Settings::boFps},

    {72, &Settings::boBlockTeaminvited},
    {67, &Settings::boBlockFriendinvitation},
};

// Indices in the section "system".
enum SettingsText { askToLeaveServer = 183, settingsSaved = 191 };

constexpr std::string_view voiceSettings = "chatSetDialog";

void toggleVoiceSettings() {
    // A dialog that is shown must exist, so the result of `findDialog` is used without a check.
    if (dialogIsShown(voiceSettings)) Q8UIManager::getme().findDialog(voiceSettings)->hide();
    else openOrAlert(voiceSettings);
}

}

auxiliaryDialog::auxiliaryDialog() : Q8Dialog("auxiliary") {
    setLocation(centred);
    get<Q8Panel>(287).touchable = false;
    get<Q8TouchSheet>(276).addChild(get<Q8Panel>(63));
    get<Q8Button>(282).onTap(toggleVoiceSettings);
    wireExits();

    UserSettings& settings = UserSettings::getme();
    Q8CheckBox& jointSkill = get<Q8CheckBox>(jointSkillBox);
    // This switch changes the record at the tap and is written again with the other boxes on
    // saving. The captures refer to the singleton and the box themselves, not to locals of the
    // constructor, so they stay valid after it returns.
    jointSkill.onTap([&] { settings.change([&](Settings& record) { record.autoCoAttack = jointSkill.selected(); }); });
    listen(settings.changed, [this](const Settings& before) { followBoxes(before); });
    listen(settings.arrived, [this] { LoadSettings(); });
    listen(Window::getme().deactivated, [this] { // a phone may end the game in the background
        if (isOnDisplay) SaveSettings();
    });
}

void auxiliaryDialog::wireExits() {
    Q8Button& toServerList = get<Q8Button>(74);
    toServerList.onTap([this] {
        confirm(text("system", askToLeaveServer), [this] {
            SaveSettings(); // now, because the connection closes before the dialog does
            LoginFlow::getme().toSelectServer();
        });
    });

    Q8Button& quit = get<Q8Button>(76);
    quit.onTap([] { channelSdk::getme().exit(); });
    if (SystemUtil::isIOS()) { // an application must not quit itself there
        quit.hide();
        toServerList.centre();
    }
}

void auxiliaryDialog::onShow() {
    isOnDisplay = true;
    LoadSettings();
}

// Saves nothing if the dialog is hidden, because its controls may be out of date.
void auxiliaryDialog::onClose() {
    const Session& session = Session::getme();
    const bool roleHasLeft = session.progress() == PROG_LOGIN && !session.isReconnect;
    // `SaveSettings` comes last because it has effects, and `&&` skips it if an earlier condition
    // fails. During a reconnect the choices still go into the record, but the notice appears only
    // if they could also be sent.
    if (isOnDisplay && !roleHasLeft && SaveSettings()) notice(text("system", settingsSaved));
    closeDialog(voiceSettings);
}

void auxiliaryDialog::LoadSettings() {
    // A potion id of 0 marks a record without thresholds. The defaults must be in place before the
    // controls read the record below, or the sliders would show the unset values.
    if (settinginfo().HPDrugid == 0)
        UserSettings::getme().change([](Settings& record) { record = UserSettings::withDefaultThresholds(record); });

    const Settings& record = settinginfo();
    for (const auto& [box, field] : settingBoxes) get<Q8CheckBox>(box).setSelected(record.*field);
    thresholds.load(record);
    pickLevel.setLevel(record.nPickItemLvl);
    autoSkills.load();
}

bool auxiliaryDialog::SaveSettings() {
    UserSettings& settings = UserSettings::getme();
    // One `change` covers all controls, so that followers compare finished records. If the two
    // summons were written in separate changes, `AutoSkills::follow` could reset the second box
    // before it was read.
    settings.change([this](Settings& record) {
        for (const auto& [box, field] : settingBoxes) record.*field = get<Q8CheckBox>(box).selected();
        thresholds.save(record);
        record.nPickItemLvl = pickLevel.level();
        autoSkills.save(record);
    });
    return settings.send();
}

// Updates only the boxes of changed settings: the others may hold choices that aren't saved yet.
void auxiliaryDialog::followBoxes(const Settings& before) {
    const Settings& now = settinginfo();
    for (const auto& [box, field] : settingBoxes)
        if (now.*field != before.*field) get<Q8CheckBox>(box).setSelected(now.*field);
}

}
