#include "game/items/recycling/Recycling.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/ItemStore.h"
#include "game/items/recycling/ExperienceHold.h"
#include "game/script/DialogCommands.h"

namespace items {

namespace {
constexpr std::size_t firstBatch = 46, laterBatch = 45;
constexpr Milliseconds batchInterval = 300ms;
}

void Recycling::listenToServer() {
    DialogCommands::getme().claim({.name = "bag", .code = "5+", .early = true}, [](const ScriptMsg& m) {
        if (MainPlayer::live()) getme().setOpenServerDay(Fields<'+'>{m.code}.number(1));
    });
}

void Recycling::requestDays() { request("ClientGetOpendays()"); } // the brackets are part of its name

void Recycling::setOpenServerDay(int days) {
    day = days;
    todaysRules = rulesForDay(textJson("recovery", 1), days);
    dayTold();
}

Candidates Recycling::checkCollectItems() {
    constexpr int lastDayWithoutRebirths = 7, fewPlaces = 5;
    if (!day) return {};
    Candidates found = collectCandidates(todaysRules);
    const int count = int(found.byLevel.ids.size() + (*day > lastDayWithoutRebirths ? found.byRebirths.ids.size() : 0));
    isNearlyFull = count > 0 && ItemStore::getme().getLeftCnt() <= fewPlaces;
    hasMany = count >= 10 * (tens + wasSeen);
    if (hasMany && wasSeen) ++tens;
    showHint(isHintDue());
    return found;
}

// That of a full bag can be put away only once.
void Recycling::acknowledgeHint() {
    if (!hintShows || (wasSeen && isNearlyFull)) return;
    wasSeen = true;
    showHint(false);
}

void Recycling::showHint(bool shows) {
    if (std::exchange(hintShows, shows) != shows) hintChanged();
}

void Recycling::recycle(std::span<const Id64> ids) {
    if (ids.empty()) return;
    recycleIds.insert(recycleIds.begin(), ids.begin(), ids.end());
    sendBatch(std::min(firstBatch, ids.size()));
}

void Recycling::sendBatch(std::size_t most) {
    std::string joined;
    for (; most > 0 && !recycleIds.empty(); --most, recycleIds.pop_front())
        joined += (joined.empty() ? "" : "+") + recycleIds.front().text();
    if (joined.empty()) return;
    ExperienceHold::getme().begin();
    request("zhuangbeihuishousys", joined);
    nextBatch.stop();
    nextBatch = scope.after(batchInterval + 1ms, [this] { sendBatch(laterBatch); });
}

}
