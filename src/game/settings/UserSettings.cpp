/*
 * Holds the character's options in two copies: `current`, which the game reads and edits, and
 * `stored`, which is what the server has or will get. A record from the server is cleaned of
 * invalid bytes and compared with `stored`, and replaces `current` only if it is news. Edits
 * change `current` alone until `send` copies it to `stored` and hands it to the network. A new
 * character gets the defaults instead, which are sent back at once.
 */
#include "game/settings/UserSettings.h"

#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "game/script/orders.h"

namespace {

using Record = UserSettings::Record;
using Switch = bool Record::*;

// A table, because a search by name is too slow for automatic fighting.
Switch autoSwitchOf(int skill) {
    // The pairs tie an id to its field by name, so they needn't follow the order of the record,
    // where `auto2008` stands before `auto2005`.
    constexpr std::pair<int, Switch> switches[] = {
        {1001, &Record::auto1001}, {1003, &Record::auto1003}, {1004, &Record::auto1004}, {1007, &Record::auto1007},
        {2004, &Record::auto2004}, {2005, &Record::auto2005}, {2006, &Record::auto2006}, {2008, &Record::auto2008},
        {3001, &Record::auto3001}, {3005, &Record::auto3005}, {3010, &Record::auto3010}};
    for (const auto& [id, field] : switches)
        if (id == skill) return field;
    // Callers must test for null: `setAuoSkill` then does nothing, and `isAutoSkill` is false.
    return nullptr;
}

// Only the first `nSize` bytes are valid. The others are cleared.
Record validPartOf(const Record& stored) {
    // The options are the last 78 bytes, so counting from the end finds them whatever precedes
    // them. A size of 60 clears the last 18 bytes, -5 clears all 78, and 90 clears none.
    const int unused = Record::fullSize - std::clamp(stored.nSize, 0, Record::fullSize);
    Bytes bytes = wire::encode(stored);
    std::fill(bytes.end() - unused, bytes.end(), u8{0});
    Record valid = wire::decode<Record>(bytes);
    // The cleared bytes now count as valid zeros. With the same size in each record, `receive`
    // compares only the contents, and `send` returns a full record.
    valid.nSize = Record::fullSize;
    return valid;
}

}

Record UserSettings::withDefaultThresholds(Record r) {
    // The enumerators are the indexes of the entries in "settingMsg" and count on from 1, so
    // `returnScroll` is 6. Their order must match the texts.
    enum { hpPercent = 1, mpPercent, returnPercent, hpPotion, mpPotion, returnScroll };
    const auto configured = [](int index) { return textNumber("settingMsg", index); };
    r.nHpValue = i8(configured(hpPercent));
    r.nMpValue = i8(configured(mpPercent));
    r.HpReturnValue = i8(configured(returnPercent));
    r.HPDrugid = configured(hpPotion);
    r.MPDrugid = configured(mpPotion);
    r.nHpReturnID = configured(returnScroll);
    r.boKeepHp = r.boKeepMp = r.boKeepReturnHp = true;
    return r;
}

// Keeps the automatic skills and the guide's markers, which may have been set before the record arrived.
Record UserSettings::withDefaults(Record r) {
    r = withDefaultThresholds(r);
    r.nPickItemLvl = 1;

    r.boBGMusic = r.boEfMusic = true;
    r.autoBuyHMpDrug = r.autoBuyScroll = true;
    r.boPickItemLv = r.boPickItemDrug = r.boPickItemOther = r.boPickItemGold = true;
    r.blockOtherHarm = r.hasSend2Svr = true;

    // These are switched off explicitly because the record passed in is the current one, where
    // some may already be on.
    r.boBlockOtherplayer = r.boBlockguildplayer = r.boBlockplayerTitle = r.boBlockHero = r.boBlockMonster = false;
    r.boBlockTeaminvited = r.boBlockFriendinvitation = false;
    r.boFps = r.boCloseWing = r.boCloseDress = r.blockEarthQuake = r.isHideIncomeMsg = false;
    r.boAutoWroldspeak = r.boAutoGuildspeak = r.boAutoTeamspeak = r.boAutoNearspeak = false;
    return r;
}

void UserSettings::listenToServer() {
    // The role's object is looked up for each message, not captured, because it lives only as long
    // as the role.
    MsgProc::getme().on([](const Record& m) { getme().receive(m); });
}

// The server repeats the record after a re-login. An unchanged record must not undo the player's later changes.
void UserSettings::receive(const Record& m) {
    // A change is still waiting to go out, so this record is older than what the player has
    // chosen.
    if (Questions::getme().isOpen(scope)) return;
    const Record told = validPartOf(m);
    // `stored` is empty before the first record and then differs from anything, so even a record
    // with all options off counts as news.
    const bool isNews = std::exchange(stored, told) != told;
    if (m.boNewHuman) {
        // Starts from `current`, not from `told`, so `boNewHuman` isn't sent back. `send` works
        // here because `stored` was filled above.
        replace(withDefaults(current));
        send();
        arrived();
    } else if (isNews) {
        replace(told);
        arrived();
    }
}

// The new record is in place before the signal goes out, so listeners read it with `record()` and
// get the previous one as the argument.
void UserSettings::replace(const Record& next) { changed(std::exchange(current, next)); }

bool UserSettings::send() {
    if (!stored) return false;
    // Must be noted before any answer: if the server repeats this record, `receive` sees no news.
    stored = current;
    ask(scope, current);
    return TcpSock::getme().isOpen();
}

bool UserSettings::marker(std::string_view field) const { return wire::GetValue(current, field).value_or(0) != 0; }

void UserSettings::setMarker(std::string_view field) {
    // Going through `change` means that a marker already set emits nothing. The server learns of a
    // new one with the next `send`.
    change([&](Record& r) { wire::SetValue(r, field, 1); });
}

bool UserSettings::hasAutoSwitch(int skill) { return autoSwitchOf(skill) != nullptr; }

bool UserSettings::isAutoSkill(int skill) const {
    const Switch field = autoSwitchOf(skill);
    // The fire wall's switch can be set and is kept in the record, but reads as off here.
    // `hasAutoSwitch` is still true for it.
    return field && field != &Record::auto2008 && current.*field;
}

void UserSettings::setAuoSkill(int skill, bool on) {
    if (const Switch field = autoSwitchOf(skill)) change([&](Record& r) { r.*field = on; });
}
