/*
 * Asks whether a new experience item may replace a running buff. onWish() notes the item's id and
 * fills in both names; a yes requests the use.
 */
#include "ui/items/prompts/jingyanTip.h"

#include "game/items/ItemStore.h"
#include "game/items/ItemUse.h"
#include "game/items/requests.h"

namespace items {

jingyanTip::jingyanTip() : Q8Dialog("jingyantip") {
    onBack([this] { hide(); });
    get<Q8Button>(5).onTap([this] {
        // A request that fails leaves the prompt open for another try.
        if (!pending || requestUse(pending)) hide();
    });
    get<Q8Button>(6).onTap([this] { hide(); });
}

void jingyanTip::onWish(const Wish& wish) {
    pending = {leadingU64(wish.argument)};
    const stItem* item = ItemStore::getme().bag().find(pending);
    // The item may have left the bag by now.
    if (!item) return Close();
    question.formatText(item->showname(), getItemName(ItemUse::getme().itemOfRivalBuff(item->dwBaseID)));
}

}
