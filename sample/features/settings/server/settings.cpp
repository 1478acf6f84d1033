/*
 * Keeps a role's settings on the server: sends them at login, and replaces the whole record by
 * whatever the client sends.
 */
#include "features/settings/server/Stored.h"
#include "game/settings/UserSettings.h"
#include "server/Visitor.h"

namespace settings::server {

Stored::Stored(const SampleRole& role) {
    // Such a role keeps just `boNewHuman`.
    if (!role.given) return;
    // Replaces the whole record, so the single settings must follow it.
    record = UserSettings::withDefaults({});
    record.auto1001 = record.auto1003 = record.auto1004 = record.auto2004 = record.auto2005 = true;
    record.auto3001 = record.auto3005 = true;
    record.blockOtherHarm = false; // so that the damage numbers of other players' fights are shown
}

void install(Realm& realm) {
    realm.listen(realm.loggedIn, [](Visitor& visitor) { visitor.send(visitor.role.state<Stored>().record); });
    realm.on([](Visitor& visitor, const stUserSettingsEndecoder& record) { visitor.role.state<Stored>().record = record; });
}

}
