/*
 * Keeps the rows of the skill ring in step with the server. `set`, `clear` and `add` send
 * requests, and the replies reach `onSet` and `onCleared`, which change a row through `put`.
 * `awaited` reserves a row while its skill request is open, and `unanswered` remembers the skills
 * of `add` so that `addAgain` can repeat a lost request.
 */
#include "game/combat/skills/QuickSlots.h"

#include "engine/config/mydb_gamecfg.h"
#include "engine/network/MsgProc.h"
#include "game/combat/skills/Skills.h"

namespace combat {

namespace {

stShortCuts onTheWire(int row, Slot slot) {
    // Any kind but an item goes out as magic, even an empty slot.
    return {.i64Id = {u64(slot.id)},
            .emShortCuts = slot.kind == Slot::item ? stShortCuts::SHORTCUTS_ITEM : stShortCuts::SHORTCUTS_MAGIC,
            .btRow = i8(row)};
}

Slot slotOf(const stShortCuts& told) {
    const int id = int(told.i64Id.low());
    if (told.emShortCuts == stShortCuts::SHORTCUTS_MAGIC) return {Slot::skill, id};
    if (told.emShortCuts == stShortCuts::SHORTCUTS_ITEM) return {Slot::item, id};
    return {};
}

}

void QuickSlots::listenToServer() {
    MsgProc& messages = MsgProc::getme();
    // The instance is looked up for each message, so the handlers aren't tied to the one that
    // exists now.
    messages.on([](const AvatarSetSkillShortCutsEnDeCoder& m) { getme().onSet(m); });
    messages.on([](const AvatarDelSkillShortCutsEnDeCoder& m) { getme().onCleared(m); });
}

QuickSlots::QuickSlots() {
    onRelogin(scope, [this] {
        for (int row = 0; row < rows; ++row) changed(row);
    });
}

bool QuickSlots::set(int row, Slot wanted) {
    const bool isOut = isRow(row) && TcpSock::getme().send(AvatarSetSkillShortCutsEnDeCoder{.shortcuts = onTheWire(row, wanted),
                                                                                            .oldrow = i8(row)});
    // Only skills are awaited; a request for an item doesn't reserve its row.
    if (isOut && wanted.kind == Slot::skill) awaited[std::size_t(row)] = wanted.id;
    return isOut;
}

bool QuickSlots::clear(int row, Slot held) const {
    return isRow(row) && TcpSock::getme().send(AvatarDelSkillShortCutsEnDeCoder{.shortcuts = onTheWire(row, held)});
}

std::optional<int> QuickSlots::add(int newSkill) {
    for (int row = 0; row < rows; ++row) {
        // Skipping awaited rows keeps two skills learnt in quick succession apart: if row 0 is
        // still awaited, the second one asks for row 1.
        if (at(row).kind == Slot::skill || awaited[std::size_t(row)] != 0) continue;
        // Noted before sending and whatever `set` returns, so a request that never went out can be
        // repeated too.
        unanswered.insert(newSkill);
        set(row, {Slot::skill, newSkill});
        return row;
    }
    return {};
}

void QuickSlots::addAgain(int skill) {
    // A skill that some row still awaits is left alone, and so is one that `add` didn't request or
    // that has been answered. The erased mark is set again by `add`.
    if (std::ranges::count(awaited, skill) > 0 || unanswered.erase(skill) == 0) return;
    if (std::ranges::count(slots, Slot{Slot::skill, skill}) == 0) add(skill);
}

void QuickSlots::onSet(const AvatarSetSkillShortCutsEnDeCoder& m) {
    // Read as unsigned, a row of -1 becomes 255 and fails the check.
    const int row = u8(m.shortcuts.btRow);
    if (!isRow(row)) return;
    // Done before the error check, so that a refusal also frees the row for `add`.
    unanswered.erase(std::exchange(awaited[std::size_t(row)], 0));
    if (m.ErrorCode != stShortCuts::SETSHORTCUTS_SUCCESS) return refused(row);

    const Slot told = slotOf(m.shortcuts);
    // A skill that isn't held leaves the row as it was, while an item without a table row empties
    // it.
    if (told.kind == Slot::skill && Skills::getme().find(told.id)) put(row, told);
    if (told.kind == Slot::item) put(row, mydb_gamecfg::getme().item.find(told.id) ? told : Slot{});
}

// A late reply about an item must not clear the skill that now holds its row.
void QuickSlots::onCleared(const AvatarDelSkillShortCutsEnDeCoder& m) {
    const int row = u8(m.shortcuts.btRow);
    if (!isRow(row)) return;
    if (m.ErrorCode != stShortCuts::SETSHORTCUTS_SUCCESS) return refused(row);
    const Slot::Kind held = at(row).kind;
    if (held != Slot::empty && held == slotOf(m.shortcuts).kind) put(row, {});
}

void QuickSlots::put(int row, Slot content) {
    // Stored before the signal, so that listeners who call `at` see the new content.
    slots[std::size_t(row)] = content;
    changed(row);
}

}
