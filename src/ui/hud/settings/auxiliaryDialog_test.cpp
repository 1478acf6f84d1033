/*
 * Drives the settings dialog through a simulated client: the tests tap controls by their ids, push
 * records as the server would, and compare what is sent with what the settings hold. The fixture
 * opens the dialog on default settings and then forgets the traffic so far, so that a test counts
 * only its own messages. Many checks go through `saved`, because closing the dialog is what sends
 * the record.
 */
#include "app/Morv_Main.h"
#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8SliderBar.h"
#include "engine/component/Q8UIManager.h"
#include "engine/network/names.h"
#include "engine/runtime/TestSounds.h"
#include "game/combat/skills/autoCasting.h"
#include "game/combat/skills/records.h"
#include "game/items/TestItems.h"
#include "game/items/effects.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/settings/UserSettings.h"

#include <gmock/gmock.h>

namespace hud {

namespace {

struct SettingsDialog : testing::Test, items::TestItems {
    using Record = UserSettings::Record;
    // The values are the ids of the tabs' controls, so `press` can take a tab like any other
    // control; `hunting` is 3 and `system` 4.
    enum Tab { protection = 2, hunting, system };
    static constexpr std::string_view name = "auxiliaryDialog";

    SettingsDialog() {
        subject = name;
        server.push(UserSettings::withDefaults({}));
        openDialog(name);
        server.forget();
    }

