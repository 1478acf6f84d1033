#pragma once

#include "engine/runtime/Client.h"
#include "game/script/Questions.h"
#include "game/social/rankRecords.h"

#include <map>

namespace social {

// A page as it arrives. Its rows last only while the signal is emitted.
struct RankingPage {
    static constexpr int size = 8;

    int type = 0;
    int number = 1;  // counted from 1
    int entries = 0; // in the whole ranking
    std::span<const stTopInfo> rows;
};

// Asks for the server's rankings and announces the replies. A screen listens for its own type, one of `stTopMsg::Type`, and
// ignores the others.
//
//     listen(Rankings::getme().myPlace, [this](int type, int place) { if (type == stTopMsg::RANK_TYPE_FAME) showPlace(place); });
//     Rankings::askForMyPlace(stTopMsg::RANK_TYPE_FAME);
class Rankings : public One<Rankings, Lifetime::role> {
public:
    Rankings();

    static void askForPage(const Asker&, int type, int number);
    static void askForCrossServerPage(const Asker&, int type, int index); // index 0 is answered as page 1
    static void askForMyPlace(const Asker&, int type);

    Signal<const RankingPage&> page;
    Signal<int /*type*/, int /*place*/> myPlace; // 100 or more (on the battlefield 50) is outside the list

    // The page that the ranking window has last shown of each ranking.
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
