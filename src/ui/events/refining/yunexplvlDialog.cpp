#include "ui/events/refining/yunexplvlDialog.h"

#include "engine/config/TimerFormat.h"
#include "game/events/LastOffers.h"
#include "game/script/orders.h"

namespace events {

namespace {

std::string inThousands(std::string digits) { // 1234567 is "1,234,567"
    for (int at = int(digits.size()) - 3; at > 0; at -= 3) digits.insert(std::size_t(at), 1, ',');
    return digits;
}

}

yunexplvlDialog::yunexplvlDialog() : Q8Dialog("yunexpdialog") {
    get<Q8Button>(7).onTap([this] { forPlayer.order("ExpRefining", 1); });
    get<Q8Button>(26).onTap([this] { forHero.order("ExpRefining", 2); });
    onCode(1, &yunexplvlDialog::takeOffer);
    if (const Json& last = LastOffers::getme().refining; !last.isNull()) showOffer(last);
}

void yunexplvlDialog::onShow() { ask(*this, "ExpRefineOpen"); }

void yunexplvlDialog::takeOffer(const Json& offer) {
    forPlayer.answered();
    forHero.answered();
    showOffer(offer);
    LastOffers::getme().refining = offer;
}

void yunexplvlDialog::showOffer(const Json& offer) {
    constexpr std::pair<int, std::string_view> labels[] = {{8, "addexp"},   {9, "lv"},          {15, "cnt"},
                                                           {16, "yuanbao"}, {22, "heroaddexp"}, {24, "herolv"},
                                                           {29, "herocnt"}, {30, "heroyuanbao"}};
    for (const auto& [id, key] : labels) get<Q8Label>(id).setText(offer.text(key, ""));
    experience.setText(inThousands(offer.text("addexp", "")));
    heroExperience.setText(inThousands(offer.text("heroaddexp", "")));
    const int seconds = std::max(offer.number("leftsec", 0) - 1, 0); // the label shows one second less than is left
    writeTime(seconds);
    countdown.start(seconds, [this](int left) { writeTime(left); });
}

void yunexplvlDialog::writeTime(int seconds) { timeLeft.setText(replaceAll(TimerFormat::FormatTimer(seconds, 0), "小时", "时")); }

}
