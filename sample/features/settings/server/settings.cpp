#include "game/settings/records.h"
#include "server/Visitor.h"

namespace settings::server {

// The server only keeps the record. Every role begins without one, and its client answers with the defaults.
void install(Realm& realm) {
    struct Stored {
        stUserSettingsEndecoder record{.boNewHuman = true};
    };
    realm.listen(realm.loggedIn, [](Visitor& visitor) { visitor.send(visitor.role.state<Stored>().record); });
    realm.on([](Visitor& visitor, const stUserSettingsEndecoder& record) { visitor.role.state<Stored>().record = record; });
}

}
