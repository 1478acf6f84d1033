/*
 * Lets a test act as the server, by pushing messages and scripts, and then look up the HUD's
 * controls by id, picture or skill. hint and arriveOn let time pass themselves; after putOnRing
 * the test has to do so.
 */
#pragma once

#include "engine/component/Q8Label.h"
#include "engine/component/Q8UIManager.h"
#include "game/combat/autoplay/TestFight.h"
#include "game/combat/skills/QuickSlots.h"
#include "game/guide/Target.h"
#include "game/hud/Hud.h"

namespace hud {

// A test fight with the HUD. `code` and `hint` send commands as the server's scripts do.
class TestHud : public combat::TestFight {
public:
    TestHud() { subject = guide::hudDialog; }
    bool shows(int id) { return control(id).isOnScreen(); }
    static Q8Component* icon(std::string_view picture) { return guide::findControl({.kind = "MainIcon", .index = picture}); }
    // The result is dereferenced at once, so the skill must already lie in a slot of the ring.
    static Q8Component& slotOf(int skill) { return *dialog(guide::hudDialog).namedTarget(guide::named::skill, toText(skill)); }

    void code(const std::string& text) { script("opendialog`control`" + text); }
    void hint(std::string_view category, std::string_view entries) {
        // The category fills two levels, and entries are bare JSON members that get their braces
        // here.
        script(formatText(R"(opendialog`IconTip`1`{"%s": {"%s": {"content": {%s}}}})", category, category, entries));
        pass(frameTime);
    }
    void arriveOn(int map) {
        // The record is made for the town, and only its map id is replaced.
        auto record = TestMap::record(TestMap::town, start, me().id());
        record.location.mapid = map;
        server.push(record);
        TestMap::finishLoading(*this);
        server.push(AvaterStageReadyEncoder{});
        pass(1s);
    }
    void putOnRing(int row, combat::Slot slot) {
        // Whatever isn't an item goes out as magic.
        const bool isItem = slot.kind == combat::Slot::item;
        server.push(AvatarSetSkillShortCutsEnDeCoder{
            .shortcuts = {.i64Id = {u64(slot.id)},
                          .emShortCuts = isItem ? stShortCuts::SHORTCUTS_ITEM : stShortCuts::SHORTCUTS_MAGIC,
                          .btRow = i8(row)}});
    }
};

}
