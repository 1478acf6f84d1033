/*
 * Shows one day's contest: its prizes, the four leading places and four goals to claim.
 * followToday and chooseDay ask the server, and the answer reaches fill, which settles shownDay
 * before it draws the rest. Claims are sent for shownDay, so it has to match the goals on screen.
 * The player's own place arrives separately from Rankings and is shown if its type equals
 * rankType.
 */
#include "ui/events/opening/OpeningDayPage.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/shownNames.h"
#include "game/hints/IconTip.h"
#include "game/hud/Hud.h"
#include "game/script/orders.h"
#include "game/social/Rankings.h"
#include "game/social/nameActions.h"
#include "ui/widgets/nameMenu.h"

namespace events {

namespace {

constexpr std::string_view unlisted = "未上榜";

// Day 1 has button 80 and day 7 has button 86.
constexpr int dayButton(int day) { return 79 + day; }

ClaimLook goalLook() {
    return {.notYet = {.skin = "anniu2", .caption = "未达成"},
            .claimable = {.skin = "anniu", .caption = "领取"},
            .claimed = {.hidden = true}};
}

// If today is day 5, day 4 reads "已结束", day 5 has its number with the name below, and day 6 has
// the number alone.
std::string dayCaption(int day, int today, const std::string& name) {
    if (day < today) return "已结束";
    const std::string number = "第" + toText(day) + "天";
    return day == today ? number + "<br>" + name : number;
}

}

OpeningDayPage::Place::Place(Q8Dialog& dialog, int row, int name, int score)
    : row(dialog.get<Q8Panel>(row)), name(dialog.get<Q8LabelButton>(name)), score(dialog.get<Q8Label>(score)) {}

OpeningDayPage::Goal::Goal(Q8Dialog& dialog, int row, int condition, int button, int cells, int claimedMark)
    : row(dialog.get<Q8Panel>(row)), condition(dialog.get<Q8Label>(condition)),
      claim(dialog.get<Q8Button>(button), goalLook(), {.claimed = &dialog.get<Q8Panel>(claimedMark)}),
      rewards(dialog.get<Q8Panel>(cells), {.pitch = {100, 0}, .limit = 2}) {}

OpeningDayPage::OpeningDayPage(Q8Dialog& frame) : Page(frame) {
    for (int day = 1; day <= DAYS; ++day) get<Q8Button>(dayButton(day)).onTap([this, day] { chooseDay(day); });
    for (Place& place : places) {
        place.row.hide();
        // The handler keeps a reference to an element of places, so the page must not move once it
        // is built.
        place.name.onTap([this, &place] { openMenu(place); });
        menu.spare(place.name);
    }
    for (int number = 1; Goal & goal : goals) {
        goal.row.hide();
        // The capture takes the value before the increment, so the goals get the numbers 1 to 4,
        // which the order counts from 1.
        goal.claim.onTap([this, number = number++] {
            if (order("KaiFuJingJiGet", shownDay, number)) claimedAt = Clock::getme().now();
        });
    }
    wireNameMenu(*this, menuPlayer,
                 {{168, social::startPrivateChat},
                  {169, social::viewEquipment},
                  {170, social::inviteToTeam},
                  {171, social::inviteToGuild},
                  {172, social::add2FriendList},
                  {174, social::add2BlackList}});
    help.toggleWith(get<Q8Button>(99));
    onCode(6, &OpeningDayPage::fill);
    onCode(7, &OpeningDayPage::showHints);

    listen(social::Rankings::getme().myPlace, [this](int type, int place) {
        constexpr int myPlace = 166, firstUnlisted = 100;
        // Places from 100 on count as unlisted. Answers about another ranking are ignored, as they
        // may belong to a day that was shown before.
        if (type == rankType) get<Q8Label>(myPlace).setText(place < firstUnlisted ? toText(place) : std::string{unlisted});
    });
}

// Drops the chosen day and the memory of a claim, so that the next answer decides which day is
// shown. Day 0 in the request leaves the choice to the server.
void OpeningDayPage::followToday() {
    chosenDay.reset();
    claimedAt = Milliseconds::min();
    told.ask(*this, "KaiFuJingJiOpen", 0);
}

void OpeningDayPage::chooseDay(int day) {
    chosenDay = day;
    markDay(day);
    if (day != shownDay) showGoals({}); // else a tap could claim the previous day's reward
    told.ask(*this, "KaiFuJingJiOpen", day);
}

// If day 5 is shown and a claim awaits its answer, an answer with opendays 6 still fills day 5;
// the next one moves to day 6. A day that the player chose stays in both cases.
void OpeningDayPage::fill(const Json& data) {
    constexpr int description = 98;
    // Skips data that comes while the request for another day is still open.
    if (!told.answered()) return;
    const int today = data.number("opendays");
    get<Q8Label>(description).setText(data.text("str", ""));
    runClock(data.number("leftsec", 0));
    // The answer to a claim is about the claimed day, even after midnight.
    if (chosenDay || !Answers::getme().isDue(claimedAt)) shownDay = chosenDay.value_or(today);
    // This and the next call read shownDay, so they must follow its assignment.
    showDays(today);
    askForMyPlace(shownDay);

    const std::vector<Json> listed = data["item"].numbered();
    for (std::size_t i = 0; i < std::min(listed.size(), prizes.size()); ++i) prizes[i].show(items::readRewards(listed[i]));
    showPlaces(data["rank"].numbered());
    showGoals(data["join"].numbered());
}

// A negative time means no end. The ticker stops first, or its next tick would overwrite the text.
void OpeningDayPage::runClock(int seconds) {
    if (seconds >= 0) return timeLeft.start(seconds);
    timeLeft.stop();
    clock.setText("永久");
}

void OpeningDayPage::askForMyPlace(int day) {
    constexpr int rankings[DAYS] = {15, 57, 16, 12, 18, 19, 4}; // the `stTopMsg::Type` of each day's ranking
    // Day 5 takes index 4 and so ranking 18. A day outside 1 to 7 leaves the former ranking in
    // place.
    if (day >= 1 && day <= DAYS) rankType = rankings[day - 1];
    social::Rankings::askForMyPlace(*this, rankType);
}

void OpeningDayPage::showDays(int today) {
    const std::vector<std::string> names = textList("openServerMsg", 1);
    for (int day = 1; day <= DAYS; ++day) {
        Q8Button& button = get<Q8Button>(dayButton(day));
        button.setText(dayCaption(day, today, std::size_t(day) <= names.size() ? names[std::size_t(day - 1)] : ""));
        button.setEnabled(day <= today);
    }
    markDay(shownDay);
}

void OpeningDayPage::markDay(int marked) {
    for (int day = 1; day <= DAYS; ++day) get<Q8Button>(dayButton(day)).setSelected(day == marked);
}

void OpeningDayPage::showPlaces(const std::vector<Json>& listed) {
    constexpr u32 colours[] = {0xFF0000, 0x33CCFF, 0x33FF66, 0x0FFFFF}, grey = 0x666666;
    menu.hide(); // it belongs to a player of the old list
    for (std::size_t i = 0; i < places.size(); ++i) {
        Place& place = places[i];
        place.row.setVisible(i < listed.size());
        // Past the end of the list there is no entry to read.
        if (!place.row.visible()) continue;
        const std::string name = listed[i].text("name", ""), score = listed[i].text("score", "");
        const Colour colour{listed[i].number("flag", 0) == 1 ? grey : colours[i]};
        // This score marks a vacant place. Its name is still displayed, but without a player
        // openMenu keeps the menu shut.
        place.player = score == unlisted ? "" : name;
        place.name.setText(shownName(name));
        place.score.setText(score);
        place.name.setTextColor(colour);
        place.score.setTextColor(colour);
    }
}

void OpeningDayPage::showGoals(const std::vector<Json>& listed) {
    for (std::size_t i = 0; i < goals.size(); ++i) {
        Goal& goal = goals[i];
        goal.row.setVisible(i < listed.size());
        if (!goal.row.visible()) continue;
        goal.condition.setText(listed[i].text("lv", ""));
        goal.claim.show(readings::usual(listed[i].number("bj")));
        goal.rewards.show(items::readRewards(listed[i]["item"]));
    }
}

void OpeningDayPage::openMenu(const Place& place) {
    // A second tap on the same player closes the menu, while a tap on another one moves it. This
    // must be worked out before menuPlayer is overwritten.
    const bool closes = place.player.empty() || (menu.isShown() && menuPlayer == place.player);
    menuPlayer = place.player;
    menu.panel.setVisible(!closes);
    if (closes) return;
    // The row and the menu may have different parents, so the row's right edge is converted
    // through global coordinates.
    menu.panel.setPosition(menu.panel.parent()->toLocal(place.row.toGlobal({place.row.width(), 0})));
    hud::Hud::getme().nameMenuOpened();
}

// Changes the badges of the days that the message names; the others keep theirs.
void OpeningDayPage::showHints(const Json& counts) {
    for (int day = 1; day <= DAYS; ++day)
        if (const std::string key = toText(day); counts.has(key))
            hints::showBadge(get<Q8Button>(dayButton(day)), hints::countedIf(counts.number(key) > 0));
}

}
