/*
 * Sends the player's market requests and keeps the server's answers in watched values that screens
 * can follow. Orders such as `sell` and `takeBack` change nothing here themselves; the result
 * arrives later as a message, and a successful one makes the client request its own offers again.
 * The free functions at the end word the texts and the sale log.
 */
#include "game/shops/Market.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "engine/runtime/utf8.h"
#include "game/creatures/shownNames.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace shops {

namespace {

void tellStallResult(const stStallRet& outcome) {
    // The outcome matters only while the auction dialog or the bag is shown. Otherwise neither the
    // notice nor the new request is made.
    if (!Q8UIManager::getme().findDialog("AuctionDialog") && !dialogIsShown("bag")) return;
    if (outcome.dwResult != stStallRet::offered && outcome.dwResult != stStallRet::takenBack) return;
    notice(stallText(outcome.dwResult == stStallRet::offered ? StallMsg::offered : StallMsg::takenBack));
    Market::requestStallInfo(ThisRole::getme());
}

// A newer question replaces an older one only if both are about the same list.
void ask(const Asker& asker, MarketList list, const stAuctionChangePage& page) {
    Questions::getme().ask(asker, toText(int(list)), page);
}

// Breaks the line after so many visible characters. A tag counts as none, and "&lt;" as one.
std::string brokenAfter(int characters, std::string_view markup) {
    // Decoded first, so that an index counts characters and the break can't split a multi-byte
    // one.
    std::u32string all = decodeUtf8(markup);
    for (std::size_t at = 0; at < all.size(); ++at) {
        const bool isTag = all[at] == '<';
        // The count reaches 0 at the first character too many: with 15, the break goes before the
        // 16th, and a text of exactly 15 stays whole. Tags don't touch the count. There is only
        // one break.
        if (!isTag && characters-- == 0) return encodeUtf8(all.insert(at, U"<br>"));
        if (!isTag && all[at] != '&') continue;
        // Jumps to the end of the tag or entity. Without a closing character, the sign is passed
        // like a single character.
        if (const std::size_t end = all.find(isTag ? '>' : ';', at); end != all.npos) at = end;
    }
    return std::string{markup};
}

}

Market::Market() {
    MsgProc& messages = MsgProc::getme();
    messages.on(scope, [this](const stAuctionItems& m) { list(m); });
    messages.on(scope, [this](const stAuctionProfit& m) { profit = m.myMoney; });
    messages.on(scope, [this](const stConsignSellLog& m) { saleLog = std::vector<stConsignLog>{m.Logs}; });
    messages.on(scope, [](const stStallRet& m) { tellStallResult(m); });
}

void Market::list(const stAuctionItems& m) {
    std::vector<MarketOffer> offers;
    for (const stAuctionItem& record : m.items)
        offers.push_back({items::stItem::from(record.item), record.dwIndex, record.dwConsignPrice, record.tLeftTime});

    // The type tells which list was asked for. Others are ignored.
    if (m.nType == MarketList::ownOffers) {
        ownOffers = std::move(offers);
    } else if (m.nType == MarketList::searchResult) {
        // Rounds up, with at least one page: 0 and 20 offers give 1, 21 give 2.
        const int pages = (std::max(m.nTotalSize, 1) - 1) / offersPerPage + 1;
        result = MarketPage{std::move(offers), std::max(m.nCurPage, 0) + 1, pages};
    }
}

void Market::requestStallInfo(const Asker& asker, MarketList list) { ask(asker, list, stAuctionChangePage{0, list}); }

void Market::requestPage(const Asker& asker, int page) {
    // The server counts pages from 0, so page 1 goes out as 0. `list` adds the 1 again.
    ask(asker, MarketList::searchResult, stAuctionChangePage{page - 1, MarketList::searchResult});
}

bool Market::sell(Id64 item, int count, int price) {
    // Count and price become unsigned, so neither may be negative: -1 would go out as 4294967295.
    return order(stAuctionSellItem{.i64Id = item, .dwCount = u32(count), .btDays = 1, .dwPrice = u32(price), .boShowName = true});
}

// `index` is the one in `MarketOffer`, not the place in the list.
bool Market::buy(u32 index) { return order(stAuctionBuyItem{.dwIndex = index, .btConsignType = 1}); }

void Market::takeBack(u32 index) { order(stAuctionTakeMyItem{index, MarketList::ownOffers}); }

// `profit` isn't reset here. It changes with the server's next `stAuctionProfit`.
void Market::collectProfit() { order(stAuctionGetProfit{}); }

std::string stallText(StallMsg entry) { return text("stallMsg", int(entry)); }

std::string saleLogText(const stConsignLog& line) {
    constexpr int lineLength = 15;
    // Drops an underscore and what follows, so "a_1" becomes "a". A name without one stays whole.
    // Escaping comes after the cut, as the result is put into mark-up.
    const std::string item = escapeMarkup(line.szItemName.substr(0, line.szItemName.find('_')));
    std::string words;
    if (line.btState == stConsignLog::sold || line.btState == stConsignLog::alsoSold)
        words = formatText(stallText(StallMsg::logSold), shownName(line.buyerName), line.dwPrice, item);
    else if (line.btState == stConsignLog::returned) words = formatText(stallText(StallMsg::logReturned), item);
    // For any other state `words` is still empty, and so is the result.
    return brokenAfter(lineLength, words);
}

}
