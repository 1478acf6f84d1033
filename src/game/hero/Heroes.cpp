/*
 * Keeps each hero's state and activation countdown as the server last told them, and the waiting
 * times of the current hero. `takeStates` replaces the data of all three heroes before it emits
 * `statesTold`. A countdown that ends while the heroes' window is open asks the server again, and
 * the answer comes back through `takeStates` and `takeStanding`.
 */
#include "game/hero/Heroes.h"

#include "game/creatures/MainPlayer.h"
#include "game/guide/guideManager.h"
#include "game/items/Wearer.h"
#include "game/script/orders.h"

namespace hero {

namespace {

Heroes::State stateOfNumber(int number) {
    constexpr int locked = 0, active = 2;
    // Any number other than 0 and 2 counts as ready, not just 1.
    if (number == locked) return Heroes::State::locked;
    return number == active ? Heroes::State::active : Heroes::State::ready;
}

}

void Heroes::takeStates(const Json& list) {
    const std::vector<Json> told = list.list();
    for (int job = 1; job <= jobCount; ++job) {
        const auto found = std::ranges::find(told, job, [](const Json& each) { return each.number("JOB", 0); });
        const bool isListed = found != told.end();
        std::optional<State>& state = entries[std::size_t(indexOfJob(job))].state;
        // A hero who isn't in the list loses his old state, and the 0 seconds below stop his
        // countdown.
        state = isListed ? std::optional{stateOfNumber(found->number("STATE", 0))} : std::nullopt;
        countActivation(job, isListed ? found->number("DJS", 0) : 0);
        items::Wearers::getme().setOpenHero(job, state == State::active);
    }
    statesTold();
}

std::optional<Heroes::State> Heroes::stateOf(int job) const {
    return isHeroJob(job) ? entries[std::size_t(indexOfJob(job))].state : std::nullopt;
}

std::optional<int> Heroes::activationLeft(int job) const {
    if (!isHeroJob(job)) return std::nullopt;
    const Countdown& count = entries[std::size_t(indexOfJob(job))].activation;
    // Takes off the second that `countActivation` adds.
    return count.running() ? std::optional{count.left() - 1} : std::nullopt;
}

// The server's countdown must have ended when `requestBaseInfo` is sent, so this one runs a second longer.
void Heroes::countActivation(int job, int seconds) {
    constexpr int guideAt = 180;
    Countdown& count = entries[std::size_t(indexOfJob(job))].activation;
    if (seconds <= 0) return count.stop();
    // The cap leaves room for the extra second at the largest int.
    const int length = std::min(seconds, std::numeric_limits<int>::max() - 1) + 1;
    count.start(length, [this, job, before = length](int left) mutable {
        // Guides once, on the tick that crosses 180, even if ticks are skipped. If the server
        // tells 180 seconds, the countdown starts at 181 and still crosses; if it tells 179, it
        // starts at 180 and doesn't.
        if (std::exchange(before, left) > guideAt && left <= guideAt) guideTo(job);
        if (left == 0 && displayedJob != 0) requestBaseInfo(items::currentHeroJob());
        activationTicked();
    });
}

void Heroes::guideTo(int job) const {
    const bool hasWindow = displayedJob != 0;
    const int from = hasWindow ? displayedJob.get() : items::currentHeroJob();
    // The player needs no guide to a hero whom he already has in view.
    if (from == job || !MainPlayer::live()) return;
    const Guide previous = hasWindow ? previousInWindow : previousFromOutside;
    const Guide next = hasWindow ? nextInWindow : nextFromOutside;
    // With job 3 in view and job 1 soon ready, the guide leads to the previous hero.
    guide::guideManager::getme().SetStudyByIDFromSever(from > job ? previous : next);
}

void Heroes::takeStanding(const Fields<'+'>& code) {
    MainPlayer::getme().heroExp = code.number64(2);
    // The end of the cooldown emits nothing, so whoever depends on it must ask `cooldownLeft`.
    cooldown.start(code.number(3), [](int) {});
    revival.start(code.number(4), [this](int left) {
        if (left == 0) waitsChanged();
    });
    waitsChanged();
}

void requestBaseInfo(int job) { ask("HeroBaseInfo", indexOfJob(job)); }

}
