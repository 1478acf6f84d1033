#pragma once

#include "engine/component/Q8Edit.h"
#include "engine/component/Q8TouchSheet.h"
#include "ui/guild/GuildRow.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/Pager.h"
#include "ui/widgets/itembox.h"

#include <set>

namespace guild {

// A guild that the player may apply to. Its button applies or withdraws, and changes only when the server lists the applications.
class guildinfo2cell final : public GuildRow {
public:
    explicit guildinfo2cell(const Q8Component& pattern);

    void setinfo(const stSingleGuildinfo& guild, int number) { showGuild(guild, u32(number)); }
    void setApplied(bool);

private:
    Q8Button& button = get<Q8Button>(38);
    bool isApplied = false;
};

// The window of a player without a guild: here the player founds a guild, or applies to existing ones.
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
    std::string checkedName; // the last name sent for a check, until the answer
    LastAnswer checked;
    bool foundingIsHinted = false;

    Q8TouchSheet& sheet = get<Q8TouchSheet>(73);
    Q8Panel& selection = get<Q8Panel>(54);
    Rows<guildinfo2cell> rows{sheet, get<Q8Panel>(32), {.at = {0, 0}, .pitch = {0, 91}}};
    Pager pager;
    int page = 0; // the last one asked for; 0: none yet
    bool isWaiting = false;
    std::set<std::string> appliedTo;
};

}
