#include "features/quests/server/chain.h"

namespace quests::server {

namespace {

constexpr int mostStars = 10;

void offerLoopQuest(Visitor& visitor) {
    const Journal& journal = visitor.role.state<Journal>();
    const Progress offer{.quest = &loopQuest(), .stars = journal.offeredStars};
    visitor.send(stQuestSendQuestInfo{.info = recordOf(visitor, journal.loop.quest ? journal.loop : offer)});
}

bool rerollLoopQuest(Visitor& visitor) {
    Journal& journal = visitor.role.state<Journal>();
    if (journal.loop.quest) return false;
    journal.offeredStars = std::min(journal.offeredStars + visitor.realm.world.chance.between(1, 3), mostStars);
    offerLoopQuest(visitor);
    return true;
}

bool acceptLoopQuest(Visitor& visitor) {
    Journal& journal = visitor.role.state<Journal>();
    if (journal.loop.quest) return false;
    journal.loop = {.quest = &loopQuest(), .stars = std::exchange(journal.offeredStars, Journal{}.offeredStars)};
    visitor.send(stQuestCreate{recordOf(visitor, journal.loop)});
    tell(visitor, journal.loop);
    return true;
}

void endLoopQuest(Visitor& visitor, int times) {
    Journal& journal = visitor.role.state<Journal>();
    const Progress ended = std::exchange(journal.loop, {});
    if (ended.quest) visitor.send(stQuestFinish{ended.quest->id, QUESTFINISH});
    giveRewards(visitor, loopQuest(), times * (ended.quest ? ended.stars : journal.offeredStars));
}

bool actOnLoopQuest(Visitor& visitor, const Fields<' '>& given) {
    const std::string& action = given[0];
    if (action == "reroll") return rerollLoopQuest(visitor);
    if (action == "accept") return acceptLoopQuest(visitor);
    if (action == "completed") return visitor.role.state<Journal>().loop.status == QUESTCOMPLETED;
    if (action == "offer") offerLoopQuest(visitor);
    if (action == "end") endLoopQuest(visitor, std::clamp(given.number(1), 1, 6));
    return true;
}

}

void installLoopQuest(Realm& realm) { realm.answers.addWord("loopquest", 1, actOnLoopQuest); }

}
