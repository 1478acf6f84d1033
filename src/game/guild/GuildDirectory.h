#pragma once

#include "engine/runtime/Client.h"
#include "game/guild/records.h"
#include "game/script/Questions.h"

namespace guild {

inline constexpr std::size_t PAGE_CELL_MAX = 20; // the most rows that a list shows

template <class T> std::span<const T> firstPageful(const std::vector<T>& records) {
    return {records.data(), std::min(records.size(), PAGE_CELL_MAX)};
}

// Requests about any guild. The lists that its signals carry are valid only while the signal is emitted.
class GuildDirectory : public One<GuildDirectory, Lifetime::role> {
public:
    GuildDirectory();

    // `listed` reaches both windows that ask for pages, so each must ignore replies that it hasn't asked for.
    static void askForPage(const Asker&, stGlobalGuildGetList::Asker, int page);
    Signal<const stGlobalGuildGetListRet&> listed;

    static void search(const Asker&, const std::string& name);
    Signal<const stSingleGuildinfo&> found;

    static void declareWar(const std::string& name);
    Signal<> warAnswered; // whatever the result

    static void applyTo(const std::string& name);
    static void withdrawFrom(const std::string& name); // also asks for the applications, because the server doesn't answer
    static void askForApplications(const Asker&);
    Signal<> applicationTaken;
    Signal<std::span<const stSingleGuildinfo>> applicationsListed;

    // `checkName` returns false without a connection. The server's refusal is shown as a notice.
    static bool checkName(const std::string& name);
    static void create(const std::string& name);
    Signal<bool /*it is free*/> nameChecked;
    Signal<> created;

private:
    void takeFoundingResult(const stCreatGlobalGuildRet&);

    Scope scope;
};

}
