/*
 * Searches the market and pages through the results. A search or a page turn sends a request, sets
 * `awaitsAnother` and tells `turned`; the answer comes later through the market's `result` signal,
 * where listResult rebuilds the rows and the page display. Searches and page turns have separate
 * time stamps, so a search doesn't delay a page turn.
 */
#include "ui/shops/auction/MarketTab.h"

#include "engine/network/TcpSock.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace shops {

namespace {
constexpr Milliseconds marketPause = 1s;

bool passesMarketPause(Milliseconds& last) {
    const Milliseconds now = Clock::getme().now();
    // A refused call leaves `last` as it was, so repeated taps don't lengthen the pause. After a
    // pass at 5000 ms, a call at 5600 fails and one at 6000 passes.
    if (now - last < marketPause) return false;
    last = now;
    return true;
}
}

void StallItemPanel::setOffer(const MarketOffer& offer) {
    cell.setitem(offer.item);
    if (!offer.item.ItemBase()) return;
    get<Q8Label>(32).setText(offer.item.showname());
    get<Q8Label>(33).setText(toText(offer.item.row().wearlvl));
    get<Q8Label>(35).setText(toText(offer.price));
    const i64 now = std::chrono::system_clock::to_time_t(Clock::getme().date());
    // An offer that ended 30 seconds ago gives -30 and starts the ticker at 1. The upper bound
    // keeps the cast to int from changing the value.
    timeLeft.start(int(std::clamp<i64>(offer.endsAt - now, 1, std::numeric_limits<int>::max())));
}

MarketTab::MarketTab(Q8Dialog& frame) : Page(frame) {
    listen(filters.chosen, [this] { searchFiltered(); });
    listen(Market::getme().result.changed, [this](const MarketPage&) { listResult(); });
    listen(list.moveBegin, [this] { turnPage(-1); });
    listen(list.moveEnd, [this] { turnPage(1); });
    listen(list.touched, [this](const Touch& touch) { onListTouched(touch); });
    showPaging();
    sendSearch();
}

void MarketTab::searchItem() {
    if (passesMarketPause(lastSearch)) sendSearch();
    else notice(stallText(StallMsg::searchTooSoon));
}

// If the player chooses a filter during the pause, the search starts at the end of the pause.
void MarketTab::searchFiltered() {
    if (passesMarketPause(lastSearch)) return sendSearch();
    waitingSearch.stop();
    // With a search at 5000 ms and a choice at 5300, the timer runs for 700 ms. A further choice
    // replaces the timer, and the search sends the filters as they are when it fires.
    waitingSearch = after(lastSearch + marketPause - Clock::getme().now(), [this] { searchFiltered(); });
}

void MarketTab::sendSearch() {
    waitingSearch.stop();
    awaitsAnother = true;
    ask(*this, filters.search());
    turned.asked();
}

void MarketTab::listResult() {
    const MarketPage& result = Market::getme().result;
    // This must come before the exchange: a dropped answer would otherwise use up `awaitsAnother`,
    // and the expected one wouldn't scroll to the top.
    if (!turned.answered()) return;
    if (std::exchange(awaitsAnother, false)) rows.restart();
    else rows.clear();
    if (result.offers.empty()) notice(stallText(StallMsg::nothingFound));
    for (const MarketOffer& offer : result.offers) {
        StallItemPanel& row = rows.add();
        row.setOffer(offer);
        row.get<Q8Button>(56).onTap([this, offer] { showBuyPanel(offer); });
    }
    paging = {result.page, result.pages};
    showPaging();
}

// Buttons 26 and 27 have no tap handler. They only show whether there is a next or previous page.
void MarketTab::showPaging() {
    get<Q8Button>(27).setSelected(paging.page <= 1);
    get<Q8Button>(26).setSelected(paging.page >= paging.pages);
    get<Q8Label>(28).setText(formatText("%d/%d", paging.page, paging.pages));
}

// If all rows fit into the list, it doesn't emit `moveBegin` or `moveEnd`, so this turns the page.
void MarketTab::onListTouched(const Touch& touch) {
    constexpr float leastPull = 20;
    const float pull = list.offset().y;
    if (touch.phase == Touch::ended && list.extent().y <= list.height() && std::abs(pull) >= leastPull)
        turnPage(pull > 0 ? -1 : 1);
}

void MarketTab::turnPage(int by) {
    if (!passesMarketPause(lastTurn)) return;
    const int wanted = paging.page + by;
    if (wanted > paging.pages) return notice(stallText(StallMsg::lastPage));
    if (wanted < 1) return notice(stallText(StallMsg::firstPage));
    // The new page counts at once, so a further turn starts from it; the answer then overwrites it
    // in listResult.
    paging.page = wanted;
    notice(stallText(StallMsg::turningPage));
    awaitsAnother = true;
    Market::requestPage(*this, wanted);
    turned.asked();
}

void MarketTab::showBuyPanel(const MarketOffer& offer) {
    get<Q8Label>(77).setText(formatText(stallText(StallMsg::confirmBuy), offer.price, offer.item.dwCount, offer.item.showname()));
    get<Q8Button>(79).setOnTap([this, index = offer.index] {
        if (Market::buy(index)) question.hide();
    });
    question.show();
}

}
