/*
 * Registers the social models and then the dialogs, each under the name by which it is opened,
 * such as "FriendDialog". ChatStrip is no dialog of its own but is added as a part of "control".
 */
#include "ui/social/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/social/models.h"
#include "ui/social/chat/ChatStrip.h"
#include "ui/social/chat/chatDialog.h"
#include "ui/social/chat/chatSetDialog.h"
#include "ui/social/friends/FriendDialog.h"
#include "ui/social/mail/mailDialog.h"
#include "ui/social/rank/RankDialog.h"
#include "ui/social/team/TeamDialog.h"

namespace social {

void install() {
    installModels();
    Q8UIManager& dialogs = Q8UIManager::getme();
    // Of the dialogs here, only the chat is registered to be kept and to outlive the map.
    dialogs.add<chatDialog>("chatDialog",
                            {.createdBy = noCode, .keep = true, .outlivesMap = true, .samples = chatDialog::samples()});
    dialogs.add<chatSetDialog>("chatSetDialog", {.createdBy = noCode});
    dialogs.addPart<ChatStrip>("control");
    dialogs.add<RankDialog>("RankDialog", {.createdBy = noCode});
    dialogs.add<TeamDialog>("TeamDialog", {.createdBy = noCode});
    dialogs.add<FriendDialog>("FriendDialog", {.createdBy = noCode});
    dialogs.add<mailDialog>("mailDialog", {.createdBy = noCode});
}

}
