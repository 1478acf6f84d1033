#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8TouchSheet.h"
#include "game/guild/OwnGuild.h"
#include "ui/guild/window/FramePager.h"
#include "ui/guild/window/memberRows.h"
#include "ui/widgets/LastingRows.h"

namespace guild {

// The members, one page at a time, and a menu of actions for the selected member.
class MembersPage final : public Page {
public:
    explicit MembersPage(Q8Dialog& frame);

    void open();
    void hideList();
    void closeMenu(); // also removes the selected row's highlight
    void hideMenu() { menu.hide(); }

private:
    void askForPage(int page);
    void showMemberlst(const stGlobalGuildMemberListRet&);
    void setPowerChange(const std::string& name, int position);

    void wireMenu();
    void select(const guildMembercell&);
    void arrangeMenu();
    void appointSelected(Position);

    Q8Panel& area = get<Q8Panel>(380);
    Q8Panel& menu = get<Q8Panel>(144);
    LastingRows<guildMembercell, std::string> rows{get<Q8TouchSheet>(27), get<Q8Panel>(109), listRowPlaces};
    FramePager pager;
    std::string selectedName;
};

}
