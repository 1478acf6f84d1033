/*
 * Fills the night battle's panel from two messages: code 1 brings the ranking, code 2 the player's
 * own score. Only the handler of the second calls `showInPlace`.
 */
#include "ui/instances/timed/YeZhanAshvelXinXi.h"

#include "game/creatures/MainPlayer.h"
#include "game/script/orders.h"

namespace instances {

YeZhanAshvelXinXi::YeZhanAshvelXinXi() : Q8Dialog("yezhanashvelxinxi") {
    onCode(1, &YeZhanAshvelXinXi::showRanking);
    onCode(2, &YeZhanAshvelXinXi::showScore);
}

void YeZhanAshvelXinXi::showRanking(const Json& battle) {
    constexpr int places = 10;
    constexpr Ink ownSide{0x00CCFF};
    const Json ranking = battle["rank"];
    std::vector<ScoreBoard::Line> lines;
    for (int number = 1; number <= places; ++number) {
        const std::string place = toText(number);
        // Gaps are skipped without renumbering: if only 1 and 3 are sent, the lines still read 1
        // and 3.
        if (!ranking.has(place)) continue;
        const Json entry = ranking[place];
        const bool isAlly = entry.number("battle") == MainPlayer::getme().guildWarId();
        lines.push_back({place, entry.text("name"), entry.text("score"), isAlly ? ownSide : red});
    }
    board.show(lines);
}

void YeZhanAshvelXinXi::showScore(const Json& own) {
    get<Q8Label>(12).setText(own.text("score"));
    showInPlace();
}

void YeZhanAshvelXinXi::leaveBattle() {
    // If the order can't be sent, the panel stays, and the player can try again.
    if (order("YeZhanLeave")) hide();
}

}
