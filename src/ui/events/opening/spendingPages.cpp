/*
 * Two pages about spending: a ranking in three levels with rewards to claim, and a picture that
 * leads to a web page. A tap on a level marks its button at once and asks the server; the answer,
 * code 10, then sets the clock, the mark and the rows. Code 12 touches only the badges on the
 * level buttons. The owner of the picture page must call `loadPicture`, since the constructor does
 * not, and the address comes separately with code 8.
 */
#include "ui/events/opening/spendingPages.h"

#include "engine/display/AssetManager.h"
#include "game/creatures/shownNames.h"
#include "game/events/publisher.h"
#include "game/events/rewards.h"
#include "game/hints/IconTip.h"
#include "game/script/orders.h"

namespace events {

namespace {

constexpr int levels = 3;
// Levels 1 to 3 have the buttons 228 to 230; 227 itself is the clock's label.
constexpr int levelButton(int level) { return 227 + level; }

LeftTimeTicker::Style treasureClock() {
    return {.prefix = "活动时间:",
            .face = [](int seconds) { return TimerFormat::FormatTimer(seconds, 0); },
            .running = green,
            .finishInvisible = true};
}

ClaimList::Rules treasureRules() {
    return {.sheet = 219,
            .row = 220,
            .button = 223,
            .claimedMark = 224,
            .look = {.notYet = {.skin = "anniu2"}, .claimable = {.skin = "anniu"}, .claimed = {.hidden = true}},
            .request = "DuobaoConsumeRankGet",
            .order = ClaimOrder::asSent,
            .cellPlaces = {.at = {420, 12}, .pitch = {100, 0}, .limit = 2}};
}

items::Rewards itemsOf(const Json& entry) {
    std::vector<Json> items;
    // An entry mixes its items with its own fields, so a new field that is not an item must be
    // excluded here too.
    for (const auto& [key, value] : entry.members())
        if (key != "name" && key != "state") items.push_back(value);
    return readRewards(items);
}

std::string inTwoLines(const std::string& name) {
    std::string markup = shownName(name);
    // Only the first plus becomes a line break: "A+B+C" is shown as "A" above "B+C".
    if (const std::size_t plus = markup.find('+'); plus != markup.npos) markup.replace(plus, 1, "<br>");
    return markup;
}

void writeTreasure(ClaimRow& row, const ClaimEntry& entry) {
    constexpr int name = 221, placePicture = 225;
    row.get<Q8Label>(name).setText(inTwoLines(entry.data.text("name", "")));
    row.get<Q8Panel>(placePicture).setBgImage("xfdbdi" + toText(entry.key), "1");
}

}

TreasurePage::TreasurePage(Q8Dialog& frame) : Page(frame), timeLeft(clock, treasureClock()), rewards(frame, treasureRules()) {
    for (int level = 1; level <= levels; ++level) get<Q8Button>(levelButton(level)).onTap([this, level] { chooseLevel(level); });
    onCode(10, &TreasurePage::fill);
    onCode(12, &TreasurePage::showHints);
}

void TreasurePage::chooseLevel(int level) {
    markLevel(level);
    turned.ask(*this, "DuoBaoConsumeRankPanel", level);
}

// A number outside 1 to 3 clears the marks of all levels.
void TreasurePage::markLevel(int marked) {
    for (int level = 1; level <= levels; ++level) get<Q8Button>(levelButton(level)).setSelected(level == marked);
}

void TreasurePage::fill(const Json& data) {
    constexpr int spent = 218;
    const std::string level = data.text("lvl");
    if (!turned.answered()) return;
    runClock(data.number("leftsec"));
    // The mark follows the level that the answer names, not the last tap.
    markLevel(leadingInt(level));
    get<Q8Label>(spent).formatText(data.text("yuanbao"));

    std::vector<ClaimEntry> entries;
    for (const Json& entry : data["rank"].numbered()) {
        // The place is the position in the list, from 1. It chooses the row's picture and goes
        // into the claim: the second entry of level "2" sends "2,2".
        const int place = int(entries.size()) + 1;
        entries.push_back({.key = place,
                           .state = readings::usual(entry.number("state")),
                           .rewards = itemsOf(entry),
                           .data = entry,
                           .argument = level + ',' + toText(place)});
    }
    rewards.show(std::move(entries), writeTreasure);
}

// After a countdown has ended, the label stays hidden until the next one starts.
void TreasurePage::runClock(int seconds) {
    constexpr int notBegun = -1;
    if (seconds > 0) return timeLeft.start(seconds);
    timeLeft.stop();
    // -1 means not begun; 0 and other negative numbers mean ended.
    clock.setText(seconds == notBegun ? "活动时间:" + red("未开启") : "本期夺宝活动已结束，请领取详情奖励");
}

// Levels that `counts` does not name keep their badges, so a message may cover just some of them.
void TreasurePage::showHints(const Json& counts) {
    for (int level = 1; level <= levels; ++level)
        if (const std::string key = toText(level); counts.has(key))
            hints::showBadge(get<Q8Button>(levelButton(level)), hints::countedIf(counts.number(key) > 0));
}

PublisherPage::PublisherPage(Q8Dialog& frame) : Page(frame) {
    holder.addChildAt(picture, 0);
    // Reads `website` at the tap, so an address that arrives later is used.
    holder.onTap([this] { openPublisherPage(website); });
    onCode(8, &PublisherPage::keepAddress);
}

void PublisherPage::loadPicture() {
    constexpr std::string_view name = "publisher_small";
    // The picture lets go of its texture before the atlas behind it is removed.
    picture.setTexture({});
    AssetManager::getme().removeTextureAtlas(name); // the publisher may have replaced the file
    latePicture.show(picture, AssetManager::getme().loadPicture("assets/icon/picture/publisher_small.jpg"), name);
}

}
