/*
 * Registers the rune dialogs and their hint category. The exchange dialog's sample is prepared by
 * useSampleVoucher(), which performs the use action on a voucher from the item store, and does
 * nothing if none is held.
 */
#include "ui/equipment/runes/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "game/items/ItemStore.h"
#include "game/items/tip/ItemTips.h"
#include "ui/equipment/runes/RuneDialog.h"
#include "ui/equipment/runes/RuneExchangeDialog.h"

namespace equipment {

namespace {

void useSampleVoucher() {
    constexpr int voucher = 602;
    if (const items::stItem* held = items::ItemStore::getme().getbasestItem(voucher))
        items::ItemTips::getme().perform(items::TipAction::use, *held);
}

}

void installRunes() {
    hints::HintCategories::getme().add("fw");
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<RuneDialog>("RuneDialog", {.earlyGate = noCode});
    dialogs.add<RuneExchangeDialog>("RuneExchangeDialog", {.samples = {{.prepare = useSampleVoucher}}});
}

}
