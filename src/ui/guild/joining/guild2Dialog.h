#pragma once

#include "engine/component/Q8Edit.h"
#include "engine/component/Q8TouchSheet.h"
#include "ui/guild/GuildRow.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/Pager.h"
#include "ui/widgets/itembox.h"

#include <set>

namespace guild {

// A guild in the list, with a button to apply to it or to withdraw the application.
class guildinfo2cell final : public GuildRow {
public:
    explicit guildinfo2cell(const Q8Component& pattern);

    void setinfo(const stSingleGuildinfo& guild, int number) { showGuild(guild, u32(number)); }
    void setApplied(bool);

private:
    Q8Button& button = get<Q8Button>(38);
    bool isApplied = false;
};

// The window of a player without a guild, who can found one here or apply to existing ones.
class guild2Dialog final : public Q8Dialog, public One<guild2Dialog> {
public:
    guild2Dialog();

private:
    void onShow() override;

    void wireFounding();
    void refreshGuildItem();
    void found();
    void testHandle(bool canCreate);
    void onCreateSuccess();
    void processIconTip();

    void wireList();
    void askForPage(int number);
    void showGuildLst(const stGlobalGuildGetListRet&);
    void ongetJionLstSuccess(std::span<const stSingleGuildinfo>);
    void showJoinList();
    void mark(const guildinfo2cell&);

    Q8Button& foundingTab = get<Q8Button>(68);
    Q8Edit& name = get<Q8Edit>(26);
    Q8Button& foundButton = get<Q8Button>(29);
    itembox price{get<Q8Panel>(104)};
    std::string checkedName; // the name whose check is still unanswered; empty: none
    LastAnswer checked;
    bool foundingIsHinted = false;

    Q8TouchSheet& sheet = get<Q8TouchSheet>(73);
    Q8Panel& selection = get<Q8Panel>(54);
    Rows<guildinfo2cell> rows{sheet, get<Q8Panel>(32), {.at = {0, 0}, .pitch = {0, 91}}};
    Pager pager;
    int page = 0; // the page that was requested last; 0: none yet
    bool isWaiting = false;
    std::set<std::string> appliedTo;
};

}
