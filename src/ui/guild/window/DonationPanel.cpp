#include "ui/guild/window/DonationPanel.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/orders.h"

namespace guild {

DonationPanel::DonationPanel(Q8Dialog& frame) : Page(frame) {
    constexpr int goldButton = 155, moneyButton = 512, closeButton = 567;
    close();
    description.setWordWrap(true);
    amount.setMaxChar(10);
    amount.setRestrict("0-9");
    listen(amount.focusin, [this] { amount.setText(""); });
    listen(amount.focusout, [this] { capAmount(); });
    get<Q8Button>(goldButton).onTap([this] { open(gold); });
    get<Q8Button>(moneyButton).onTap([this] { open(money); });
    listen(donateButton.touched, [this](const Touch& touch) {
        if (touch.phase == Touch::began) amountAtPress = leadingI64(amount.text());
    });
    donateButton.onTap([this] { donate(); });
    get<Q8Button>(closeButton).onTap([this] { close(); });
}

void DonationPanel::open(Currency currency) {
    if (std::exchange(givegoldtype, currency) != currency) amount.setText("");
    heading.setBgImage(currency == gold ? "guild_pic_texj" : "guild_pic_texk", "1");
    description.setText(text("guildMsg", currency));
    goldUnit.setVisible(currency == gold);
    panel.show();
}

void DonationPanel::capAmount() {
    const MainPlayer& player = MainPlayer::getme();
    const i64 owned = givegoldtype == gold ? i64{player.m_dwGold.get()} + player.m_dwBindGold.get() : player.m_dwMoney.get();
    amount.setText(toText(std::min(leadingI64(amount.text()), owned / unit())));
}

// If this tap has lowered the typed number, it sends nothing: the player must see the new one first.
void DonationPanel::donate() {
    if (leadingI64(amount.text()) < amountAtPress) return dropSecondTap();
    if (orderMore("HangHuiJuanXIan", int{givegoldtype}, leadingI64(amount.text()) * unit())) close();
}

}
