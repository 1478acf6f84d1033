#include "game/items/recycling/ExperienceHold.h"

#include "game/creatures/MainPlayer.h"

namespace items {

namespace {
const AvatarBaseAbilityDecoder& trueValues() { return MainPlayer::getme().baseability; }
ExperienceHold::Bar trueBar() { return {trueValues().i64NowExp, trueValues().i64MaxExp}; }
}

ExperienceHold::ExperienceHold() : bar(trueBar()) {
    scope.listen(MainPlayer::getme().baseability.changed, [this](const auto& before) { follow(before.dwLevel); });
}

void ExperienceHold::follow(int levelBefore) {
    if (!held) bar = trueBar();
    else if (trueValues().dwLevel > levelBefore) levelsWon.push_back(trueValues().i64MaxExp);
}

void ExperienceHold::begin() {
    constexpr Milliseconds popupExpectedWithin = 5s;
    held = true;
    patience.stop();
    if (!hasPopup) patience = scope.after(popupExpectedWithin, [this] { end(); });
}

void ExperienceHold::popupShows() {
    hasPopup = true;
    patience.stop();
}

bool ExperienceHold::fillStep() {
    Bar next = bar;
    const i64 goal = levelsWon.empty() ? trueBar().value : next.maximum;
    if (next.value < goal) {
        const double rest = double(goal) - double(next.value); // as double, so that extreme numbers can't overflow
        if (addValue == 0) addValue = 100 * std::max<i64>(1, i64(rest / 500));
        next.value = rest <= double(addValue) ? goal : next.value + addValue;
    } else if (!levelsWon.empty()) {
        next = {0, levelsWon.front()};
        levelsWon.pop_front();
        addValue = 0;
    } else {
        bar = trueBar();
        addValue = 0;
        return false;
    }
    bar = next;
    return true;
}

void ExperienceHold::end() {
    held = hasPopup = false;
    patience.stop();
    levelsWon.clear();
    addValue = 0;
    bar = trueBar();
}

}
