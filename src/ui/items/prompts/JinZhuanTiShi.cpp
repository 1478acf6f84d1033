/*
 * Shows a prompt on the server's code 1. Button 5 leaves both the bag and the prompt for the VIP
 * screen; button 6 and the back key just hide the prompt.
 */
#include "ui/items/prompts/JinZhuanTiShi.h"

#include "engine/component/Q8UIManager.h"
#include "game/script/orders.h"

namespace items {

JinZhuanTiShi::JinZhuanTiShi() : Q8Dialog("jinzhuantishi") {
    onBack([this] { hide(); });
    get<Q8Button>(5).onTap([this] { openVip(); });
    get<Q8Button>(6).onTap([this] { hide(); });
    onCode(1, [this] { show(); });
}

void JinZhuanTiShi::openVip() {
    closeDialog("bag");
    openDialog("vipDialog");
    ask(*this, "VIP_OpenPlane");
    Close();
}

}
