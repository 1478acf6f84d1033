/*
 * A dialog that offers a gift for a download. Code 0 asks the server for the contents and shows
 * the dialog, and code 1 fills in the address and the items.
 */
#include "ui/events/publisher/DownLoadPackDialog.h"

#include "engine/runtime/Window.h"
#include "game/events/rewards.h"
#include "game/script/orders.h"

namespace events {

DownLoadPackDialog::DownLoadPackDialog() : Q8Dialog("weiduanhaoli") {
    get<Q8Button>(1).onTap([this] { download(); });
    get<Q8Button>(4).onTap([] { order("AndroidXiaoBaoGet"); });
    onCode(0, &DownLoadPackDialog::ask);
    onCode(1, &DownLoadPackDialog::fill);
}

void DownLoadPackDialog::ask() {
    ::ask(*this, "AndroidXiaoBaoClientOpen");
    show();
}

void DownLoadPackDialog::fill(const Json& data) {
    told.answered();
    website = data.text("website");
    gifts.show(readRewards(data["item"].sequence(), {.binding = "bing"}));
    constexpr float pitch = 80, room = 85;
    // Centres the cells at 85 each: four start 170 left of the middle, two start 85 left.
    const float left = std::floor((get<Q8Panel>(3).width() - room * float(gifts.size())) / 2);
    for (std::size_t i = 0; i < gifts.size(); ++i) gifts[i].setX(left + pitch * float(i));
}

void DownLoadPackDialog::download() const {
    // The click is reported only if the browser took the address.
    if (!website.empty() && Window::getme().browse(website)) order("AndroidXiaoBaoClick");
}

}
