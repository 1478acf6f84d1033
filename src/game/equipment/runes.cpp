#include "game/equipment/runes.h"

#include "engine/config/BdfManager.h"
#include "game/items/ItemStore.h"
#include "game/items/propertyTexts.h"
#include "game/script/formats.h"

namespace equipment {

using items::stItem;

namespace {

struct WornSuit {
    int id = 0;
    std::vector<int> positions;

    int count() const { return int(positions.size()); }
    bool isActive() const { return count() >= 3; }
    bool holds(int position) const { return std::ranges::count(positions, position) > 0; }
    const std::string& bonus(int pieces) const { return text("itemTips", id + pieces); }
};

// Returns the active suits, or all suits if none is active, ordered by their id.
std::vector<WornSuit> listedSuits(const Runes& worn) {
    std::map<int, std::vector<int>> positions;
    for (const stItem* rune : worn) positions[rune->row().suitid].push_back(rune->slot());
    std::vector<WornSuit> suits;
    suits.reserve(positions.size());
    for (auto& [id, held] : positions) suits.push_back({id, std::move(held)});
    if (std::ranges::any_of(suits, &WornSuit::isActive)) std::erase_if(suits, std::not_fn(&WornSuit::isActive));
    return suits;
}

std::string inColour(std::string_view colour, const std::string& words) {
    return formatText("<font color='%s'>%s</font>", colour, words);
}

std::string suitPieces(int count) {
    constexpr int pattern = 251;
    return formatText(text("itemTips", pattern), count);
}

std::string suitHeader(const std::vector<WornSuit>& suits) {
    constexpr int heldColour = 35, lackingColour = 36, positionNames = 100;
    constexpr std::string_view otherColour = "#ff0000";
    const auto title = [](const WornSuit& suit) { return text("itemTips", suit.id) + suitPieces(suit.count()); };
    const WornSuit& shown = suits.back();

    std::string header = inColour(text("itemTips", heldColour), title(shown));
    if (suits.size() > 1 && shown.isActive()) header += "   " + inColour(otherColour, title(suits.front()));
    header += "<br>";
    for (int position = items::EQUIP_RUNE_UP; items::isRune(position); ++position) {
        std::string_view colour = text("itemTips", lackingColour);
        if (shown.holds(position)) colour = text("itemTips", heldColour);
        else if (std::ranges::any_of(suits, [&](const WornSuit& suit) { return suit.holds(position); })) colour = otherColour;
        header += inColour(colour, text("itemTips", positionNames + position)) + "   ";
    }
    return header;
}

// Adds up the percentages for three pieces. Each is read from the digits of the suit's bonus text.
i64 combinedPercent(const std::vector<WornSuit>& suits) {
    i64 sum = 0;
    for (const WornSuit& suit : suits) {
        std::string digits = suit.bonus(3);
        std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
        if (digits.empty()) return 0;
        sum += leadingInt(digits);
    }
    return sum;
}

const std::string& wholeSuitBonus(int suit) {
    constexpr int firstSuit = 290100;
    const int variant = suit == firstSuit ? 1 : (suit - firstSuit) / 100;
    return text("itemTips", (suit + runeSlots) * 10 + variant);
}

std::string suitBonusLines(const std::vector<WornSuit>& active) {
    constexpr int bonusColour = 3, combinedCaption = 29010003;
    const auto line = [](int pieces, const std::string& bonus) {
        return "<br>" + inColour(text("chensEquipMsg", bonusColour), suitPieces(pieces) + bonus);
    };
    std::string lines = active.size() == 1 ? line(3, active.front().bonus(3))
                                           : line(3, text("itemTips", combinedCaption) + toText(combinedPercent(active)) + '%');
    for (const WornSuit& suit : active) {
        if (suit.count() >= 5) lines += line(5, suit.bonus(5));
        if (suit.count() == runeSlots) lines += line(runeSlots, wholeSuitBonus(suit.id));
    }
    return lines;
}

}

Runes wornRunes() {
    Runes worn;
    for (int position = items::EQUIP_RUNE_UP; items::isRune(position); ++position)
        if (const stItem* rune = items::ItemStore::getme().getEquipByWearPos(position)) worn.push_back(rune);
    return worn;
}

Runes carriedRunes() {
    Runes carried;
    for (const stItem& item : items::ItemStore::getme().bag())
        if (items::isEquip(item.row()) && items::isRune(item.row())) carried.push_back(&item);
    std::ranges::sort(carried, {}, [](const stItem* rune) { return std::pair{-rune->dwBaseID, rune->i64ItemID}; });
    return carried;
}

const stItem* findRune(Id64 id) {
    const items::ItemStore& store = items::ItemStore::getme();
    const stItem* item = store.worn().find(id);
    if (!item) item = store.bag().find(id);
    return item && items::isRune(item->row()) ? item : nullptr;
}

std::string runeRowLine(const stItem& rune, int row) {
    std::string line;
    for (const int grade : runeGrades)
        if (rune.getRuneNonpareils(10 * grade + row)) line = items::runeLine(rune, 10 * grade + row);
    return line;
}

i64 runeFightPower(const Runes& worn) {
    i64 sum = 0;
    for (const stItem* rune : worn) sum += rune->getEquipScore();
    return sum;
}

std::string runeSuitSummary(const Runes& worn) {
    const std::vector<WornSuit> suits = listedSuits(worn);
    if (suits.empty()) return "";
    return suitHeader(suits) + (suits.back().isActive() ? suitBonusLines(suits) : "");
}

std::string runeTotals(const Runes& worn) {
    std::map<int, i64> totals;
    for (const stItem* rune : worn)
        for (const stNpProperty& entry : rune->Nonpareils) totals[entry.btNpType] += entry.dwNpNum;

    const auto takeTotal = [&totals](int index) {
        const auto total = totals.extract(index);
        return total ? items::parsePropValue(index, total.mapped()) : "";
    };
    std::string lines;
    while (!totals.empty()) {
        const int index = totals.begin()->first;
        const items::PropRange range = items::rangeOf(index);
        lines += items::getPropName(index) + ": " + takeTotal(range.floor);
        if (range.ceil != 0) lines += '-' + takeTotal(range.ceil);
        lines += "<br>";
    }
    return lines.empty() ? lines : YELLOW_COLOR(lines);
}

bool isSpareRune(const stItem& carried, const stItem* worn, int job) {
    return worn && carried.getEquipScore(job) <= worn->getEquipScore(job);
}

std::string recycleGroupOf(const stItemBase& row) {
    return row.rebirthlvl > 0 ? "rlvl" + toText(row.rebirthlvl) : "lvl" + toText(row.wearlvl);
}

SpareRunes spareRunes(const Runes& carried, const Runes& worn) {
    SpareRunes spare;
    for (const stItem* rune : carried) {
        const auto rival = std::ranges::find(worn, rune->row().subtype, &stItem::slot);
        if (!isSpareRune(*rune, rival == worn.end() ? nullptr : *rival)) continue;
        ++spare.byGroup[recycleGroupOf(rune->row())];
        spare.essence += rune->GteRuneHuihouJinghua();
    }
    return spare;
}

}
