/*
 * Applies the server's news about friends, blacklist and enemies to the name sets in
 * `RelationNames`, and queues the friend requests. The lists themselves aren't stored here: a full
 * list goes out sorted through `listed`, and a single change just emits `listsChanged`, after
 * which a listener has to ask again. A friend request enters through onRequest and leaves through
 * accept or dismiss, and announceRequests keeps the HUD tip and the listeners in step with the
 * queue.
 */
#include "game/social/Relations.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/RelationNames.h"
#include "game/hud/Hud.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace social {

namespace {

// Code 0 means success and shows nothing, so the handlers can pass on a result unchecked.
void tellRelationError(int code) {
    if (code != 0) notice(text("friendsystem", code));
}

// Codes other than these two are dropped without a notice.
void tellLocationError(const stRelationLocationRet& reply) {
    constexpr i8 toldCodes[]{1, 19};
    if (std::ranges::count(toldCodes, reply.btErrorCode) > 0) tellRelationError(reply.btErrorCode);
}

void tellFriendsAnswer(const stRelationAddAnswerQuery& answer) {
    constexpr int accepted = 0, refused = 1;
    notice(text("addfriend", answer.boAgree ? accepted : refused));
}

// Picks the name set for the list, lets `change` edit it, and then has the creatures' name colours
// set again from the new names. For another list `change` isn't called at all. Without a live
// CreatureManager just the set changes.
void changeRelationNames(int list, const std::function<void(RelationNames::Names&)>& change) {
    RelationNames& names = RelationNames::getme();
    switch (list) {
    case LIST_FRIEND: change(names.m_cUserHashMapFriend); break;
    case LIST_BLOCK: change(names.m_cUserHashMapBlack); break;
    case LIST_ENEMY: change(names.m_cUserHashMapEnemy); break;
    default: return;
    }
    if (const CreatureManager* creatures = CreatureManager::live()) creatures->setPlayerNameColor();
}

}

Relations::Relations() {
    MsgProc& messages = MsgProc::getme();
    messages.on(scope, [this](const stRelationGetListRet& reply) { setRelations(reply); });
    messages.on(scope, [this](const stRelationAddFriend& added) { addRelations(added); });
    messages.on(scope, [this](const stRelationListDelete& removed) { deleteRelations(removed); });
    messages.on(scope, [](const stRelationAddRet& result) { tellRelationError(result.btErrorCode); });
    messages.on(scope, [this](const stRelationDeleteRet& result) { onRemoval(result); });
    messages.on(scope, [](const stRelationAddAnswerQuery& answer) { tellFriendsAnswer(answer); });
    messages.on(scope, [this](const stRelationAddQuery& query) { onRequest(query); });
    messages.on(scope, [](const stRelationLocationRet& reply) { tellLocationError(reply); });
    messages.on(scope, [](const stRelationSetAddFriendTypeRet& result) { tellRelationError(result.btError); });
    // The server sends these, but they need no action.
    messages.on(scope, [](const stRelationSearchFriendRet&) {});
    messages.on(scope, [](const stRelationRecordQuestRet&) {});

    scope.listen(hud::Hud::getme().tipTapped, [this](hud::Hud::Tip tip) {
        if (tip == hud::Hud::friendRequest) showFriendApply();
    });
}

void Relations::askForList(const Asker& asker, RelationList list) { ask(asker, stRelationGetList{list}); }

void Relations::remove(const std::string& name, RelationList list) { order(stRelationDelete{.btType = list, .szName = name}); }

void Relations::accept(const std::string& name) {
    // If the order doesn't go out, the request stays in the queue and can be accepted again.
    if (orderAtEnd(ThisRole::getme(), stRelationAddAnswerQuery{.szName = name, .boAgree = true})) dismiss(name);
}

void Relations::dismiss(const std::string& name) {
    const auto request = std::ranges::find(requests, name, &FriendRequest::playerName);
    if (request == requests.end()) return;
    // `name` may refer to the very element that is erased here, as friendsinfos() hands out
    // references, so it must not be read after this line.
    requests.erase(request);
    announceRequests();
}

void Relations::setRelations(stRelationGetListRet reply) {
    // The set is refilled from nothing, so that names missing from the server's list disappear.
    changeRelationNames(reply.btType, [&](auto& names) {
        names.clear();
        for (const stRelationInfo& player : reply.friendlist) names.insert(player.szName);
    });
    // State counts before level: {1, 20} comes before {0, 90}, and {1, 30} before both. Equal
    // players keep the server's order.
    std::ranges::stable_sort(reply.friendlist, std::greater{}, [](const stRelationInfo& player) {
        return std::pair{player.btState, player.dwLevel};
    });
    listed(reply);
}

void Relations::addRelations(const stRelationAddFriend& added) {
    changeRelationNames(added.btType, [&](auto& names) { names.insert(added.friendInfo.szName); });
    listsChanged();
}

void Relations::deleteRelations(const stRelationListDelete& removed) {
    changeRelationNames(removed.btType, [&](auto& names) { names.erase(removed.szName); });
    listsChanged();
}

// If no window listens, this function asks for the list, so that `RelationNames` stays up to date.
void Relations::onRemoval(const stRelationDeleteRet& result) {
    // The removed name isn't erased here. It goes when the list that is asked for next reaches
    // setRelations.
    if (result.btErrorCode != 0) tellRelationError(result.btErrorCode);
    else if (listsChanged.heard()) listsChanged();
    else askForList(ThisRole::getme(), RelationList(result.btType));
}

void Relations::onRequest(const stRelationAddQuery& query) {
    const std::string name = query.szName;
    // A repeated request is ignored, so the first one keeps its place and its level.
    if (requests.size() >= mostRequests || std::ranges::count(requests, name, &FriendRequest::playerName) > 0) return;
    requests.push_back({name, int(query.dwLevel), query.btJob, query.btSex});
    announceRequests();
}

void Relations::announceRequests() {
    hud::Hud::getme().setTip(hud::Hud::friendRequest, !requests.empty());
    requestsChanged();
}

void Relations::showFriendApply() const {
    if (requests.empty()) return;
    openDialog("FriendDialog", {.page = "requests"});
    // This turns off just the tip; the requests keep waiting, and the next change to a queue that
    // isn't empty turns it on again.
    hud::Hud::getme().setTip(hud::Hud::friendRequest, false);
}

}
