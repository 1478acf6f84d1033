/*
 * Shows the contest of the zones and that of the players on two tabs. Choosing a tab requests its
 * data, which comes back under code 2 or 3 and is written into controls that the layout already
 * has. Code 5 changes only the badges on the two tabs. Claims go out as orders with the reward's
 * number.
 */
#include "ui/events/merge/ContestPage.h"

#include "game/creatures/MainPlayer.h"
#include "game/creatures/shownNames.h"
#include "game/events/rewards.h"
#include "game/script/orders.h"

namespace events {

namespace {

// The values go out in the request: the zones' tab sends `HeQuJiFenOpen(1)`, the players'
// `HeQuJiFenOpen(2)`.
enum Section { zoneSection = 1, playerSection };
constexpr int zoneTab = 12, playerTab = 33;

}

ContestPage::ContestPage(Q8Dialog& frame) : Page(frame), sections(frame, {.pages = get<Q8TabButton>(zoneTab).within<Q8Tab>()}) {
    for (const auto& [section, button] : {std::pair{zoneSection, zoneTab}, {playerSection, playerTab}})
        sections.add(get<Q8TabButton>(button), {.number = section, .requests = {{"HeQuJiFenOpen", toText(int{section})}}});

    // The server counts rewards from 1, the arrays from 0: the second joint reward sends
    // `HeQuJiFenJoinGet(2)`.
    for (std::size_t i = 0; i < zoneRewards.size(); ++i) zoneRewards[i].claim.onTap([i] { order("HeQuJiFenGet", i + 1); });
    for (std::size_t i = 0; i < jointRewards.size(); ++i) jointRewards[i].claim.onTap([i] { order("HeQuJiFenJoinGet", i + 1); });

    bossPageTime.hide(); // hidden until the time left is known
    onCode(2, &ContestPage::fillZones);
    onCode(3, &ContestPage::fillPlayers);
    onCode(5, &ContestPage::markSections);
}

void ContestPage::open() { sections.choose(zoneSection); }

ContestPage::Standing::Standing(Q8Dialog& frame, int nameLabel, int scoreLabel)
    : name(frame.get<Q8Label>(nameLabel)), score(frame.get<Q8Label>(scoreLabel)) {}

void ContestPage::Standing::write(const std::string& who, const std::string& points) const {
    // `shownName` keeps markup in a name from taking effect: `<b>` is written as `&lt;b&gt;`.
    name.setText(shownName(who));
    score.setText(points);
}

ContestPage::Reward::Reward(Q8Dialog& frame, int cellPanel, int button, int claimedMark, ClaimLook look)
    : cells(frame.get<Q8Panel>(cellPanel)),
      claim(frame.get<Q8Button>(button), std::move(look), {.claimed = &frame.get<Q8Panel>(claimedMark)}) {}

void ContestPage::Reward::show(const Json& rewards, int state) {
    cells.show(items::readRewards(rewards, "bind"));
    claim.show(readings::usual(state));
}

void ContestPage::fillZones(const Json& data) {
    std::size_t others = 0;
    for (const Json& zone : numberedFromOne(data)) {
        const bool isOwn = zone.number("zone") == data.number("pzone");
        // Skips instead of ending the loop, because the player's own zone may still follow. With
        // zones 5, 7, 8 and `pzone` 7, zone 7 goes to `ownZone`, 5 and 8 fill the first two other
        // places, and the third is blanked below.
        if (!isOwn && others == otherZones.size()) continue;
        const Standing& standing = isOwn ? ownZone : otherZones[others++];
        standing.write(zone.text("name") + "区", zone.text("jifen") + '/' + zone.text("max"));
    }
    while (others < otherZones.size()) otherZones[others++].write("", "");
    zoneRewards[0].show(data["item1"], data.number("bj1"));
    zoneRewards[1].show(data["item2"], data.number("bj2"));
    timeLeft.start(data.number("leftsec", 0));
    // Shown only after `start` has written the time into it.
    bossPageTime.show();
}

void ContestPage::fillPlayers(const Json& data) {
    rankRewards.show(items::readRewards(data["item"], "bind"));
    showJointRewards(data["join"].sequence());
    showRanking(data["rank"]);
    get<Q8Label>(67).setText(data.text("score", ""));
}

void ContestPage::showJointRewards(const std::vector<Json>& joint) {
    // Parallel to `jointRewards`: entry i is the label for reward i, so both need the same length
    // and order.
    constexpr std::array neededScores{71, 76, 80, 84};
    // The shorter list sets the bound, so neither is read past its end and a fifth reward is left
    // out.
    for (std::size_t i = 0; i < std::min(joint.size(), jointRewards.size()); ++i) {
        get<Q8Label>(neededScores[i]).setText(joint[i].text("jifen"));
        jointRewards[i].show(joint[i]["item"], joint[i].number("bj"));
    }
}

void ContestPage::showRanking(const Json& ranks) {
    int number = 0;
    for (const Standing& standing : topThree) {
        const std::string rank = toText(++number);
        // A rank that nobody holds reads as an empty object, whose missing name and score blank
        // the place.
        const Json player = ranks.has(rank) ? ranks[rank] : Json{};
        standing.write(player.text("name", ""), player.text("score", ""));
    }
    std::string ownRank = "未上榜";
    // The player is found by name among all the ranks sent, not just the top three, so a key of
    // "12" can show here.
    for (const auto& [rank, player] : ranks.members())
        if (player.text("name") == MainPlayer::getme().name()) ownRank = rank;
    get<Q8Label>(64).setText(ownRank);
}

void ContestPage::markSections(const Json& hints) {
    // A missing or zero count gives no positive hint for the badge. The parameter `hints` doesn't
    // hide the namespace, since a lookup before `::` ignores variables.
    for (const auto& [button, key] : {std::pair{zoneTab, "num1"}, {playerTab, "num2"}})
        hints::showBadge(get<Q8TabButton>(button), hints::countedIf(hints.number(key, 0) > 0));
}

}
