/*
 * Starts the mall guide for a player whose bag has none of the item chosen by job.
 */
#include "game/guide/mallGuide.h"

#include "game/creatures/MainPlayer.h"
#include "game/guide/guideManager.h"
#include "game/items/ItemStore.h"

namespace guide {

void guideToTheMallUnlessBought() {
    constexpr int warriorsItem = 20110, itemsPerJob = 100;
    // Job 1 gives 20110, job 2 gives 20210 and job 3 gives 20310.
    const int item = warriorsItem + (MainPlayer::getme().nJob() - 1) * itemsPerJob;
    if (items::ItemStore::getme().getItemCount(item) == 0) guideManager::getme().SetStudyByIDFromSever(mallGuide);
}

}
