#include "ui/events/topup/TopUpPrompt.h"

#include "engine/config/BdfManager.h"
#include "game/hud/gates.h"

namespace events {

TopUpPrompt::TopUpPrompt(const std::string& layout, Words given) : Q8Dialog(layout), words(given) {
    onBack([this] { hide(); });
    label.wrap(words.isMarkup ? "" : "topleft"); // mark-up keeps the layout's alignment
    setHintStr();
    get<Q8Button>(5).onTap([this] {
        Close();
        hud::openOrAlert("ChargeDialog");
    });
    get<Q8Button>(6).onTap([this] { hide(); });
    onCode(1, &TopUpPrompt::offer);
}

void TopUpPrompt::offer() {
    setHintStr();
    show();
}

void TopUpPrompt::setHintStr(const std::string& hint) {
    const std::string& shown = hint.empty() ? text(words.section, 1) : hint;
    if (words.isMarkup) label.setHtmlText(shown);
    else label.setPlainText(shown);
}

}
