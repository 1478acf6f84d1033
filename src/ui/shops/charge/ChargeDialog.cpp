/*
 * Lists the offers for ingots and hands the tapped one to the payment interface. Code 1 brings the
 * fixed offers and code 2 the terms for a free amount, in either order, and both rebuild the
 * cells. Every purchase goes through oncharge, which refuses while the spinner is visible, so the
 * spinner is also the lock; lockCell alone changes it after construction. For the free amount,
 * showCustomOffer previews the price without touching the text, and settleCustomAmount writes the
 * corrected amount back.
 */
#include "ui/shops/charge/ChargeDialog.h"

#include "engine/component/doubleTap.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/sounds.h"
#include "game/hud/Hud.h"
#include "game/hud/gates.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/widgets/balances.h"

namespace shops {

namespace {
constexpr int offerButton = 14;
}

// The script that opens the dialog calls it by this second name, while codes 1 and 2 arrive under
// `ChargeDialog`.
DialogRules ChargeDialog::rules() { return {.createdBy = noCode, .shortcuts = {{.name = "ChongZhiDialog"}}}; }

ChargeDialog::ChargeDialog() : Q8Dialog("ui_chong") {
    onBack([this] { Close(); });
    sheet.setCross(false);
    get<Q8Button>(3).onTap([this] { Close(); });
    followBalances(*this, {{6, &MainPlayer::m_dwMoney}});

    constexpr std::size_t amountDigits = 6;
    input.setRestrict("0-9");
    input.setMaxChar(amountDigits);
    listen(input.focusin, [this] { input.setText(""); });
    listen(input.focusout, [this] { settleCustomAmount(); });
    listen(confirm.touched, [this](const Touch& touch) {
        // The amount is read at the press because losing the focus settles the text, possibly
        // before the tap arrives. With a maximum of 5000, a typed 999999 is kept here but settled
        // as 5000, so payCustomAmount sees the difference and doesn't pay.
        if (touch.phase == Touch::began) amountAtPress = leadingInt(input.text());
    });
    confirm.onTap([this] { payCustomAmount(); });
    get<Q8Button>(39).onTap([this] { closeCustomPanel(); });
    closeCustomPanel();

    spinner.setPivot({spinner.width() / 2, spinner.height() / 2});
    spinner.setPosition(width() / 2, height() / 2);
    spinner.hide();

    PayInterface& payment = PayInterface::getme();
    listen(payment.lockCell, [this](bool locked) { lockCell(locked); });
    listen(payment.UpdatedTransactions, [this](int result) {
        lockCell(false);
        if (result != 0) notice("支付失败,请重新尝试.");
    });

    onCode(1, &ChargeDialog::takeOffers);
    onCode(2, &ChargeDialog::takeCustomTerms);
    const auto askForOffers = [this] { ask(*this, "chongzhitubiao_jilu", answerTo("1")); };
    askForOffers();
    listen(MainPlayer::getme().m_dwMoney.changed, [askForOffers](u32 before) {
        if (MainPlayer::getme().m_dwMoney > before) askForOffers(); // a bonus may be used up by now
    });
    // This comes after the listeners, so that any signal that init sends reaches the dialog.
    payment.init();
}

void ChargeDialog::setVisible(bool on) {
    constexpr int topUpIsOff = 37;
    // Only showing is refused. Hiding must pass even when the sign is 0, or an open dialog would
    // stay.
    if (on && hud::Hud::getme().m_nhongZhiSign.get() == 0) notice(text("system", topUpIsOff));
    else Q8Dialog::setVisible(on);
}

void ChargeDialog::onShow() { playOpenDialogSound(*this); }

// The cells

void ChargeDialog::takeOffers(const Fields<'+'>& fields) {
    if (!offers.empty()) dropTapsUntilRest(sheet); // another amount may now be under his finger
    offers = readChargeOffers(fields);
    listCells();
}

void ChargeDialog::takeCustomTerms(const Json& terms) {
    custom = CustomAmount{terms.number("min"), terms.number("max"), terms.real("per")};
    get<Q8Label>(45).formatText(custom->least, custom->most);
    if (!customPanel.visible()) input.setText(toText(custom->least)); // a late answer must not replace what the player types
    showCustomOffer();
    listCells();
}

void ChargeDialog::listCells() {
    cells.clear();
    // Each handler keeps a copy of its offer, as takeOffers replaces the vector.
    for (const ChargeOffer& offer : offers)
        addCell(toText(offer.yb), "￥" + toText(offer.rmb), offer.per).get<Q8Button>(offerButton).onTap([this, offer] {
            oncharge(offer);
        });
    if (!custom) return;
    const std::string caption = text("chargeCustom", 1);
    Q8Button& button = addCell(caption, caption, 0).get<Q8Button>(offerButton);
    button.setFontsize(24);
    button.onTap([this] { openCustomPanel(); });
}

Row& ChargeDialog::addCell(const std::string& amount, const std::string& caption, double rebate) {
    Row& cell = cells.add();
    Q8Label& ingots = cell.get<Q8Label>(10);
    ingots.growRight();
    ingots.setText(amount);
    Q8Panel& line = cell.get<Q8Panel>(21);
    // The text must be set before this, as its width counts. A label at 40 that is 60 wide gives a
    // line of 100, which is then centred as a whole.
    line.setWidth(ingots.x() + ingots.width());
    line.centre();

    cell.get<Q8Button>(offerButton).setText(caption);
    Q8Panel& badge = cell.get<Q8Panel>(16);
    badge.touchable = false;
    badge.setVisible(rebate > 0);
    cell.get<Q8Label>(18).setText(toText(rebate));
    return cell;
}

// The custom amount

void ChargeDialog::openCustomPanel() {
    customPanel.show();
    followsInput = everyFrame([this] { showCustomOffer(); });
}

void ChargeDialog::closeCustomPanel() {
    customPanel.hide();
    followsInput.stop();
}

ChargeOffer ChargeDialog::showCustomOffer() {
    // Before the terms arrive, a default CustomAmount stands in, so this can run without them.
    ChargeOffer offer = custom.value_or(CustomAmount{}).offerFor(input.text());
    offer.index = int(cells.size());
    get<Q8Label>(30).setText(toText(offer.yb));
    get<Q8Label>(37).setText(toText(offer.per));
    return offer;
}

ChargeOffer ChargeDialog::settleCustomAmount() {
    const ChargeOffer offer = showCustomOffer();
    input.setText(toText(offer.rmb));
    return offer;
}

// If this tap corrects the typed amount, it doesn't pay: the player must see the new price first.
void ChargeDialog::payCustomAmount() {
    const ChargeOffer offer = settleCustomAmount();
    if (offer.rmb == amountAtPress) oncharge(offer);
    else dropSecondTap();
}

// Paying

void ChargeDialog::oncharge(const ChargeOffer& offer) {
    if (hud::refusedAcrossServers() || spinner.visible()) return;
    closeCustomPanel();
    PayInterface::getme().pay(offer);
}

// The lock lasts eight seconds at most, because the payment's result may never come.
void ChargeDialog::lockCell(bool locked) {
    spinner.setVisible(locked);
    // A repeated lock starts its eight seconds anew: locked at 0 s and again at 5 s, it ends at 13
    // s.
    spinning.stop();
    unlocking.stop();
    if (!locked) return;
    spinning = every(66ms, [this] { spinner.setRotation(spinner.rotation() + 1); });
    unlocking = after(8s, [this] { lockCell(false); });
}

}