    bool ticked(int box) { return control<Q8CheckBox>(box).selected(); }
    void press(std::initializer_list<int> controls) {
        // The pause keeps two taps in a row from counting as a double tap.
        for (const int id : controls) tap(id), pass(doubleTapTime);
    }
    // Gives the player this job and these skills at level 1 through the two messages that a server
    // would send. The id and the cell stay the same, so that it remains the same creature.
    void become(int job, std::initializer_list<int> skills) {
        auto looks = TestCreatures::player(me().id(), me().cell(), "我");
        looks.feature.common.Feature.job = decltype(looks.feature.common.Feature.job)(job);
        server.push(looks);
        AvatarAllSkillsDecoder list;
        for (const int skill : skills) list.skills.push_back({.skillid = skill, .level = 1});
        server.push(list);
    }
    Record saved() { // closes the dialog to save, and reopens it
        server.forget();
        closeDialog(name);
        const auto sent = server.sent<Record>();
        EXPECT_EQ(sent.size(), 1u);
        openDialog(name);
        // A failed EXPECT_EQ doesn't end the function, and `back` on an empty vector would be
        // undefined, so an empty record is returned instead.
        return sent.empty() ? Record{} : sent.back();
    }
};

}

TEST_F(SettingsDialog, EachBoxSwitchesItsFieldAndNoOther) {
    const std::tuple<Tab, int, std::string> cases[] = {
        {protection, 223, "autoBuyHMpDrug"},
        {protection, 224, "autoBuyScroll"},
        {hunting, 48, "boPickItemDrug"},
        {hunting, 51, "boPickItemOther"},
        {hunting, 82, "boPickItemLv"},
        {hunting, 87, "boPickItemGold"},
        {hunting, 241, "autoCoAttack"},
        {system, 70, "boBGMusic"},
        {system, 73, "boEfMusic"},
        {system, 64, "boBlockOtherplayer"},
        {system, 68, "boBlockguildplayer"},
        {system, 71, "boBlockplayerTitle"},
        {system, 66, "boBlockHero"},
        {system, 69, "boBlockMonster"},
        {system, 72, "boBlockTeaminvited"},
        {system, 67, "boBlockFriendinvitation"},
        {system, 171, "boFps"},
        {system, 278, "blockEarthQuake"},
        {system, 305, "blockOtherHarm"},
        {system, 177, "boCloseWing"},
        {system, 180, "boCloseDress"},
        {system, 307, "isHideIncomeMsg"},
    };
    for (const auto& [tab, box, field] : cases) {
        // Copied before the tap, because box 241 changes the record at once. Comparing whole
        // records also catches a box that writes to another box's field. The flips of earlier
        // cases stay in force and are part of the copy.
        Record expected = settinginfo();
        // Flips the field by its name, 0 to 1 and anything else to 0, so a case doesn't depend on
        // the default.
        wire::SetValue(expected, field, wire::GetValue(expected, field).value() == 0);
        press({tab, box});
        EXPECT_TRUE(saved() == expected) << field;
    }
}

TEST_F(SettingsDialog, MusicAndFrameRateChangeWhenItCloses) {
    const std::string& music = dynamic_cast<TestSounds&>(Sounds::getme()).music;
    // The first round switches the music off and the frame rate down to 30, the second reverses
    // both. Before closing, the music must still be as it was.
    for (const bool sparing : {true, false}) {
        press({system, 70, 171});
        EXPECT_EQ(music.empty(), !sparing);
        saved();
        pass(100ms);
        EXPECT_EQ(music.empty(), sparing);
        EXPECT_EQ(Morv_Main::getme().fps(), sparing ? 30 : 60);
    }
}

TEST_F(SettingsDialog, ASkillSwitchKeepsUnsavedChanges) {
    become(enumCreature::JOB_WARRIOR, {1001, 1004});
    control<Q8SliderBar>(220).setRatio(0.875);
    // Box 87 and the slider wait for saving, while box 229 switches its skill at once. Neither
    // that switch nor the one from the HUD below may reset the two waiting controls.
    press({hunting, 87, 229});
    EXPECT_EQ(server.sent<stSkillSetCmd>().size(), 1u);
    EXPECT_TRUE(settinginfo().auto1004);
    combat::switchMagic(1001, true); // as the skill's button on the HUD does

    const Record record = saved();
    EXPECT_EQ(record.nHpValue, 88);
    EXPECT_FALSE(record.boPickItemGold);
    EXPECT_TRUE(record.auto1001 && record.auto1004);
}

TEST_F(SettingsDialog, AMagesOtherBoxesKeepWhatIsNotSavedWhileHerShieldIsSwitched) {
    constexpr int shieldBox = 232, iceBox = 234;
    become(enumCreature::JOB_WIZZARD, {2004, 2005});
    combat::switchMagic(2005, true);
    press({hunting, iceBox, shieldBox});
    EXPECT_EQ(server.sent<stSkillSetCmd>().size(), 1u);
    // The settings still have this skill switched on here, so reloading all boxes after the
    // shield's change would tick it again.
    EXPECT_FALSE(ticked(iceBox));
    const Record record = saved();
    EXPECT_TRUE(record.auto2004 && !record.auto2005);
}

TEST_F(SettingsDialog, OnlyLearntSkillsOfTheJobHaveARow) {
    // Of these, 1001 belongs to the warrior and 2008 has no job that shows it. That leaves the
    // shield's panel 263 at the top and panel 268 below it, after a gap of 20.
    become(enumCreature::JOB_WIZZARD, {1001, 2004, 2008, 2006});
    press({hunting});
    std::vector<std::pair<int, float>> rows;
    for (const int id : {269, 263, 266, 267, 268, 260})
        if (const Q8Component& row = control(id); row.isOnScreen()) rows.emplace_back(id, row.y());
    EXPECT_EQ(rows, (decltype(rows){{263, 0}, {268, control(263).height() + 20}}));
}

TEST_F(SettingsDialog, AtMostOneSummonIsTicked) {
    constexpr int beast = 238, spirit = 239;
    become(enumCreature::JOB_TAOIST, {3005, 3010});
    press({hunting});
    // Each step gives the tapped box and the expected state of beast and spirit. The third step
    // unticks the beast and so ticks the spirit; the fourth unticks the spirit and leaves both
    // off.
    const std::tuple<int, bool, bool> steps[] = {{spirit, false, true},  {beast, true, false}, {beast, false, true},
                                                 {spirit, false, false}, {beast, true, false}, {spirit, false, true}};
    for (const auto& [tapped, hasBeast, hasSpirit] : steps) {
        press({tapped});
        EXPECT_EQ(std::pair(ticked(beast), ticked(spirit)), std::pair(hasBeast, hasSpirit));
    }
    EXPECT_TRUE(server.sent<Record>().empty());
    EXPECT_TRUE(saved().auto3010);
}

TEST_F(SettingsDialog, AScrollAboveThePlayersLevelIsRefused) {
    constexpr int before = 415;
    // The potion id must be set, or the dialog would put the default thresholds into the record.
    server.push(Record{.nHpReturnID = before, .HPDrugid = potion});
    const_cast<stItemBase*>(items::getItemBase(413))->wearlvl = 20;
    // Control 27 is the scroll's cell, which opens the list, and 77 is the row for 413, the first
    // scroll on offer.
    press({27, 77});
    EXPECT_THAT(shownNotice(), testing::HasSubstr("等级不足"));
    EXPECT_EQ(saved().nHpReturnID, before);
    me().setLevel(20);
    press({27, 77});
    EXPECT_EQ(saved().nHpReturnID, 413);
}

TEST_F(SettingsDialog, ItNeverSavesOldValuesOverNewerOnes) {
    press({system, 64});
    // The arriving record must discard the unsaved tap on box 64, so the defaults are what gets
    // saved.
    server.push(Record{.boNewHuman = true});
    EXPECT_TRUE(saved() == UserSettings::withDefaults({}));

    UserSettings::getme().change([](Record& record) { record.boFps = true; });
    EXPECT_TRUE(saved().boFps);

    press({system, 64});
    // Once hidden, the dialog must neither send its controls on closing nor write them into the
    // settings.
    dialog(name).hide();
    server.forget();
    closeDialog(name);
    EXPECT_TRUE(server.sent<Record>().empty());
    EXPECT_FALSE(settinginfo().boBlockOtherplayer);
}

TEST_F(SettingsDialog, ChangesOutliveALossOfTheLine) {
    press({system, 64});
    server.push(settinginfo()); // a re-login sends the settings again
    EXPECT_TRUE(ticked(64));

    const Record old = settinginfo();
    server.close();
    // A marker: if closing announced a save, this text would be replaced.
    notice("none");
    closeDialog(name);
    EXPECT_EQ(shownNotice(), "none") << "nothing is saved yet";
    server.open();
    // The server's older record must not undo the change that is still waiting to be sent.
    server.push(old);
    EXPECT_TRUE(settinginfo().boBlockOtherplayer);
    Questions::getme().goOut();
    EXPECT_EQ(server.sent<Record>(), std::vector{settinginfo()});
}

TEST_F(SettingsDialog, ItSavesInSilenceWhenTheGameGoesToTheBackground) {
    press({system, 64});
    notice("none");
    window.focus(false);
    EXPECT_TRUE(settinginfo().boBlockOtherplayer);
    EXPECT_EQ(server.sent<Record>(), std::vector{settinginfo()});
    EXPECT_EQ(shownNotice(), "none");
    dialog(name).hide();
    server.forget();
    window.focus(false);
    EXPECT_TRUE(server.sent<Record>().empty());
}

TEST_F(SettingsDialog, ARecordWithoutAPotionGetsTheDefaultThresholds) {
    server.push(Record{.boFps = true});
    // The defaults are filled in without being sent; they go out only when the dialog closes,
    // together with the `boFps` that was pushed.
    EXPECT_TRUE(server.sent<Record>().empty());
    EXPECT_TRUE(saved() == UserSettings::withDefaultThresholds({.boFps = true}));
}

}
