/*
 * Keeps each role's lists of friends, blocked players and enemies, and tells the client about
 * every change to them. Requests to add end in `putOnList` and requests to remove in
 * `takeOffList`, so these two hold the rules. The stored records are snapshots, which
 * `tellRelations` replaces with current data for players who are in the world. Other features ask
 * through `friendsOf`, `hasBlocked` and `askFriendship`. The last one only puts the question, and
 * the list changes when the client's answer arrives.
 */
#include "features/social/server/relations.h"

#include "features/guild/server/Guilds.h"
#include "features/settings/server/Stored.h"
#include "game/social/relationRecords.h"

namespace social::server {

namespace {

// The client shows text("friendsystem", error).
enum RelationError : i8 { noRelationError, notInWorld, alreadyListed, notListed, isOneself };

// Takes the job before the sex, while the record has them the other way round.
stRelationInfo absentPlayer(std::string_view name, u32 level, i8 job, i8 sex, std::string_view guild = {}) {
    return {.szName = name, .dwLevel = level, .btSex = sex, .btJob = job, .guildname = guild};
}

// Finds travellers as well as real players, since it goes by the looks of the world's inhabitants.
// Without a match the result is empty.
std::optional<stRelationInfo> playerInWorld(Realm& realm, const std::string& name) {
    for (const Inhabitant& one : realm.world.inhabitants()) {
        const auto* looks = std::get_if<PlayerIntoViewDecoder>(&one.looks);
        if (!looks || std::string{looks->szShowName} != name) continue;
        const stSimpleFeature& figure = looks->feature.common.Feature;
        stRelationInfo player = absentPlayer(name, looks->lvl, figure.job, figure.sex);
        player.btState = stRelationInfo::online;
        if (const auto* guild = realm.state<guild::server::Guilds>().ofMember(name)) player.guildname = guild->name;
        return player;
    }
    return {};
}

struct RelationLists {
    explicit RelationLists(const SampleRole& role) {
        // The lists below are filled before this body runs, so a new character's have to be
        // emptied.
        if (!role.given) std::ranges::fill(all, std::vector<stRelationInfo>{}); // a new character knows nobody
    }

    // The number comes from the client, so it's checked before it serves as an index. Callers must
    // expect null.
    std::vector<stRelationInfo>* find(i32 list) { return list >= LIST_FRIEND && list <= LIST_ENEMY ? &all[list] : nullptr; }

