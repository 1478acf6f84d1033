/*
 * Shows the temple's rewards from construction on and counts down the seconds that a message with
 * code 1 brings.
 */
#include "ui/instances/timed/JiaLanShenDianXinXi.h"

#include "game/instances/outings.h"

namespace instances {

JiaLanShenDianXinXi::JiaLanShenDianXinXi() : Q8Dialog("jialanshendianxinxi") {
    constexpr std::size_t cellCount = 3;
    items::Rewards promised = rewardsOf(Activity::temple);
    promised.resize(cellCount); // cells without a reward stay visible, but empty
    rewards.show(promised);
    get<Q8Label>(4).formatText(secondtofulltime(0));
    onCode(1, &JiaLanShenDianXinXi::count);
    onCode(2, [this] { hide(); });
}

void JiaLanShenDianXinXi::count(int seconds) {
    showInPlace();
    // A count of 0 shows the panel but leaves the clock as it is.
    if (seconds > 0) timeLeft.start(seconds);
}

}
