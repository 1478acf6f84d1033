#include "ui/events/refining/QiFuDialog.h"

#include "game/creatures/sounds.h"
#include "game/events/LastOffers.h"
#include "game/script/LuaScript.h"

namespace events {

namespace {

struct Prayer {
    std::string_view name; // within the server's keys
    int button, amount, doubling, price, count, total;
};
constexpr Prayer prayers[] = {{"Gold", 15, 5, 6, 9, 11, 13}, {"LiJuan", 29, 19, 20, 23, 25, 27}};

std::string doublingText(const std::string& prayersLeft) {
    if (prayersLeft == "0") return "<font>此次必定<font color='#00ff00'>2倍</font>暴击</font>";
    return formatText("<font>再祈福<font color='#00ff00'>%s</font>次必定<font color='#00ff00'>2倍</font>暴击</font>",
                      prayersLeft);
}

}

QiFuDialog::QiFuDialog() : Q8Dialog("qifu") {
    int number = 0;
    for (const Prayer& prayer : prayers) get<Q8Button>(prayer.button).onTap([number = ++number] { request("QiFu", number); });
    onCode(0, &QiFuDialog::ask);
    onCode(1, &QiFuDialog::takeOffer);
    if (const Json& last = LastOffers::getme().prayer; !last.isNull()) showOffer(last);
}

void QiFuDialog::onShow() { playOpenDialogSound(); }

void QiFuDialog::ask() { request("QiFuClientOpen"); }

void QiFuDialog::takeOffer(const Json& offer) {
    showOffer(offer);
    LastOffers::getme().prayer = offer;
}

void QiFuDialog::showOffer(const Json& offer) {
    for (const Prayer& prayer : prayers) {
        const auto value = [&](std::string_view key) { return offer.text(formatText(key, prayer.name), ""); };
        const std::string price = value("%sNeedYuanBao");
        get<Q8Label>(prayer.amount).setText(value("%sNum"));
        get<Q8Label>(prayer.doubling).setText(doublingText(value("%sCritLeftNum")));
        get<Q8Label>(prayer.price).setText(price == "0" ? "免费" : price);
        get<Q8Label>(prayer.count).setText(value("%sCnt") + '/' + value("%sMaxCnt"));
        get<Q8Label>(prayer.total).setText(value("Get%sNum"));
    }
}

}
