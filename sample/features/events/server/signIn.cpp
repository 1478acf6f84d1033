/*
 * Keeps the set of days on which a player signed in, and answers the client's requests about it.
 * `sign` adds a day of the current month, asks for an award at certain totals and then sends both
 * views again. The other requests only report, except that `signToday` also copies today's state
 * to a variable that `countActiveness` reads.
 */
#include "features/events/server/signIn.h"

#include <ctime>

namespace events::server {

namespace {

using std::chrono::year_month_day;

year_month_day today() {
    const std::time_t now = std::chrono::system_clock::to_time_t(Clock::getme().date());
    const std::tm local = *std::localtime(&now);
    // `std::tm` counts years from 1900 and months from 0.
    return {std::chrono::year{local.tm_year + 1900}, std::chrono::month{unsigned(local.tm_mon) + 1},
            std::chrono::day{unsigned(local.tm_mday)}};
}

struct SignIns {
    explicit SignIns(const SampleRole& role) {
        if (!role.given) return;
        // These seven days go in without `sign`, so they bring no awards; the next award comes
        // with the tenth day.
        for (const int daysAgo : {2, 3, 5, 6, 8, 9, 10}) days.insert(std::chrono::sys_days{today()} - std::chrono::days{daysAgo});
    }
    std::set<year_month_day> days;
};

void tellSignedDays(Visitor& visitor) {
    std::string ofThisMonth;
    // The set keeps days of earlier months too, so year and month are both compared.
    for (const year_month_day day : visitor.role.state<SignIns>().days)
        if (day.year() / day.month() == today().year() / today().month()) ofThisMonth += '+' + toText(unsigned(day.day()));
    visitor.script("opendialog`YunRewardHallDialog`1" + ofThisMonth);
}

void tellSignIn(Visitor& visitor) {
    const auto& days = visitor.role.state<SignIns>().days;
    visitor.answer(formatText("SignIn_Page(%d+%d+%d+%d+%d)", int(today().year()), unsigned(today().month()),
                              unsigned(today().day()), days.size(), int(days.contains(today()))));
}

void sign(Visitor& visitor, const Fields<','>& asked) {
    constexpr std::size_t awardedCounts[] = {2, 5, 10, 18, 26};
    const year_month_day day = today().year() / today().month() / asked.number(0);
    auto& days = visitor.role.state<SignIns>().days;
    // `insert` stands last because it changes the set. Day 31 of a shorter month, a future day and
    // a day already signed all end here without an answer.
    if (!day.ok() || day > today() || !days.insert(day).second) return;
    if (std::ranges::count(awardedCounts, days.size()) > 0) visitor.answer(formatText("SignIn_Award(%d)", days.size()));
    tellSignedDays(visitor);
    tellSignIn(visitor);
}

void signToday(Visitor& visitor, const Fields<','>&) {
    const bool isSigned = visitor.role.state<SignIns>().days.contains(today());
    visitor.role.variables["signedToday"] = isSigned ? "2" : "0"; // the old value may be yesterday's
    visitor.answer(formatText("SignIn_Today(%d)", unsigned(today().day())));
}

}

void installSignIn(Realm& realm) {
    ScriptAnswers& answers = realm.answers;
    answers.onRequest("QianDao_QianDaoData", [](Visitor& visitor, const Fields<','>&) { tellSignedDays(visitor); });
    answers.onRequest("QianDao_DaKai", [](Visitor& visitor, const Fields<','>&) { tellSignIn(visitor); });
    answers.onRequest("QianDao_ZengJia", signToday);
    answers.onRequest("qiandao_buqian", sign);
}

}
