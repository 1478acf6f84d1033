/*
 * Sets up the entries to the timed events. Each hands its layout and its enter order to
 * `RewardEntry`, shows its activity's rewards at construction, and slides in anew on a message
 * with code 1.
 */
#include "ui/instances/timed/timedEntries.h"

#include "game/instances/outings.h"

namespace instances {

JiQingBiguan::JiQingBiguan() : RewardEntry("jiqingbiguan", "JQBG_JINRU", silent) {
    showRewards(rewardsOf(Activity::closedTraining), hiddenWithPanel);
    onCode(1, &JiQingBiguan::slideInAnew);
}

JiaLanShenDian::JiaLanShenDian() : RewardEntry("jialanshendian", "JLSD_jinru", sounds, /*framed=*/false) {
    get<Q8Label>(66).touchable = false;
    showRewards(rewardsOf(Activity::temple), leftEmpty);
    onCode(1, &JiaLanShenDian::slideInAnew);
}

JinZhuFuben::JinZhuFuben() : RewardEntry("jinzhufuben", "JLSD_jinru", silent) {
    showRewards(rewardsOf(Activity::temple), leftEmpty);
    onCode(1, &JinZhuFuben::slideInAnew);
}

}
