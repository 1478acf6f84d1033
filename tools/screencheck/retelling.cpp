/*
 * Checks that a dialog looks the same after the server has repeated its messages. Two independent
 * copies of the process do this: one after some choices in the dialog, the other after a change of
 * the player's level, items and money. Each compares the looks before and after, and takes a third
 * look after mere waiting if they differ.
 */
#include "screencheck/retelling.h"

#include "features/combat/server/Fighter.h"
#include "features/items/server/Belongings.h"
#include "screencheck/choices.h"
#include "screencheck/looks.h"
#include "screencheck/taps.h"
#include "server/Realm.h"

namespace screencheck {

namespace {

constexpr Exception notToldAgain[] = {
    {"ActRankInfoDialog`1`", "another event's data in some states"},
    {"KaiFuHuoDong`1`", "opens the first tab"},
    {"SpecItemUseTips`1`", "answers a question that isn't asked while the prompt shows"},
    {"WonderfulActDialog`1`", "opens the first tab"},
    {"YunRewardHallDialog`11`", "selects the first tab"},
    {"control`17`", "one more line of a log"},
    {"control`99`", "one more line of the chat"},
    {"hongbaochirra`1`", "opens the first tab"},
};

// The server gives the player five levels and one more of each item, and takes his money.
void changeFortune(TestClient& game) {
    Visitor& player = *game.realm().visitors.front();
    auto& own = player.role.state<items::server::Belongings>();
    // The ids are collected first, so that each kind of item is given once and the list isn't
    // walked while it grows.
    std::set<int> ids;
    for (const items::stItem& item : own.all) ids.insert(item.dwBaseID);
    for (const int id : ids) items::server::give(player, id);
    own.gold = own.boundGold = own.money = own.giftCoupons = own.honour = 1;
    // The fields above are set directly, so the client must be told of them.
    items::server::tellBaseValues(player);
    combat::server::setLevel(player, player.role.info.nlevel + 5);
    game.pass(2s);
}

}

void retell(Meeting& meeting) {
    FrameWriter writer;
    // Walks over a copy of the list, which stays valid if messages are added meanwhile.
    for (const ToldMessages::Message& each : std::vector{meeting.told().all()})
        if (!isAmong(notToldAgain, each.kind)) meeting.game().server.pushBytes(writer.frame(RawMessage{each.id, each.fields}));
    meeting.game().pass(1s);
}

void tellAgain(Meeting& meeting) {
    if (!meeting.dialog()) return;
    // Lasts as long as the pause in retell, so compare also gets the looks that one second without
    // repeated messages brings.
    const auto wait = [&] {
        meeting.game().pass(1s);
        return true;
    };
    const auto hearAgain = [&] {
        retell(meeting);
        return true;
    };
    tellFromCopy([&] {
        choose(meeting);
        meeting.step("its data told again");
        const Looks before = looksOf(meeting), after = looksAfter(hearAgain, meeting);
        if (after != before) compare(before, looksAfter(wait, meeting), after, "told", meeting.report, mayChangeWhenTold);
        return ""s;
    });
    // Starts from the untouched dialog again, since the choices above were made in a copy that has
    // ended.
    tellFromCopy([&] {
        meeting.step("its data told again after the player's fortune has changed");
        changeFortune(meeting.game());
        const Looks before = looksOf(meeting, true), after = looksAfter(hearAgain, meeting, true);
        if (after != before) compare(before, looksAfter(wait, meeting, true), after, "deaf", meeting.report, mayChangeWhenTold);
        return ""s;
    });
}

}
