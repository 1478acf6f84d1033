#include "game/social/Rankings.h"

#include "engine/network/MsgProc.h"
#include "game/script/orders.h"

namespace social {

Rankings::Rankings() {
    MsgProc& messages = MsgProc::getme();
    messages.on(scope, [this](const stTopMsg& reply) {
        page(RankingPage{int(reply.btType), reply.nNowPage, reply.nPage, reply.TopInfos});
    });
    messages.on(scope, [this](const stKuaFuTopMsg& reply) {
        // Only the battlefield ranks across servers; another type would be taken for this server's ranking.
        if (reply.btRankType == stTopMsg::RANK_TYPE_ZCFAME)
            page(RankingPage{reply.btRankType, reply.nNowPage, reply.nPage, reply.TopInfos});
    });
    messages.on(scope, [this](const stMyRankReturn& reply) { myPlace(reply.rankType, reply.nowRank); });
}

void Rankings::askForPage(const Asker& asker, int type, int number) {
    ask(asker, stTopMsg{.btType = u32(type), .nPage = u8(number)});
}

void Rankings::askForCrossServerPage(const Asker& asker, int type, int index) {
    // A newer question replaces an older one only if both are about the same page.
    Questions::getme().ask(asker, toText(index), stKuaFuTopMsg{.btRankType = type, .nPage = u8(index)});
}

void Rankings::askForMyPlace(const Asker& asker, int type) { ask(asker, stMyRankRequest{u8(type)}); }

Rankings::Bookmark Rankings::bookmark(int type) const {
    const auto found = bookmarks.find(type);
    return found == bookmarks.end() ? Bookmark{} : found->second;
}

void Rankings::remember(const RankingPage& shown) {
    bookmarks[shown.type] = {shown.number, (shown.entries + RankingPage::size - 1) / RankingPage::size};
}

}
