/*
 * Turns a script message with the siege's scores into two score labels and two ranking lists. The
 * player's and the guild's score are kept as text, so a change of tab only picks one of them and
 * needs no new message.
 */
#include "ui/guild/siege/LcbattleInfoDialog.h"

#include "game/hud/Revival.h"

namespace guild {

namespace {

// A score that is missing or empty reads as "0", so the labels are never blank.
std::string scoreIn(const Json& part) {
    const std::string score = part.text("score", "");
    return score.empty() ? "0" : score;
}

// `ranking` is an object whose keys are the places, or an array in the order of the places.
std::vector<ScoreBoard::Line> linesByPlace(const Json& ranking) {
    std::vector<ScoreBoard::Line> lines;
    const auto add = [&lines](std::string place, const Json& entry) {
        lines.push_back({std::move(place), entry.text("name", ""), entry.text("score", "")});
    };
    for (const auto& [place, entry] : ranking.members()) add(place, entry);
    if (!ranking.isObject())
        for (const Json& entry : ranking.sequence()) add(toText(lines.size() + 1), entry);
    // Sorts by number, since as text "10" would come before "2". Entries with equal places keep
    // their order.
    std::ranges::stable_sort(lines, {}, [](const ScoreBoard::Line& line) { return leadingInt(line.place); });
    return lines;
}

}

LcbattleInfoDialog::LcbattleInfoDialog() : Q8Dialog("ui_hvdxinxi") {
    listen(tabs.tabselected, [this](int) { showPageScore(); });
    onCode(1, &LcbattleInfoDialog::showScores);
}

void LcbattleInfoDialog::showScores(const ScriptMsg& message) {
    if (message.data.empty()) return;
    const Json scores = Json::parse(message.first());
    // A part that the message lacks counts as empty: its score falls back to "0" and its list is
    // emptied, rather than keeping the old values.
    const auto part = [&scores](std::string_view key) { return scores.has(key) ? scores[key] : Json{}; };
    personScore = scoreIn(part("mytab"));
    guildScore = scoreIn(part("myguildtab"));
    ownScore.setPlainText(personScore);
    showPageScore();
    players.show(linesByPlace(part("ranktab")));
    guilds.show(linesByPlace(part("guildranktab")));
    hud::Revival::getme().lczb = true;
    showInPlace();
}

void LcbattleInfoDialog::showPageScore() { pageScore.setPlainText(guildsTab.selected() ? guildScore : personScore); }

}
