#pragma once

#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"
#include "game/items/Reward.h"

#include <array>
#include <deque>

namespace shops {

struct TreasureRecord {
    std::string player;
    int itemId = 0;
    i64 count = 1;
    bool operator==(const TreasureRecord&) const = default;
};

// An offer of the points exchange.
struct ExchangeEntry {
    int idid = 0;   // the reward
    int needid = 0; // a material that the player must own; 0: none
    i64 jf = 0;     // the price in points

    bool isAffordable(i64 points) const;
    bool operator==(const ExchangeEntry&) const = default;
};

// The server's data about the treasure hunt and its points exchange. `Pieces` are a whole message, with its code as piece 0.
class treasureData : public One<treasureData, Lifetime::role> {
public:
    using Pieces = Fields<'+'>;
    static constexpr int categoryCount = 5; // categories are numbered from 1

    treasureData();
    static void listenToServer(); // call it once, at the start

    Watched<i64> myjf; // the points
    int openday = 0;   // days since the server's opening

    const items::Rewards& getLst() const { return warehouse; } // the warehouse, oldest first
    void setLst(const Pieces&);                                // the points, then all entries
    void addLst(const Pieces&);                                // the points, then further entries
    void Delitem(const Pieces&);                               // the positions of removed entries, counted from 1
    Signal<> warehouseChanged;

    const std::deque<TreasureRecord>& records() const { return prizes; } // of all players
    bool lacksRecords() const { return !isListed || prizes.empty(); }
    void addNews(TreasureRecord);
    void addRecords(const Pieces&); // replaces the records; each is "NAME=ID"
    Signal<> recordsChanged;

    const std::vector<ExchangeEntry>& exchangeList(int category) const { return offers.at(std::size_t(category - 1)); }
    void setExchangeLists(const Pieces&); // the points, then all entries of one or more categories
    Signal<> exchangeListsChanged;

private:
    items::Rewards warehouse;
    std::deque<TreasureRecord> prizes;
    bool isListed = false; // the records have arrived since the login
    std::array<std::vector<ExchangeEntry>, categoryCount> offers;
    Scope scope;
};

// The treasure hunt's package offer. It is the same for all the player's characters.
struct TreasurePackage : One<TreasurePackage, Lifetime::run> {
    items::Rewards PackObj; // one, or none
};

}
