#pragma once

#include "engine/runtime/Client.h"
#include "game/script/Questions.h"
#include "game/social/relationRecords.h"

namespace social {

struct FriendRequest {
    std::string playerName;
    int lvl, job, sex;
};

// The player's friends, blacklist and enemies, and the friend requests that wait for his answer. nameActions.h has the functions
// that add somebody.
class Relations : public One<Relations, Lifetime::role> {
public:
    Relations();

    // Nothing changes here until the server answers.
    static void askForList(const Asker&, RelationList);
    static void remove(const std::string& name, RelationList);
    Signal<const stRelationGetListRet&> listed; // sorted: online first, then by falling level
    Signal<> listsChanged;                      // somebody was added or removed: ask for the list again

    static constexpr std::size_t mostRequests = 200;                            // more are dropped
    const std::vector<FriendRequest>& friendsinfos() const { return requests; } // oldest first, one for each name
    void accept(const std::string& name);
    void dismiss(const std::string& name); // the other player gets no answer
    Signal<> requestsChanged;

private:
    void setRelations(stRelationGetListRet);
    void addRelations(const stRelationAddFriend&);
    void deleteRelations(const stRelationListDelete&);
    void onRemoval(const stRelationDeleteRet&);
    void onRequest(const stRelationAddQuery&);
    void announceRequests();
    void showFriendApply() const;

    std::vector<FriendRequest> requests;
    Scope scope;
};

}
