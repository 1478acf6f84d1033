#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/settings/records.h"

// The options of the role that plays. All are 0 until the server has sent them.
//
//     if (settinginfo().boPickItemGold) …
//     settings.change([](auto& record) { record.boFps = true; });
//     settings.send();
class UserSettings : public One<UserSettings, Lifetime::role> {
public:
    using Record = stUserSettingsEndecoder;
    static Record withDefaults(Record);
    static Record withDefaultThresholds(Record); // only when and with what life and magic are kept up
    static void listenToServer();
    UserSettings();

    const Record& record() const { return current; }
    bool boReceived() const { return received; }
    Signal<const Record& /*before*/> changed; // also for each record from the server, even an equal one
    Signal<> arrived;                         // a record has come from the server; emitted after `changed`

    // Takes effect at once. The server hears of it with the next `send`.
    template <class F> void change(F edit) {
        Record next = current;
        edit(next);
        if (next != current) replace(next);
    }
    void send() const; // dropped until this login's record has come, which it would overwrite

    // Fields that configuration names. An unknown name reads as false and sets nothing.
    bool marker(std::string_view field) const;
    void setMarker(std::string_view field);

    static bool hasAutoSwitch(int skill);
    bool isAutoSkill(int skill) const; // never true for the fire wall
    void setAuoSkill(int skill, bool on);

private:
    void receive(const Record&);
    void replace(const Record&);

    Record current;
    bool received = false;
    Scope scope;
};

inline const stUserSettingsEndecoder& settinginfo() { return UserSettings::getme().record(); }
