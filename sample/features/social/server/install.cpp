/*
 * Connects chat, mail, rankings, teams and relations to a realm, one after the other.
 */
#include "features/social/server/chat.h"
#include "features/social/server/mail.h"
#include "features/social/server/rankings.h"
#include "features/social/server/relations.h"
#include "features/social/server/team.h"

namespace social::server {

void install(Realm& realm) {
    installChat(realm);
    installMail(realm);
    installRankings(realm);
    installTeams(realm);
    installRelations(realm);
}

}
