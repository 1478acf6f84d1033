#include "ui/shops/vip/prompts.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/hud/gates.h"
#include "game/script/orders.h"

namespace shops {

VIPHintDialog::VIPHintDialog() : Q8Dialog("viptishi") {
    onBack([this] { Close(); });
    get<Q8Button>(4).onTap([this] {
        Close();
        hud::openOrAlert("ChargeDialog");
    });
    get<Q8Button>(5).onTap([this] {
        Close();
        openDialog("malldialog");
    });
    get<Q8Button>(7).onTap([this] { Close(); });
    onCode(1, &VIPHintDialog::onHint);
}

void VIPHintDialog::onHint(const Json& hint) {
    constexpr int promptText = 1;
    get<Q8Label>(6).wrap().setText(formatText(text("bossCopyMsg", promptText), hint.number("vip"), hint.number("num")));
    show();
}

TeQuanBuyTip::TeQuanBuyTip() : Q8Dialog("tishi3") {
    onBack([this] { hide(); });
    setLocation(centred);
    get<Q8Button>(5).onTap([this] {
        if (buysAll ? order("ZGTQ_BuyAll") : order("ZGTQ_Buy", boughtIndex)) hide();
    });
    get<Q8Button>(6).onTap([this] { hide(); });
    onCode(1, &TeQuanBuyTip::onOffer);
}

void TeQuanBuyTip::onOffer(const Json& offer) {
    processMsg(offer.text("price"), offer.text("name"), offer.number("index", 0), offer.number("kind", 0));
    show();
}

void TeQuanBuyTip::processMsg(std::string_view price, std::string_view privilege, int index, int kind) {
    get<Q8Label>(3).formatText(price, privilege);
    boughtIndex = index;
    buysAll = kind != 0;
}

PrivilegeExpDialog::PrivilegeExpDialog() : Q8Dialog("zunguitequantishi") {
    onBack([this] { Close(); });
    get<Q8Button>(1).onTap([this] {
        openDialog("ZunGuiTeQuan");
        Close();
    });
    get<Q8Button>(2).onTap([this] { Close(); });
}

bool PrivilegeExpDialog::OnScriptMsg(const ScriptMsg&) {
    show();
    return true;
}

TeQuantishi::TeQuantishi() : Q8Dialog("tequantishi") {
    onBack([this] { useCard(); });
    constexpr float aboveBottom = 145;
    card.setItemIdandCount(trialCard);
    setPosition((stageWidth() - width()) / 2, stageHeight() - aboveBottom - height());
    get<Q8Button>(3).onTap([this] { useCard(); });
}

void TeQuantishi::SetTequanTipsInfo() {
    show();
    closing.stop();
    closing = after(5s, [this] { useCard(); });
}

void TeQuantishi::useCard() {
    if (!orderAtEnd(ThisRole::getme(), "ZGTQ_ActivityTempUse")) return;
    Close();
    openDialog("ZunGuiTeQuan");
}

}
