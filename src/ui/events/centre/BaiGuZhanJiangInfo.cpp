/*
 * Shows an activity's boss from each message with code 1. State 1 means that the fight is on; any
 * other state brings up the claim panel, and showBoard lays out its rows to match. The token count
 * does not depend on these messages: it is read at the start and again after each change in the
 * item store.
 */
#include "ui/events/centre/BaiGuZhanJiangInfo.h"

#include "game/items/ItemStore.h"
#include "game/script/formats.h"

#include <map>

namespace events {

BaiGuZhanJiangInfo::BaiGuZhanJiangInfo() : Q8Dialog("chumobossxinxi") {
    Q8Panel& description = get<Q8Panel>(36);
    description.hide();
    description.onTap([&description] { description.hide(); });
    get<Q8LabelButton>(35).onTap([&description] { description.setVisible(!description.visible()); });
    ownDamage.setShrink(true);
    listen(items::ItemStore::getme().changed, [this](const auto&...) { showTokens(); });
    showTokens();
    onCode(1, &BaiGuZhanJiangInfo::fill);
}

void BaiGuZhanJiangInfo::fill(const Json& boss) {
    constexpr int ownFight = 51, aboutFight = 35, claim = 19, ownRank = 54, description = 36;
    const bool fighting = boss.number("state", 0) == 1;
    get<Q8Button>(21).setText(fighting ? "退出战斗" : "前往领取");
    get<Q8Panel>(ownFight).setVisible(fighting);
    get<Q8LabelButton>(aboutFight).setVisible(fighting);
    get<Q8Panel>(claim).setVisible(!fighting);
    // The label that toggles the description has just been hidden, so a description left open must
    // go with it.
    if (!fighting) get<Q8Panel>(description).hide();
    if (fighting) {
        ownDamage.setText(FormatCount(boss.number64("mydamage")));
        get<Q8Label>(ownRank).setText(boss.text("myrank"));
    }
    showBoard(boss, fighting);
    showInPlace();
}

void BaiGuZhanJiangInfo::showBoard(const Json& boss, bool fighting) {
    // The places share one object with fields such as state, so only members with a positive
    // number as key and an object as value count. The map sorts by number: 10 follows 9, whatever
    // order they arrive in.
    std::map<int, Json> entries;
    for (const auto& [key, entry] : boss.members())
        if (const int place = leadingInt(key); place > 0 && entry.isObject()) entries[place] = entry;

    std::vector<ScoreBoard::Line> lines;
    for (const auto& [place, entry] : entries)
        lines.push_back(fighting ? ScoreBoard::Line{toText(place), entry.text("name"), FormatCount(entry.number64("damage"))}
                                 : ScoreBoard::Line{.score = entry.text("num")});
    board.show(lines);
    // The lines were made from the same map, so row i belongs to entry i.
    for (std::size_t i = 0; const auto& [_, entry] : entries) {
        Row& row = board[i++];
        row.get<Q8Label>(34).setVisible(fighting);
        if (!fighting) row.get<Q8Label>(17).setText(entry.text("msg")); // not by `board`, which would escape the server's mark-up
    }
}

void BaiGuZhanJiangInfo::showTokens() {
    constexpr int count = 12, token = 28;
    get<Q8Label>(count).setText(toText(items::ItemStore::getme().getItemCount(token)));
}

}
