/*
 * Finds orders that get lost or become dearer when a player taps fast. For a control that orders
 * something, a patient run in a copied process notes the order and the price of the taps that had
 * an effect. A second copy slows the game down, taps again every 450 ms and is measured against
 * these notes. What happens in the copies doesn't touch the caller's game, but their faults go to
 * the same report.
 */
#include "screencheck/repeats.h"

#include "game/creatures/MainPlayer.h"

namespace screencheck {

namespace {

constexpr Exception mayBeDropped[] = {
    {"10/3 ", "the same player for the blacklist"},
    {"2/108 ", "a scroll that leads to another map"},
    {"40/7 ", "an application to the same team"},
    {"40/10 ", "an invitation of the same player"},
    {"GouMaiHaoJiao", "a horn, of which a guild needs one"},
    {"GongXunQuest_Onekey", "the rest of the quests, for much gold"},
    {"QiFu(", "coupons for as many ingots"},
    {"RefreshWard", "a better reward, which he must see first"},
    {"RiChang_shangjiao_ChuMo", "one of three offers at a time"},
    {"RuneDuihuan", "a rune by chance, which he must see first"},
    {"WorshipGetWard", "a reward that the answer makes smaller"},
    {"cangbaoge_lingqu", "a prize, whose place the next one takes"},
    {"cangbaogeusejinyan", "all experience of the page"},
    {"saveGenius", "the same choice of talents"},
    {"huanrenwu_shuaxingxingji", "another quest, which he must see first"},
    {"xfxmove", "a journey"},
};

// Adds both kinds as i64, so that the sum of two large amounts fits.
i64 ingots() { return i64{MainPlayer::getme().m_dwMoney.get()} + MainPlayer::getme().m_dwBindMoney.get(); }

// The first line is the order. The others are the prices of the taps, up to the first one that changes nothing.
std::string tapPatiently(Meeting& meeting, const Tap& tap) {
    constexpr int mostTaps = 4;
    return tellFromCopy([&] {
        const std::string order = orderBy(meeting.game(), tap.place);
        std::string lines = order;
        for (int taps = 0; taps < mostTaps && !order.empty(); ++taps) {
            // If this list is still the same after the pause, the tap had no answer, and the
            // patient player stops.
            const std::vector<ToldMessages::Message> before = meeting.told().all();
            const i64 owned = ingots();
            // The first order has already been given above, so the first round only waits for its
            // answer. Later rounds tap again, and end if a different order or none comes out.
            if (taps > 0 && orderBy(meeting.game(), tap.place) != order) break;
            meeting.game().pass(600ms);
            if (meeting.told().all() == before) break;
            lines += '\n' + toText(owned - ingots());
        }
        return lines;
    });
}

// A price stands beside its button.
bool shows(i64 price, const Tap& tap, const Meeting& meeting) {
    return std::ranges::any_of(targetsOf(meeting), [&](const auto& target) {
        const auto names = [&](const std::string& text) { return leadingI64(text) == price; };
        return target.first == tap.key && std::ranges::any_of(textsIn(*target.second->host()), names);
    });
}

void repeat(Meeting& meeting, const Tap& tap, const std::string& behind) {
    meeting.step(behind + "repeated taps on " + tap.key.name);
    const std::string patiently = tapPatiently(meeting, tap);
    const Fields<'\n'> lines{patiently};
    const std::string& order = lines[0];
    // An order that costs 10 and then 20 gives three lines. Two lines mean that only the first tap
    // had an effect.
    if (lines.size() < 3) return; // nobody can repeat it
    tellFromCopy([&] {
        slowDown(meeting.game());
        for (std::size_t taps = 1; taps < lines.size(); ++taps) {
            const i64 price = lines.number64(taps);
            // With the prices 10 and 20, the second tap is a surprise unless a text beside the
            // button starts with 20. This must be asked before the tap, because the tap may change
            // the texts.
            const bool isSurprise = price > lines.number64(1) && !shows(price, tap, meeting);
            const bool isOut = orderBy(meeting.game(), tap.place) == order;
            const std::string which = formatText("%s, the %d. time", order, taps);
            if (isOut && isSurprise) meeting.report.add(tap.key.name, "dearer", which + formatText(", for %d ingots", price));
            // A missing order is a fault only if the patient tap cost nothing. Where it cost
            // ingots, holding the tap back is accepted.
            if (!isOut && price <= 0 && !isAmong(mayBeDropped, order)) meeting.report.add(tap.key.name, "dropped", which);
            if (!isOut) break;
            meeting.game().pass(450ms);
        }
        return ""s;
    });
}

}

void repeatOrders(Meeting& meeting, const std::vector<TriedTap>& taps, std::set<std::string>& tried) {
    for (const TriedTap& tap : taps)
        if (tap.orders && tried.insert(tap.key.name).second) repeat(meeting, tap, "");
    tapOnwards(meeting, taps, tried, [&](const std::string& behind, const std::vector<Tap>& brought) {
        for (const Tap& tap : brought) repeat(meeting, tap, behind);
    });
}

}
