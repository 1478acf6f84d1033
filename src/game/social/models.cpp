#include "game/social/models.h"

#include "game/creatures/roleModels.h"
#include "game/social/Mailbox.h"
#include "game/social/Rankings.h"
#include "game/social/Relations.h"
#include "game/social/Team.h"
#include "game/social/chat/Chat.h"
#include "game/social/chat/VoiceChat.h"

namespace social {

void installModels() {
    keepRoleModels<Relations, Mailbox, Rankings, Team, Chat, VoiceChat>();
    Chat::claimSystemLines();
}

}
