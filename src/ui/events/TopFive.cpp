/*
 * Fills five ranking rows from one message. The constructor lays the rows, so that they exist
 * before the first `show`. Each `show` lays them anew unless `keepsPlaces` is set, fills the rows
 * whose players the data names, and updates the player's own amount and the time left.
 */
#include "ui/events/TopFive.h"

#include "game/creatures/shownNames.h"

namespace events {

TopFive::TopFive(Q8Dialog& dialog, Rules given)
    : rules(std::move(given)), places(dialog.get<Q8Component>(rules.sheet), dialog.get<Q8Panel>(rules.row)),
      ownAmount(dialog.get<Q8Label>(rules.ownAmount)),
      timeLeft(dialog.get<Q8Label>(rules.timeLeft),
               {.finishedText = rules.finishedText, .format = TimerFormat::FORMAT_DHMS_NON_COLON}) {
    layRows();
}

void TopFive::layRows() {
    constexpr int placeCount = 5;
    places.clear();
    for (int i = 0; i < placeCount; ++i) {
        Place& place = places.add();
        place.rewards.emplace(place.get<Q8Component>(rules.rewards),
                              RewardPlaces{.pitch = {itembox::side, itembox::side}, .framed = rules.framed});
    }
}

void TopFive::show(const Json& data) {
    if (!rules.keepsPlaces) layRows();
    // The position in "rank" is the place: a null entry leaves its row alone and doesn't move the
    // next players up, and entries after the fifth are ignored.
    const std::vector<Json> players = data.list("rank");
    for (std::size_t i = 0; i < std::min(players.size(), places.size()); ++i)
        if (!players[i].isNull()) fill(i, players[i], data["item"]);
    ownAmount.setText(data.text("yuanbao", ""));
    timeLeft.start(data.number("leftsec", 0));
}

void TopFive::fill(std::size_t index, const Json& player, const Json& prizes) {
    constexpr std::size_t firstLowPlace = 4;
    const std::size_t number = index + 1;
    const std::string key = toText(number);
    // Prizes are keyed by place, so index 0 reads "1". Without a prize the amount and rewards are
    // cleared, which matters when the row is kept from an earlier `show`.
    const Json prize = prizes.has(key) ? prizes[key] : Json{};

    Place& place = places[index];
    Q8Panel& badge = place.get<Q8Panel>(rules.badge);
    badge.setBgImage("kfjjpm" + key, "1");
    if (rules.lowBadgeAt && number >= firstLowPlace) badge.setPosition(rules.lowBadgeAt->x, rules.lowBadgeAt->y);
    place.get<Q8Label>(rules.name).setText(shownName(player.text("name", "")));
    place.get<Q8Label>(rules.amount).setText(prize.text("needyuanbao", ""));
    place.rewards->show(prize.has("item") ? items::readRewards(prize["item"]) : items::Rewards{});
}

}
