/*
 * Runs a prize wheel: one request sends the sectors and the list of winners, the other spins. A
 * spin needs one of each scroll. The number of spins is kept for each role, while the winners are
 * shared by the whole realm.
 */
#include "features/events/server/wheel.h"

#include "features/items/server/Belongings.h"

namespace events::server {

namespace {

constexpr int wheelScrolls[] = {600, 601};
constexpr items::Reward wheelPrizes[] = {{617, 10}, {210, 3}, {25, 5}, {1401, 1}, {619, 10}, {211, 1}, {501, 2}, {20000, 30000}};

struct WheelSpins {
    int count = 0;
};
struct WheelWinners {
    // Each entry is a name, an item ID and a count, with a `+` after each of them. New entries go
    // to the front.
    std::string list = "[12区]长风破浪会有时+1401+1+白若兰+211+1+[3区]温逸尘+20000+30000+顾星河+617+10+燕归来+25+5+沈星河+210+3+"
                       "叶孤舟+619+10+江小鱼+501+2+柳如烟+617+10+白露+20000+30000+陆乘风+25+5+";
};

void tellWheel(Visitor& visitor, const Fields<','>&) {
    std::string sectors;
    for (int sector = 0; const items::Reward& prize : wheelPrizes) {
        if (!sectors.empty()) sectors += ", ";
        sectors += formatText(R"("%d": {"item": {"index": %d, "num": %d, "bind": 1}})", ++sector, prize.id, prize.count);
    }
    visitor.answer("Wheel_Sectors(" + sectors + ")");
    visitor.script("opendialog`WonderfulActDialog`11`" + visitor.realm.state<WheelWinners>().list);
}

// The wheel stops in a fixed order, so that every run of the server is the same.
void spinWheel(Visitor& visitor, const Fields<','>&) {
    constexpr int apart = 3;
    const items::server::Belongings& own = visitor.role.state<items::server::Belongings>();
    for (const int scroll : wheelScrolls)
        if (own.count(scroll) == 0) return visitor.notice(items::getItemBase(scroll)->showname + "不足");
    // Since 3 and 8 have no common factor, eight spins meet each sector once: 0, 3, 6, 1, 4, 7, 2,
    // 5.
    const int sector = visitor.role.state<WheelSpins>().count++ * apart % int(std::size(wheelPrizes));
    const items::Reward& prize = wheelPrizes[sector];
    // The scrolls are taken only after the prize was given, so a failure here costs none.
    if (!items::server::giveAll(visitor, {prize})) return;
    for (const int scroll : wheelScrolls) items::server::take(visitor, scroll);

    std::string& winners = visitor.realm.state<WheelWinners>().list;
    winners = formatText("%s+%d+%d+", visitor.role.info.szName, prize.id, prize.count) + winners;
    // The client counts sectors from 1.
    visitor.script("opendialog`WonderfulActDialog`12`" + toText(sector + 1));
    visitor.script("opendialog`WonderfulActDialog`13");
}

}

void installWheel(Realm& realm) {
    realm.answers.onRequest("ZYZP_Plane0414", tellWheel);
    realm.answers.onRequest("ZYZP_Button0414", spinWheel);
}

}
