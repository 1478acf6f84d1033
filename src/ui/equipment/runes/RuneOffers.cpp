/*
 * Runs a drawer with two offers. take() stores the server's terms in `told`, and draw() shows the
 * offers that they contain, next to the player's balances. A purchase lowers the offer's own count
 * `left`, which bargainsOf() weighs against the count in `told`. Balance changes, purchases and a
 * timer all draw again.
 */
#include "ui/equipment/runes/RuneOffers.h"

#include "engine/component/Ink.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/gates.h"
#include "game/script/orders.h"

namespace equipment {

RuneOffers::RuneOffers(Q8Dialog& dialog) : dialog(dialog) {
    panel.hide();
    dialog.get<Q8Button>(296).onTap([this] {
        panel.show();
        drawer.toggle();
    });
    dialog.get<Q8Button>(298).onTap([this] { drawer.close(); });
    dialog.get<Q8Button>(319).onTap([] { hud::onCharge(); });
    // The reference stays valid because `offers` is a member array of fixed size.
    for (Offer& offer : offers) dialog.get<Q8Button>(offer.buy).onTap([this, &offer] { buy(offer); });

    MainPlayer& player = MainPlayer::getme();
    for (auto* balance : {&player.m_dwMoney, &player.m_dwBindMoney})
        dialog.listen(balance->changed, [this](const auto&...) { draw(); });
    dialog.every(1s, [this] { draw(); }); // a refused purchase gives its bargain back
    draw();
}

// A drawer that was left open comes back with the page, while a closed one stays hidden.
void RuneOffers::setPageShown(bool shown) { panel.setVisible(shown && drawer.isOpen()); }

void RuneOffers::take(const Json& byNumber) {
    told = byNumber;
    draw();
}

int RuneOffers::bargainsOf(const Offer& offer) const {
    return offer.left.soon(told[toText(offer.number)].number("canbuycnt", 0));
}

// Each bargain is counted down at once, so that no quick tap pays more than the price that shows.
void RuneOffers::buy(Offer& offer) {
    const int left = bargainsOf(offer);
    if (!orderMore("Rune_Buy", offer.number)) return;
    // 3 bargains become 2, and 0 stays 0, because a purchase without a bargain uses none up.
    offer.left = std::max(left - 1, 0);
    draw();
}

void RuneOffers::draw() {
    const MainPlayer& player = MainPlayer::getme();
    dialog.get<Q8Label>(317).setText(toText(player.m_dwBindMoney.get()));
    dialog.get<Q8Label>(318).setText(toText(player.m_dwMoney.get()));
    for (Offer& offer : offers) {
        const std::string key = toText(offer.number);
        // The keys are texts, so offer 1 is looked up as "1". An offer without terms is hidden.
        const bool isOffered = told.isObject() && told.has(key);
        dialog.get<Q8Panel>(offer.panel).setVisible(isOffered);
        if (isOffered) draw(offer, told[key]);
    }
}

void RuneOffers::draw(Offer& offer, const Json& terms) {
    constexpr int boundIngots = 1;
    offer.cell.setItemIdandCount(terms.number("itemid", 0));
    // The name is read from the cell, so the item id must be set first.
    dialog.get<Q8Label>(offer.name).setText(offer.cell.getStitem().showname());

    const int left = bargainsOf(offer);
    Q8Label& count = dialog.get<Q8Label>(offer.count);
    count.formatText(left, terms.number("maxnum", 0));
    count.setTextColor(left > 0 ? green : red);

    const MainPlayer& player = MainPlayer::getme();
    const bool isBound = terms.number("huobitype", 0) == boundIngots;
    const i64 balance = isBound ? player.m_dwBindMoney.get() : player.m_dwMoney.get();
    // With bargains left, the price comes from "need" and the discount is added to it. At 0 it
    // comes from "yuanjia" and stands alone.
    const i64 price = terms.number64(left > 0 ? "need" : "yuanjia", 0);
    const std::string discount = left > 0 ? "<font size='18' color='#ff0000'>(" + terms.text("disc", "") + ")</font>" : "";
    dialog.get<Q8Panel>(offer.currency).setBgImage(isBound ? "shop_pic_texk" : "yuanbaobang", "1");
    dialog.get<Q8Label>(offer.price).setText(toText(price) + discount, balance >= price ? green : red);
}

}
