#include "game/social/nameActions.h"

#include "engine/component/Q8Dialog.h"
#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "game/creatures/shownNames.h"
#include "game/hud/gates.h"
#include "game/items/inspection/Inspection.h"
#include "game/script/orders.h"
#include "game/social/Team.h"
#include "game/social/guildNameRecords.h"

namespace social {

namespace {
bool openPrivateChat(const std::string& name) {
    return !name.empty() && hud::openOrAlert("chatDialog", {.page = "private", .argument = name});
}
}

void startPrivateChat(const std::string& name) { openPrivateChat(name); }

void startPrivateChat(const std::string& name, Q8Dialog& closes) {
    if (openPrivateChat(name)) closes.Close();
}

void viewEquipment(const std::string& name) { viewEquipment(name, 0); }

void viewEquipment(const std::string& name, int heroJob) { items::Inspection::getme().requestOtherInfo(name, heroJob); }

void makeARelation(const std::string& name, RelationList list) {
    if (!name.empty()) order(stRelationAdd{.btType = list, .szName = name});
}

void add2FriendList(const std::string& name) { makeARelation(name, LIST_FRIEND); }

void add2BlackList(const std::string& name) {
    constexpr int question = 243;
    if (name.empty()) return;
    alertdialogmanager::confirm(NameActions::getme().scope, shownName(name) + "<br>" + text("system", question),
                                [name] { makeARelation(name, LIST_BLOCK); });
}

void inviteToTeam(const std::string& name) { Team::getme().InviteByName(name); }

void inviteToGuild(const std::string& name) {
    if (!name.empty()) order(stGlobalGuildInviteInter{.szName = name});
}

void banFromChat(const std::string& name) {
    if (!name.empty()) order(stHalvardMasterBlanUser{.szName = name});
}

}
