#pragma once

#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"
#include "game/items/Reward.h"

#include <array>
#include <deque>

namespace shops {

// A prize that a player has won.
struct TreasureRecord {
    std::string player;
    int itemId = 0, count = 1;
    bool operator==(const TreasureRecord&) const = default;
};

// What the points exchange offers.
struct ExchangeEntry {
    int idid = 0;   // the reward
    int needid = 0; // the material that must be held; 0: none
    int jf = 0;     // the price in points

    bool isAffordable(int points) const;
    bool operator==(const ExchangeEntry&) const = default;
};

// What the server has sent about the treasure hunt and its points exchange. `listenToServer` receives part of it even while neither dialog exists.
// `Pieces` are a whole message, so piece 0 is its code. An entry of the warehouse is written "ID=COUNT".
class treasureData : public One<treasureData, Lifetime::role> {
public:
    using Pieces = Fields<'+'>;
    static constexpr int categoryCount = 5; // categories are numbered from 1

    treasureData();
    static void listenToServer(); // once, at the start

    Watched<int> myjf; // the points
    int openday = 0;   // the server's day since its opening, which chooses the previews

    const items::Rewards& getLst() const { return warehouse; } // the warehouse, oldest first
    void setLst(const Pieces&);                                // the points, then all entries
    void addLst(const Pieces&);                                // the points, then further entries
    void Delitem(const Pieces&);                               // the positions of removed entries, counted from 1
    Signal<> warehouseChanged;

    const std::deque<TreasureRecord>& records() const { return prizes; } // of all players
    bool lacksRecords() const { return !isListed || prizes.empty(); }
    void addNews(TreasureRecord);
    void addRecords(const Pieces&); // all of them, each "NAME=ID"
    Signal<> recordsChanged;

    const std::vector<ExchangeEntry>& exchangeList(int category) const { return offers.at(std::size_t(category - 1)); }
    void setExchangeLists(const Pieces&); // the points, then all entries of some categories; no entries: clears all
    Signal<> exchangeListsChanged;

private:
    items::Rewards warehouse;
    std::deque<TreasureRecord> prizes;
    bool isListed = false; // the server has sent its records, and no news was lost since
    std::array<std::vector<ExchangeEntry>, categoryCount> offers;
    Scope scope;
};

// The treasure hunt's package offer. It is the same for all roles, and is kept when the player changes his role.
struct TreasurePackage : One<TreasurePackage, Lifetime::run> {
    items::Rewards PackObj; // one, or none
};

}