    // Indexed by the list's type, so the order here has to be friends, blocked, enemies.
    std::vector<stRelationInfo> all[3]{{absentPlayer("叶听雨", 25, 2, 2), absentPlayer("顾星河", 42, 3, 1),
                                        absentPlayer("柳如烟", 14, 1, 2), absentPlayer("[2区]踏雪寻梅的旅人", 88, 3, 2, "青云门"),
                                        absentPlayer("铁无双", 63, 1, 1, "天下第一逍遥盟"),
                                        absentPlayer("小师妹", 31, 2, 2, "青云门"), absentPlayer("江湖百晓生", 19, 2, 1)},
                                       {absentPlayer("卖金币的", 3, 1, 1)},
                                       {absentPlayer("冷月无声", 71, 1, 2, "血煞盟"), absentPlayer("白若兰", 48, 3, 2)}};
};

// Holds a copy of the name, so the predicate doesn't depend on the caller's string.
auto isNamed(const std::string& name) {
    return [name](const stRelationInfo& player) { return std::string{player.szName} == name; };
}

void tellRelations(Visitor& visitor, const stRelationGetList& asked) {
    const auto* list = visitor.role.state<RelationLists>().find(asked.btType);
    if (!list) return;
    stRelationGetListRet reply{.btType = asked.btType};
    for (const stRelationInfo& player : *list) {
        const std::optional<stRelationInfo> present = playerInWorld(visitor.realm, player.szName);
        // Somebody in the world is shown with his present level and guild, others as they were
        // when they were put on the list.
        reply.friendlist.push_back(present.value_or(player));
        // Set for both cases, because a record stored while the player was online still says so
        // after he has left.
        reply.friendlist.back().btState = present.has_value();
    }
    visitor.send(reply);
}

RelationError takeOffList(Visitor& visitor, i32 type, const std::string& name) {
    auto* list = visitor.role.state<RelationLists>().find(type);
    // An unknown list and a name that isn't on it give the same error. The client is told of a
    // deletion only if there was one.
    if (!list || std::erase_if(*list, isNamed(name)) == 0) return notListed;
    visitor.send(stRelationListDelete{.btType = type, .szName = name});
    return noRelationError;
}

// Somebody who is offline can only be added if he is on another list already.
RelationError putOnList(Visitor& visitor, i32 type, const std::string& name) {
    RelationLists& lists = visitor.role.state<RelationLists>();
    std::optional<stRelationInfo> player = playerInWorld(visitor.realm, name);
    // A record from the world has precedence. Otherwise the first list that knows the name
    // supplies a copy.
    for (const auto& other : lists.all)
        if (const auto known = std::ranges::find_if(other, isNamed(name)); !player && known != other.end()) player = *known;

    auto* list = lists.find(type);
    if (!list || !player) return notInWorld;
    // All checks come before the first change, so a refused request leaves every list as it was.
    if (visitor.realm.find(name) == &visitor.role) return isOneself;
    if (std::ranges::any_of(*list, isNamed(name))) return alreadyListed;
    // Nobody is both friend and blocked: adding him to one list takes him off the other. Enemies
    // are independent of both. That he often wasn't on the other list is no error here, so the
    // result isn't used.
    if (type != LIST_ENEMY) takeOffList(visitor, type == LIST_FRIEND ? LIST_BLOCK : LIST_FRIEND, name);
    list->push_back(*player);
    visitor.send(stRelationAddFriend{.btType = type, .friendInfo = *player});
    return noRelationError;
}

// Everybody accepts a friendship immediately.
void addRelation(Visitor& visitor, const stRelationAdd& asked) {
    // The changes to the lists are sent from within `putOnList`, so the client gets them before
    // this result.
    const RelationError error = putOnList(visitor, asked.btType, asked.szName);
    visitor.send(stRelationAddRet{.btErrorCode = error, .btType = asked.btType, .szName = asked.szName});
    if (error == noRelationError && asked.btType == LIST_FRIEND)
        visitor.send(stRelationAddAnswerQuery{.szName = asked.szName, .boAgree = true});
}

}

int friendsOf(Visitor& visitor) { return int(visitor.role.state<RelationLists>().all[LIST_FRIEND].size()); }

bool hasBlocked(Visitor& visitor, std::string_view name) {
    return std::ranges::any_of(visitor.role.state<RelationLists>().all[LIST_BLOCK], isNamed(std::string{name}));
}

void askFriendship(Visitor& visitor, const std::string& name) {
    // Asks nothing if the player refuses such questions, if the other one isn't in the world, or
    // if they are friends already.
    if (visitor.role.state<settings::server::Stored>().record.boBlockFriendinvitation) return;
    const auto player = playerInWorld(visitor.realm, name);
    if (!player || std::ranges::any_of(visitor.role.state<RelationLists>().all[LIST_FRIEND], isNamed(name))) return;
    visitor.send(stRelationAddQuery{.szName = name, .dwLevel = player->dwLevel, .btJob = player->btJob, .btSex = player->btSex});
}

void installRelations(Realm& realm) {
    // Sent without a request, so that the client's map marks friends and enemies from the beginning.
    realm.listen(realm.loggedIn, [](Visitor& visitor) {
        // Goes through the same function as a request, so the client receives its usual answer for
        // each list.
        for (const RelationList list : {LIST_FRIEND, LIST_BLOCK, LIST_ENEMY}) tellRelations(visitor, {list});
    });
    realm.on(tellRelations);
    realm.on(addRelation);
    realm.on([](Visitor& visitor, const stRelationAddAnswerQuery& answer) {
        // A refusal changes nothing and needs no reply.
        if (answer.boAgree) putOnList(visitor, LIST_FRIEND, answer.szName);
    });
    realm.on([](Visitor& visitor, const stRelationDelete& asked) {
        const RelationError error = takeOffList(visitor, asked.btType, asked.szName);
        visitor.send(stRelationDeleteRet{.btErrorCode = error, .btType = asked.btType, .szName = asked.szName});
    });
    realm.answers.addWord("askFriendship", 1, [](Visitor& visitor, const Fields<' '>& arguments) {
        askFriendship(visitor, std::string{arguments[0]});
        return true;
    });
}

}
