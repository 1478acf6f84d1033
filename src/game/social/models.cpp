#include "game/social/models.h"

#include "game/creatures/roleModels.h"
#include "game/social/Mailbox.h"

namespace social {

void installModels() { keepRoleModels<Mailbox>(); }

}
