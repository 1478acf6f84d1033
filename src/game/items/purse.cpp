/*
 * Compares prices with the player's balances and opens the top-up prompt. Without a live player
 * nothing is affordable, not even a price of 0.
 */
#include "game/items/purse.h"

#include "engine/component/Q8UIManager.h"
#include "game/creatures/MainPlayer.h"

namespace items {

bool isGoldSatisfy(i64 price) {
    const MainPlayer* player = MainPlayer::live();
    // The first amount is widened before the addition, so the sum is formed in 64 bits.
    return player && i64{player->m_dwGold.get()} + player->m_dwBindGold.get() >= price;
}

bool isMoneySatisfy(i64 price) {
    const MainPlayer* player = MainPlayer::live();
    return player && player->m_dwMoney.get() >= price;
}

void showChargeInvoke(bool hasCharged, std::string_view hint) {
    const std::string_view prompt = hasCharged ? "chongzhidialog" : "weichongzhidialog";
    closeDialog(prompt); // a prompt that is already open would keep its old text
    openDialog(prompt, {.argument = std::string{hint}});
}

}
