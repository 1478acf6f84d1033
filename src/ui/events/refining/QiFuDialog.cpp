#include "ui/events/refining/QiFuDialog.h"

#include "game/creatures/sounds.h"
#include "game/events/LastOffers.h"
#include "game/script/orders.h"

namespace events {

namespace {

std::string doublingText(const std::string& prayersLeft) {
    if (prayersLeft == "0") return "<font>此次必定<font color='#00ff00'>2倍</font>暴击</font>";
    return formatText("<font>再祈福<font color='#00ff00'>%s</font>次必定<font color='#00ff00'>2倍</font>暴击</font>",
                      prayersLeft);
}

std::string priceText(const std::string& ingots) { return ingots == "0" ? "免费" : ingots; }

}

QiFuDialog::QiFuDialog() : Q8Dialog("qifu") {
    get<Q8Button>(15).onTap([this] { forGold.order("QiFu", 1); });
    get<Q8Button>(29).onTap([this] { forCoupons.order("QiFu", 2); });
    onCode(0, [this] { ask(*this, "QiFuClientOpen"); });
    onCode(1, &QiFuDialog::takeOffer);
    if (const Json& last = LastOffers::getme().prayer; !last.isNull()) showOffer(last);
}

// Asks even if the server has just sent the data: if an order is lost with the connection, this question is sent again.
void QiFuDialog::onShow() {
    ask(*this, "QiFuClientOpen");
    playOpenDialogSound(*this);
}

void QiFuDialog::takeOffer(const Json& offer) {
    forGold.answered();
    forCoupons.answered();
    showOffer(offer);
    LastOffers::getme().prayer = offer;
}

void QiFuDialog::showOffer(const Json& offer) {
    const auto value = [&offer](std::string_view key) { return offer.text(key, ""); };
    const std::pair<int, std::string> labels[] = {
        // gold
        {5, value("GoldNum")},
        {6, doublingText(value("GoldCritLeftNum"))},
        {9, priceText(value("GoldNeedYuanBao"))},
        {11, value("GoldCnt") + '/' + value("GoldMaxCnt")},
        {13, value("GetGoldNum")},
        // gift coupons
        {19, value("LiJuanNum")},
        {20, doublingText(value("LiJuanCritLeftNum"))},
        {23, priceText(value("LiJuanNeedYuanBao"))},
        {25, value("LiJuanCnt") + '/' + value("LiJuanMaxCnt")},
        {27, value("GetLiJuanNum")},
    };
    for (const auto& [id, text] : labels) get<Q8Label>(id).setText(text);
}

}
