/*
 * Sets up the shop models first, then the VIP and treasure hunt parts, the "shop" hint category
 * and three dialogs with their names. ChargeDialog and malldialog bring their own rules;
 * AuctionDialog gets its rules here.
 */
#include "ui/shops/install.h"

#include "engine/component/Q8UIManager.h"
#include "game/hints/HintCategories.h"
#include "game/shops/models.h"
#include "ui/shops/auction/AuctionDialog.h"
#include "ui/shops/charge/ChargeDialog.h"
#include "ui/shops/mall/malldialog.h"
#include "ui/shops/treasure/install.h"
#include "ui/shops/vip/install.h"

namespace shops {

void install() {
    installModels();
    installVip();
    installTreasureHunt();

    hints::HintCategories::getme().add("shop", {.icon = "main_top_shop"});
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<malldialog>("malldialog", malldialog::rules());
    dialogs.add<AuctionDialog>("AuctionDialog", {.createdBy = noCode});
    dialogs.add<ChargeDialog>("ChargeDialog", ChargeDialog::rules());
}

}
