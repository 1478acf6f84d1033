#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/settings/records.h"

#include <optional>

// The options of the player's character. All are off or 0 until the server has sent them.
//
//     if (settinginfo().boPickItemGold) …
//     settings.change([](auto& record) { record.boFps = true; });
//     settings.send();
class UserSettings : public One<UserSettings, Lifetime::role> {
public:
    using Record = stUserSettingsEndecoder;
    static Record withDefaults(Record);
    static Record withDefaultThresholds(Record); // only sets when potions and scrolls are used, and which
    static void listenToServer();

    const Record& record() const { return current; }
    Signal<const Record& /*before*/> changed; // sometimes emitted although nothing has changed
    Signal<> arrived;                         // emitted after `changed` when the server has sent a new record

    // The server gets the change with the next `send`.
    template <class F> void change(F edit) {
        Record next = current;
        edit(next);
        if (next != current) replace(next);
    }
    // Returns false without a connection: the record is then sent later. Does nothing before the server's first record.
    bool send();

    // For fields that configuration files name. An unknown name reads as false and sets nothing.
    bool marker(std::string_view field) const;
    void setMarker(std::string_view field);

    static bool hasAutoSwitch(int skill);
    bool isAutoSkill(int skill) const; // never true for the fire wall
    void setAuoSkill(int skill, bool on);

private:
    void receive(const Record&);
    void replace(const Record&);

    Record current;
    std::optional<Record> stored; // what the server has or will get; none until its first record
    Scope scope;
};

inline const stUserSettingsEndecoder& settinginfo() { return UserSettings::getme().record(); }
