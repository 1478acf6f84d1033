#include "features/events/server/centre.h"

#include "server/Visitor.h"

namespace events::server {

namespace {

// A daily task. The variables in `counts` say how often it was done. Each claimed reward in `claims` counts too.
struct ActiveTask {
    int most, points; // the task gives `points` each time, at most `most` times
    std::vector<std::string> counts, claims;
};

}

std::string countActiveness(Visitor& visitor) {
    // The texts "ActiveHuoyue" name the tasks in this order.
    static const ActiveTask tasks[] = {
        {3, 10, {"loopDone"}, {}},      {2, 5, {"lairVisits"}, {}},
        {2, 10, {"eventsJoined"}, {}},  {2, 5, {"materialsDone1", "materialsDone2", "materialsDone3", "materialsDone4"}, {}},
        {1, 5, {"strengthenings"}, {}}, {1, 5, {}, {"onlineGift1", "onlineGift2", "onlineGift3", "onlineGift4"}},
        {1, 10, {}, {"signedToday"}},   {1, 10, {"worships"}, {}}};
    constexpr int pointsForAChest = 20, chests = 5;
    int value = 0;
    std::string done;
    for (const ActiveTask& task : tasks) {
        int times = 0;
        for (const std::string& name : task.counts) times += leadingInt(visitor.variable(name));
        for (const std::string& name : task.claims) times += visitor.variable(name) == "2";
        times = std::min(times, task.most);
        value += times * task.points;
        done += ',' + toText(times);
    }
    for (int chest = 1; chest <= std::min(value / pointsForAChest, chests); ++chest)
        if (visitor.variable("activeChest" + toText(chest)) == "0") visitor.answer(formatText("Activeness_Reached(%d)", chest));
    return toText(value) + done;
}

void installCentre(Realm& realm) {
    realm.answers.onRequest("HuoYueDuClientOpen", [](Visitor& visitor, const Fields<','>&) {
        visitor.answer("Activeness(" + countActiveness(visitor) + ')');
    });
    // In answer files, `time NAME` sets NAME to the seconds since 1970.
    realm.answers.addWord("time", 1, [](Visitor& visitor, const Fields<' '>& words) {
        visitor.role.variables[words[0]] = toText(std::chrono::system_clock::to_time_t(Clock::getme().date()));
        return true;
    });
    // In answer files, `minutes NAME SECONDS` sets NAME to the whole minutes in SECONDS.
    realm.answers.addWord("minutes", 2, [](Visitor& visitor, const Fields<' '>& words) {
        visitor.role.variables[words[0]] = toText(words.number(1) / 60);
        return true;
    });
}

}
