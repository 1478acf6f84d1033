#pragma once

#include "engine/runtime/Client.h"
#include "game/guild/records.h"
#include "game/script/Questions.h"

namespace guild {

inline constexpr std::size_t PAGE_CELL_MAX = 20; // a list shows at most so many rows, whatever the server sends

template <class T> std::span<const T> firstPageful(const std::vector<T>& records) {
    return {records.data(), std::min(records.size(), PAGE_CELL_MAX)};
}

// Requests about all guilds: the list, the search, war, applying and founding. It stores no answers: a list that a signal carries is valid only
// while the signal is emitted.
class GuildDirectory : public One<GuildDirectory, Lifetime::role> {
public:
    GuildDirectory();

    // Two windows ask for pages, and both receive all replies. Each uses only as many replies as it has asked for.
    static void askForPage(const Asker&, stGlobalGuildGetList::Asker, int page);
    Signal<const stGlobalGuildGetListRet&> listed;

    static void search(const Asker&, const std::string& name);
    Signal<const stSingleGuildinfo&> found;

    static void declareWar(const std::string& name);
    Signal<> warAnswered; // whatever the result

    static void applyTo(const std::string& name);
    static void withdrawFrom(const std::string& name); // also asks for the applications, since the server doesn't answer
    static void askForApplications(const Asker&);
    Signal<> applicationTaken;
    Signal<std::span<const stSingleGuildinfo>> applicationsListed;

    // A refusal of either step is shown as a notice.
    static bool checkName(const std::string& name);
    static void create(const std::string& name);
    Signal<bool /*it is free*/> nameChecked;
    Signal<> created;

private:
    void takeFoundingResult(const stCreatGlobalGuildRet&);

    Scope scope;
};

}
