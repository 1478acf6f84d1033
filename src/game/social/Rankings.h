#pragma once

#include "engine/runtime/Client.h"
#include "game/script/Questions.h"
#include "game/social/rankRecords.h"

#include <map>

namespace social {

// `rows` is valid only while `Rankings::page` is emitted.
struct RankingPage {
    static constexpr int size = 8;

    int type = 0;
    int number = 1;  // from 1
    int entries = 0; // in the whole ranking
    std::span<const stTopInfo> rows;
};

// Asks for the server's rankings and emits the replies. A listener must check the type, one of `stTopMsg::Type`.
class Rankings : public One<Rankings, Lifetime::role> {
public:
    Rankings();

    static void askForPage(const Asker&, int type, int number);
    static void askForCrossServerPage(const Asker&, int type, int index); // index 0 is page 1
    static void askForMyPlace(const Asker&, int type);

    Signal<const RankingPage&> page;
    Signal<int /*type*/, int /*place*/> myPlace; // 100 or more (on the battlefield, 50 or more): not ranked

    // The page that the ranking window has last shown, for each ranking.
    struct Bookmark {
        int page = 1, pages = 1;
    };
    Bookmark bookmark(int type) const;
    void remember(const RankingPage&);

private:
    std::map<int, Bookmark> bookmarks;
    Scope scope;
};

}
