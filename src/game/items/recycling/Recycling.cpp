#include "game/items/recycling/Recycling.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/ItemStore.h"
#include "game/items/recycling/ExperienceHold.h"
#include "game/script/DialogCommands.h"
#include "game/script/orders.h"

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

void Recycling::requestDays() { ask("ClientGetOpendays()"); } // the brackets are part of the request's name

void Recycling::setOpenServerDay(int days) {
    day = days;
    todaysRules = rulesForDay(textJson("recovery", 1), days);
    dayTold();
}

Candidates Recycling::checkCollectItems(const std::vector<Id64>* among) {
    constexpr int lastDayWithoutRebirths = 7, fewPlaces = 5;
    if (!day) return {};
    Candidates found = collectCandidates(todaysRules, among);
    const int count = int(found.byLevel.ids.size() + (*day > lastDayWithoutRebirths ? found.byRebirths.ids.size() : 0));
    isNearlyFull = count > 0 && ItemStore::getme().getLeftCnt() <= fewPlaces;
    hasMany = count >= 10 * tens;
    showHint(isHintDue());
    return found;
}

void Recycling::acknowledgeHint() {
    if (!hintShows || (wasSeen && isNearlyFull)) return;
    wasSeen = true;
    ++tens;
    showHint(false);
}

void Recycling::showHint(bool shows) {
    if (std::exchange(hintShows, shows) != shows) hintChanged();
}

bool Recycling::recycle(std::span<const Id64> ids) {
    if (!Answers::getme().isUnderWay(sentAt)) sent.clear();
    std::vector<Id64> added{ids.begin(), ids.end()};
    std::erase_if(added,
                  [this](const Id64& id) { return std::ranges::count(recycleIds, id) + std::ranges::count(sent, id) > 0; });
    if (added.empty()) return true;
    recycleIds.insert(recycleIds.begin(), added.begin(), added.end());
    if (sendBatch(std::min(firstBatch, added.size()))) return true;
    recycleIds.erase(recycleIds.begin(), recycleIds.begin() + std::ssize(added));
    return false;
}

bool Recycling::sendBatch(std::size_t most) {
    const auto end = recycleIds.begin() + std::ptrdiff_t(std::min(most, recycleIds.size()));
    std::string joined;
    for (auto id = recycleIds.begin(); id != end; ++id) joined += (joined.empty() ? "" : "+") + id->text();
    if (!tryOrder("zhuangbeihuishousys", joined)) return false;
    sent.insert(sent.end(), recycleIds.begin(), end);
    sentAt = Clock::getme().now();
    recycleIds.erase(recycleIds.begin(), end);
    ExperienceHold::getme().begin();
    batches = scope.every(batchInterval + 1ms, [this] {
        if (recycleIds.empty()) batches.stop();
        else sendBatch(laterBatch); // repeated while the connection is lost
    });
    return true;
}

}
