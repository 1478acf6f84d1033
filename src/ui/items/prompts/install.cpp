/*
 * Registers the three item prompts by name. The experience prompt also gets a sample state, which
 * opens it by way of a real use of an item instead of opening it directly.
 */
#include "ui/items/prompts/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/ItemUse.h"
#include "ui/items/prompts/JinZhuanTiShi.h"
#include "ui/items/prompts/SpecItemUseTips.h"
#include "ui/items/prompts/jingyanTip.h"

namespace items {

namespace {

// Opens `jingyanTip` by using triple experience while double experience runs.
void useRivalPill() {
    constexpr int doubleExperience = 6010, triplePill = 502;
    // The running buff must be there before the pill is used, or there is no rival to ask about.
    // Without a pill in the bag, nothing happens.
    MainPlayer::getme().m_BuffMap[doubleExperience] = {};
    if (const stItem* pill = ItemStore::getme().getbasestItem(triplePill)) ItemUse::getme().useItem(*pill);
}

}

void installPrompts() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<SpecItemUseTips>("SpecItemUseTips");
    dialogs.add<jingyanTip>("jingyanTip", {.samples = {{.prepare = useRivalPill}}});
    dialogs.add<JinZhuanTiShi>("JinZhuanTiShi");
}

}
