#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8TouchSheet.h"
#include "ui/guild/GuildRow.h"
#include "ui/guild/window/FramePager.h"
#include "ui/guild/window/memberRows.h"

namespace guild {

// A guild in the list of all guilds, with a button that declares war on it.
class guildinfocell final : public GuildRow {
public:
    explicit guildinfocell(const Q8Component& pattern);

    void setinfo(const stSingleGuildinfo&);

private:
    Q8Label& relation = get<Q8Label>(506);
    Q8Button& war = get<Q8Button>(488);
};

// All guilds, one page at a time, and a search for a guild by its name.
class GuildListPage final : public Page {
public:
    explicit GuildListPage(Q8Dialog& frame);

    void onGetguildLst(); // requests the current page

private:
    void askForPage(int page);
    void showGuildLst(const stGlobalGuildGetListRet&);
    void search();
    void setSearchGuildInfo(const stSingleGuildinfo&);
    void showGuilds(std::span<const stSingleGuildinfo>);

    Q8Label& noGuilds = get<Q8Label>(557);
    Q8Edit& wantedName = get<Q8Edit>(555);
    Q8Button& searchButton = get<Q8Button>(496);
    Q8TouchSheet& list = get<Q8TouchSheet>(480);
    Rows<guildinfocell> rows{list, get<Q8Panel>(481), listRowPlaces};
    FramePager pager;
    std::string foundGuild; // empty while the list is shown, not the result of a search
};

}
