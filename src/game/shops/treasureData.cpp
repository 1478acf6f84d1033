/*
 * Keeps what the server tells about the treasure hunt: the warehouse, the points, the players'
 * records and the exchange offers. Messages are split into pieces, checked and stored, and then a
 * signal tells the listeners. Where a message brings both a list and the points, the list is
 * stored first, so whoever watches `myjf` already finds the new list.
 */
#include "game/shops/treasureData.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/roleModels.h"
#include "game/hud/codes.h"
#include "game/items/ItemStore.h"
#include "game/shops/TreasurePreviews.h"

#include <set>

namespace shops {

namespace {

using Pieces = treasureData::Pieces;
constexpr std::size_t firstEntryPiece = 2; // after the code and the points

// The price is "ID=POINTS", or "MATERIAL=COUNT-ID=POINTS". Only the material's id and the points are used.
ExchangeEntry readExchangeEntry(std::string_view reward, std::string_view price) {
    constexpr int pointsItem = 20017; // the item that stands for the points
    const Fields<'-'> parts{price};
    const bool hasMaterial = parts.size() > 1;
    // A price of "2006=1-jf=20" gives material 2006 and 20 points; "jf=20" has a single part and
    // so no material.
    const int material = hasMaterial ? parts.number(0) : 0;
    return {.idid = leadingInt(reward),
            .needid = material != pointsItem && items::getItemBase(material) ? material : 0,
            .jf = Fields<'='>{parts[hasMaterial ? 1 : 0]}.number64(1)};
}

// Worn equipment counts at positions 0 to 8 only; a ring at position 9 doesn't. After that the
// store's own search decides.
bool holdsExchangeMaterial(int baseId) {
    constexpr int lastCountedPosition = 8;
    const items::ItemStore& store = items::ItemStore::getme();
    for (int position = 0; position <= lastCountedPosition; ++position)
        if (const items::stItem* worn = store.getEquipByWearPos(position); worn && worn->dwBaseID == baseId) return true;
    return store.getbasestItem(baseId) != nullptr;
}

}

bool ExchangeEntry::isAffordable(i64 points) const { return jf <= points && (needid == 0 || holdsExchangeMaterial(needid)); }

treasureData::treasureData() {
    // The old records stay, but `lacksRecords` is true again until `addRecords` brings a new list.
    resetOnRelogin(scope, [this] { isListed = false; });
}

void treasureData::listenToServer() {
    hud::onHudCode<Pieces>(7, [](const Pieces& pieces) { getme().setLst(pieces); });
    // "8+NAME+ID+COUNT" is a single record.
    hud::onHudCode<Pieces>(8, [](const Pieces& news) { getme().addNews({news[1], news.number(2), news.number(3)}); });
}

void treasureData::setLst(const Pieces& pieces) {
    warehouse.clear();
    addLst(pieces);
}

void treasureData::addLst(const Pieces& pieces) {
    // The entries are parted by the same "+" as the pieces, so the rest of the message is passed
    // on whole and split again.
    std::ranges::copy(readPrizes(pieces.from(firstEntryPiece)), std::back_inserter(warehouse));
    myjf = pieces.number64(1);
    warehouseChanged();
}

void treasureData::Delitem(const Pieces& pieces) {
    std::set<int, std::greater<>> positions; // the highest first, so that a removal doesn't shift the next
    // A piece counts only if its number, written out again, gives the same text. So "x", "1.5" and
    // an empty piece remove nothing, and the set drops repeated positions.
    for (std::size_t i = 1; i < pieces.size(); ++i)
        if (pieces[i] == toText(pieces.number(i))) positions.insert(pieces.number(i));
    for (const int position : positions)
        if (position >= 1 && position <= std::ssize(warehouse)) warehouse.erase(warehouse.begin() + (position - 1));
    warehouseChanged();
}

void treasureData::addNews(TreasureRecord news) {
    constexpr std::size_t mostKeptBehindNews = 10;
    // The oldest goes before the new one comes, so news alone build up to 11 records. A longer
    // list from `addRecords` keeps its length.
    if (prizes.size() > mostKeptBehindNews) prizes.pop_back();
    prizes.push_front(std::move(news));
    recordsChanged();
}

void treasureData::addRecords(const Pieces& pieces) {
    isListed = true;
    prizes.clear();
    for (std::size_t i = 1; i < pieces.size(); ++i) {
        const Fields<'='> record{pieces[i]};
        if (!pieces[i].empty()) prizes.push_back({record[0], record.number(1)});
    }
    recordsChanged();
}

// An entry is "NUMBER&REWARD=COUNT&PRICE". The first digit of its number is its category.
void treasureData::setExchangeLists(const Pieces& pieces) {
    decltype(offers) told;
    for (std::size_t i = firstEntryPiece; i < pieces.size(); ++i) {
        const Fields<'&'> fields{pieces[i]};
        // Offer 101 belongs to category 1; 601 would be in category 6, which doesn't exist, and is
        // skipped.
        const int category = leadingInt(fields[0].substr(0, 1));
        const ExchangeEntry entry = readExchangeEntry(fields[1], fields[2]);
        if (category >= 1 && category <= categoryCount && items::getItemBase(entry.idid))
            told[std::size_t(category - 1)].push_back(entry);
    }
    // A message without any valid offer clears all categories. Otherwise only the categories with
    // valid offers are replaced, so lists may arrive one category at a time.
    const bool isEmpty = std::ranges::all_of(told, &std::vector<ExchangeEntry>::empty);
    for (std::size_t i = 0; i < told.size(); ++i)
        if (isEmpty || !told[i].empty()) offers[i] = std::move(told[i]);
    myjf = pieces.number64(1);
    exchangeListsChanged();
}

}
