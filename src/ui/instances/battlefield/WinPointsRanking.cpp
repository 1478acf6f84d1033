/*
 * Fills the lobby's ranking list and the player's own place from the server's answers. Page 1 of
 * the ranking redraws the list, while page 5 only leaves the fiftieth player's points in
 * `fiftiethsPoints` for a later redraw. So `askForFiftieth` has to go out before `ask`, or the
 * fifth row quotes an old or empty value. The signals carry other rankings too, so both listeners
 * compare the type first.
 */
#include "ui/instances/battlefield/WinPointsRanking.h"

#include "engine/component/Q8ListBox.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/shownNames.h"
#include "game/script/orders.h"

namespace instances {

namespace {

constexpr int winPoints = stTopMsg::RANK_TYPE_ZCFAME;
// Replies number the pages from 1 but requests from 0, hence the `- 1` in both requests: page 5 is
// asked for as 4.
constexpr int pageOfTheTenth = 1, pageOfTheFiftieth = 5;

// The last of a page's ten players is the tenth or the fiftieth overall. A page with fewer, say 4,
// has no such player and gives a dash.
std::string pointsAtPageEnd(std::span<const stTopInfo> page) {
    constexpr std::size_t fullPage = 10;
    return page.size() >= fullPage ? toText(page[fullPage - 1].dwFame) : "——";
}

// Tier 0 reads text 101 and tier 5 reads text 106.
items::Rewards rewardsOfTier(std::size_t tier) {
    constexpr int firstTier = 101;
    items::Rewards rewards;
    for (const Json& entry : textJson("kuafuzhanchang", firstTier + int(tier)).list())
        rewards.push_back(items::readReward(entry));
    return rewards;
}

}

WinPointsRanking::WinPointsRanking(Q8Dialog& lobby)
    : myPlace(lobby.get<Q8Label>(22)), rows(lobby.get<Q8ListBox>(25), lobby.get<Q8Panel>(15)) {
    myPlace.setText("");
    social::Rankings& rankings = social::Rankings::getme();
    lobby.listen(rankings.page, [this](const social::RankingPage& page) {
        if (page.type == winPoints) take(page);
    });
    lobby.listen(rankings.myPlace, [this](int type, int place) {
        if (type == winPoints) showMyPlace(place);
    });
}

void WinPointsRanking::askForFiftieth(const Asker& lobby) {
    social::Rankings::askForCrossServerPage(lobby, winPoints, pageOfTheFiftieth - 1);
}

void WinPointsRanking::ask(const Asker& lobby) {
    social::Rankings::askForCrossServerPage(lobby, winPoints, pageOfTheTenth - 1);
    social::Rankings::askForMyPlace(lobby, winPoints);
    ::ask(lobby, "CrossPanel");
}

void WinPointsRanking::take(const social::RankingPage& page) {
    if (page.number == pageOfTheTenth) showTiers(page.rows);
    if (page.number == pageOfTheFiftieth) fiftiethsPoints = pointsAtPageEnd(page.rows);
}

void WinPointsRanking::showTiers(std::span<const stTopInfo> players) {
    // Tiers 0 to 2 are single players, so the named ones start at 3 and `tierCount` is 6.
    enum Tier : std::size_t { toTheTenth = 3, toTheFiftieth, allOthers, tierCount };
    rows.clear();
    // The list has no more rows than the page has players: with 4 players it ends after the row
    // for places 4 to 10. This also keeps `players[tier]` within the page.
    for (std::size_t tier = 0; tier < std::min<std::size_t>(tierCount, players.size()); ++tier) {
        zcfamepanel& row = rows.add();
        switch (tier) {
        case toTheTenth: row.showBracket("4~10", "第10位胜点", pointsAtPageEnd(players)); break;
        case toTheFiftieth: row.showBracket("11~50", "第50位胜点", fiftiethsPoints); break;
        case allOthers: row.showBracket("参与奖", "需要胜点60", ""); break;
        default: row.showPlayer(players[tier]);
        }
        row.showRewards(rewardsOfTier(tier));
    }
}

void WinPointsRanking::showMyPlace(int place) {
    constexpr int outsideTheList = 50;
    // 49 is still shown as a number; 50 and above, such as 65535, read as unlisted.
    if (place >= outsideTheList) myPlace.setText("未上榜");
    else myPlace.formatText(place);
}

WinPointsRanking::zcfamepanel::zcfamepanel(const Q8Component& pattern)
    : Row(pattern), rewards(get<Q8Panel>(19), {.at = {float(textNumber("crossserverMsg", 1)), 0}, .pitch = {80, 0}}) {}

void WinPointsRanking::zcfamepanel::showPlayer(const stTopInfo& player) {
    constexpr int medals = 3;
    // `nNowRankNum` counts from 0, so 0 to 2 pick the images kfjjpm1 to kfjjpm3.
    const bool hasMedal = player.nNowRankNum >= 0 && player.nNowRankNum < medals;
    Q8Panel& medal = get<Q8Panel>(37);
    medal.setVisible(hasMedal);
    if (hasMedal) medal.setBgImage("kfjjpm" + toText(player.nNowRankNum + 1), "1");
    get<Q8Label>(16).hide();
    get<Q8Label>(17).setText(shownName(player.szName));
    get<Q8Label>(18).setText(toText(player.dwFame));
}

void WinPointsRanking::zcfamepanel::showBracket(std::string places, std::string caption, std::string points) {
    get<Q8Panel>(37).hide();
    get<Q8Label>(16).setText(std::move(places));
    get<Q8Label>(17).setText(std::move(caption));
    get<Q8Label>(18).setText(std::move(points));
}

void WinPointsRanking::zcfamepanel::showRewards(const items::Rewards& won) {
    rewards.show(won);
    for (std::size_t i = 0; i < rewards.size(); ++i) rewards[i].setCountAlign(DigitStyle::right);
}

}
