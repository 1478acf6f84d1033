/*
 * Carries out the answer words `loopquest` and `elitequest` on the visitor's `Journal`. A handler
 * that returns false ends the answer there, so later steps of an answer can rely on the earlier
 * ones.
 */
#include "features/items/server/Belongings.h"
#include "features/quests/server/chain.h"

namespace quests::server {

namespace {

constexpr int mostStars = 10;

// A quest under way is shown as it stands; otherwise a temporary `Progress` with the offered stars
// is shown and not stored.
void offerLoopQuest(Visitor& visitor) {
    const Journal& journal = visitor.role.state<Journal>();
    const Progress offer{.quest = &questOf(RANDOMSTARQUEST_ID), .stars = journal.offeredStars};
    visitor.send(stQuestSendQuestInfo{.info = recordOf(visitor, journal.loop.quest ? journal.loop : offer)});
}

bool rerollLoopQuest(Visitor& visitor) {
    Journal& journal = visitor.role.state<Journal>();
    if (journal.loop.quest) return false;
    // The stars can't fall, and stop at ten: 9 and a draw of 2 make 11, cut to 10.
    journal.offeredStars = std::min(journal.offeredStars + visitor.realm.world.random.between(1, 3), mostStars);
    offerLoopQuest(visitor);
    return true;
}

bool acceptLoopQuest(Visitor& visitor) {
    Journal& journal = visitor.role.state<Journal>();
    if (!accept(visitor, journal.loop, {.quest = &questOf(RANDOMSTARQUEST_ID), .stars = journal.offeredStars})) return false;
    // Reset just after a success, so a refused `accept` leaves the rerolled stars alone.
    journal.offeredStars = Journal{}.offeredStars;
    return true;
}

bool actOnLoopQuest(Visitor& visitor, const Fields<' '>& given) {
    const std::string& action = given[0];
    Progress& loop = visitor.role.state<Journal>().loop;
    if (action == "reroll") return rerollLoopQuest(visitor);
    if (action == "accept") return acceptLoopQuest(visitor);
    if (action == "completed") return loop.status == QUESTCOMPLETED;
    if (action == "offer") offerLoopQuest(visitor);
    if (action == "fill") loop.stars = mostStars;
    // `end` returns the stars, which multiply TIMES: `end 3` on a ten-star quest gives the rewards
    // 30 times.
    if (action == "end")
        giveRewards(visitor, questOf(RANDOMSTARQUEST_ID), std::clamp(given.number(1), 1, 6) * end(visitor, loop));
    return true;
}

bool actOnEliteQuest(Visitor& visitor, const Fields<' '>& given) {
    Progress& elite = visitor.role.state<Journal>().elite;
    if (given[0] == "accept") return accept(visitor, elite, {.quest = &questOf(JINGYING_ID)});
    const SampleQuest& quest = questOf(JINGYING_ID);
    // Room is tested before paying, so a lack of it costs nothing and leaves the quest open.
    if (!items::server::hasRoom(visitor, quest.rewards) || !items::server::pay(visitor, given.number(2))) return false;
    end(visitor, elite);
    giveRewards(visitor, quest, std::clamp(given.number(1), 1, 3));
    return true;
}

}

void installLoopQuest(Realm& realm) {
    realm.answers.addWord("loopquest", 1, actOnLoopQuest);
    realm.answers.addWord("elitequest", 1, actOnEliteQuest);
}

}
