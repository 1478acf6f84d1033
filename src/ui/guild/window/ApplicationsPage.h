#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8TouchSheet.h"
#include "game/guild/OwnGuild.h"
#include "ui/guild/window/FramePager.h"
#include "ui/guild/window/memberRows.h"
#include "ui/widgets/LastingRows.h"

namespace guild {

// The list of players who have asked to join, shown in place of the member list, and the button that opens it.
class ApplicationsPage final : public Page {
public:
    explicit ApplicationsPage(Q8Dialog& frame);

    void open();
    void hideList() { area.hide(); }
    bool isOpen() const { return area.isOnScreen(); }

    Q8Button& opener = get<Q8Button>(253);
    Q8Button& back = get<Q8Button>(86);

private:
    void askForPage(int page);
    void showaskJoinLst(const stGlobalGuildAskJoinGuildUserRet&);
    void decideOn(const guildjoinmembercell&, bool admit);
    void showWaiting(bool applicantsWait);

    OwnGuild& guild = OwnGuild::getme();
    Q8Panel& area = get<Q8Panel>(255);
    Q8Button& acceptAll = get<Q8Button>(87);
    Q8Label* const nobody = find<Q8Label>(789); // null if the layout has none
    Q8Animation& glow = get<Q8Animation>(609);
    LastingRows<guildjoinmembercell, std::string> rows{get<Q8TouchSheet>(85), get<Q8Panel>(229), listRowPlaces};
    FramePager pager;
};

}
