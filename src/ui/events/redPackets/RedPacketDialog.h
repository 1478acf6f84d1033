#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Rows.h"
#include "game/script/LeftTimeTicker.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/Popup.h"
#include "ui/widgets/SingleOrder.h"

namespace events {

// Players give ingots away in red packets, and grab the packets of others.
class RedPacketDialog final : public Q8Dialog {
public:
    RedPacketDialog();

    using Q8Dialog::setPosition;
    void setPosition(float x, float y) override;

private:
    void askAndShow();
    void fill(const Json&);
    void showCatch(i64 ingots, int seconds);
    void showSender(const std::string& told);
    void listEvents(Rows<>&, int label, std::string_view verb, const std::vector<Json>&);
    void listRanking(const std::vector<Json>&);

    void grab();
    void give();
    void inviteToVip(std::string words);
    void showRanking(bool);
    void explain(int topic);

    Q8Panel& waiting = get<Q8Panel>(7); // shown while the player has no grabbed packet
    Q8Panel& caught = get<Q8Panel>(12);
    LeftTimeTicker timeLeft{get<Q8Label>(98), {.format = TimerFormat::FORMAT_HMS_NON_COLON}};
    InnerPanel vipInvitation{*this, 81, {84}};
    Q8Edit& amount = get<Q8Edit>(92);
    SingleOrder gift{get<Q8Button>(89), get<Q8Button>(11)}; // button 11, which grabs a packet, waits for the first answer

    const Atlases hudPictures{"ui_control"};
    Q8Panel& portrait = get<Q8Panel>(90);
    Image face;
    Popup senderMenu{get<Q8Panel>(93)};
    std::string sender, menuName; // another packet may come while the menu is open

    Rows<> gifts{get<Q8Component>(23), get<Q8Panel>(96)}, grabs{get<Q8Component>(29), get<Q8Panel>(97)};
    Rows<> places{get<Q8Component>(103), get<Q8Panel>(32)};
    Q8Panel& ranking = get<Q8Panel>(30);
    bool isCentred = false; // set by the first `showRanking`; see `setPosition`
    Popup tip{get<Q8Panel>(85)};

    bool grabsFirst = false, isVip = false;
};

}
