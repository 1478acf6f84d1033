/*
 * Holds the rules that other equipment code and the answer files share: trades, counters and
 * changes to item properties. trade parses a line of terms, checks every cost and the room in the
 * bag, and only then takes and gives; heldOf, takeTerm and giveTerm each decide by the kind of
 * term whether it means a worn piece, an item or a balance. Changed items go through tellItem, so
 * that the client sees them. installRules offers the same functions as words for answer files.
 */
#include "features/equipment/server/rules.h"

#include "features/combat/server/Fighter.h"

namespace equipment::server {

using items::server::Belongings;

namespace {

// A term of a trade: WHAT, WHAT*COUNT or WHAT@POSITION.
struct TradeTerm {
    // `what` ends before the first * or @, and itemId is read from it, so `what` must be declared
    // first. "116*2" gives item 116 and count 2, "gold*200" gives item 0 and count 200, and
    // "4105@3" gives item 4105 at position 3 with count 1.
    explicit TradeTerm(std::string_view term) : what(term.substr(0, term.find_first_of("*@"))), itemId(leadingInt(what)) {
        if (const Fields<'*'> parts{term}; parts.size() > 1) count = parts.number(1);
        if (const Fields<'@'> parts{term}; parts.size() > 1) position = parts.number(1);
    }
    std::string what;
    int itemId; // 0: money or a variable
    int count = 1;
    std::optional<int> position;
};

// Returns a pointer into the belongings so that the caller can change the balance. Gold is missing
// on purpose of the null result: it has two balances and goes through pay.
u32* purseOf(Belongings& own, const TradeTerm& term) {
    for (const auto& [name, purse] : {std::pair{"ingots", &own.money}, {"coupons", &own.giftCoupons}, {"honour", &own.honour}})
        if (term.what == name) return purse;
    return nullptr;
}

i64 heldOf(Visitor& visitor, const TradeTerm& term) {
    Belongings& own = visitor.role.state<Belongings>();
    // A term with a position asks for exactly this item in exactly this place, so the answer is 1
    // or 0.
    if (term.position) {
        const items::stItem* worn = own.at(items::TYPE_EQUIP, *term.position);
        return worn && worn->dwBaseID == term.itemId ? 1 : 0;
    }
    if (term.itemId > 0) return own.count(term.itemId);
    if (term.what == "gold") return own.gold + own.boundGold;
    if (const u32* purse = purseOf(own, term)) return *purse;
    return leadingInt(visitor.variable(term.what));
}

// `by` is negative for a cost. A gain of gold is therefore a negative payment. For a purse the
// unsigned sum wraps round to the right result, 100 with -30 becoming 70, as long as the balance
// covers the cost, which trade checks beforehand.
void changeBalance(Visitor& visitor, const TradeTerm& term, int by) {
    if (term.what == "gold") {
        items::server::pay(visitor, -by);
    } else if (u32* purse = purseOf(visitor.role.state<Belongings>(), term)) {
        *purse += u32(by);
        items::server::tellBaseValues(visitor);
    } else {
        visitor.role.variables[term.what] = toText(heldOf(visitor, term) + by);
    }
}

void takeOff(Visitor& visitor, int position) {
    if (items::stItem* worn = visitor.role.state<Belongings>().at(items::TYPE_EQUIP, position))
        items::server::take(visitor, *worn, worn->dwCount);
}

void takeTerm(Visitor& visitor, const TradeTerm& term) {
    if (term.position) takeOff(visitor, *term.position);
    else if (term.itemId > 0) items::server::take(visitor, term.itemId, term.count);
    else changeBalance(visitor, term, -term.count);
}

// Whatever was in the position is taken away first. Legend pieces start out activated, so the
// listener for worn changes need not mark them. The hook comes last so that its listeners find the
// new piece in place.
void wearNew(Visitor& visitor, int itemId, int position) {
    takeOff(visitor, position);
    const int binding = items::isGodPosition(position) ? activatedLegend : 0;
    const items::stItem piece{.dwBaseID = itemId, .dwCount = 1, .btBinding = binding};
    tellItem(visitor, visitor.role.state<Belongings>().add(piece, items::TYPE_EQUIP, position));
    visitor.realm.state<items::server::Hooks>().wornChanged(visitor);
}

void giveTerm(Visitor& visitor, const TradeTerm& term) {
    if (term.position) wearNew(visitor, term.itemId, *term.position);
    else if (term.itemId > 0) items::server::give(visitor, term.itemId, term.count);
    else changeBalance(visitor, term, term.count);
}

// Returns false so that a caller can tell the player and refuse in one statement.
bool refuseTrade(Visitor& visitor, const std::string& why) {
    visitor.script("ShowBtnTips`control`0," + why);
    return false;
}

// In answer files, `property ITEM SOURCE INDEX VALUE` sets a property of an item, or adds to it if VALUE begins with "+".
bool changeProperty(Visitor& visitor, const Fields<' '>& words) {
    items::stItem* item = findOwn(visitor, {leadingU64(words[0])});
    if (!item) return false;
    const int source = words.number(1), index = words.number(2);
    // Only a plus sign makes the change relative: with a value of 10, "+5" gives 15, while "5"
    // gives 5. A result of 0 removes the property.
    const bool adds = words[3].starts_with('+');
    const int value = adds ? int(item->getNonpareilsValue(index, source)) + leadingInt(words[3].substr(1)) : words.number(3);
    setProperty(visitor, *item, source, index, value);
    return true;
}

// In answer files, `below ITEM INDEX TOP` lets the answer go on only if the item's property INDEX is lower than TOP.
bool isBelowTop(Visitor& visitor, const Fields<' '>& words) {
    const items::stItem* item = findOwn(visitor, {leadingU64(words[0])});
    // An item the player does not have stops the answer silently; a property at its top stops it
    // with a message.
    if (!item) return false;
    return item->getNonpareilsValue(words.number(1)) < words.number(2) || refuseTrade(visitor, "已达上限");
}

}

// With a top of 3, a counter at 2 becomes 3 and the result is true; the next call changes nothing
// and returns false.
bool raise(Visitor& visitor, const std::string& counter, int top) {
    const int value = leadingInt(visitor.variable(counter));
    if (value >= top) return false;
    visitor.role.variables[counter] = toText(value + 1);
    return true;
}

// Terms before "for" are costs, those after it gains; "all" may stand anywhere and repeats the
// trade as often as the costs allow. A false result means that nothing was taken or given.
bool trade(Visitor& visitor, std::string_view terms) {
    std::vector<TradeTerm> costs, gains;
    std::vector<TradeTerm>* side = &costs;
    bool tradesAll = false;
    for (const std::string& word : Fields<' '>{terms}) {
        if (word == "all") tradesAll = true;
        else if (word == "for") side = &gains;
        else side->emplace_back(word);
    }
    for (const TradeTerm& cost : costs) {
        if (heldOf(visitor, cost) >= cost.count) continue;
        const std::string& what = cost.what;
        return refuseTrade(visitor, what == "gold"      ? "金币不足"
                                    : what == "ingots"  ? "元宝不足"
                                    : what == "coupons" ? "礼券不足"
                                                        : "材料不足");
    }
    if (tradesAll) {
        i64 times = std::numeric_limits<int>::max();
        // The scarcest cost sets the number: holding 7 at 2 each and 10 at 5 each gives min(3, 2)
        // = 2. The costs have passed the check above, so each allows at least one.
        for (const TradeTerm& cost : costs) times = std::min(times, heldOf(visitor, cost) / cost.count);
        for (std::vector<TradeTerm>* terms : {&costs, &gains})
            for (TradeTerm& term : *terms) term.count *= int(times);
    }
    items::Rewards forBag;
    // Worn pieces and balances take no room in the bag. The room is tested before the costs go, so
    // places they would free do not count.
    for (const TradeTerm& gain : gains)
        if (gain.itemId > 0 && !gain.position) forBag.push_back({gain.itemId, gain.count});
    if (!items::server::hasRoom(visitor, forBag)) return false;

    // Costs must go first: in "4105@3 for 4106@3" the cost empties position 3 whatever lies there,
    // and would otherwise remove the new piece.
    for (const TradeTerm& cost : costs) takeTerm(visitor, cost);
    for (const TradeTerm& gain : gains) giveTerm(visitor, gain);
    return true;
}

// Searches the worn equipment first, then the bag; null if the item is in neither.
items::stItem* findOwn(Visitor& visitor, Id64 id) {
    Belongings& own = visitor.role.state<Belongings>();
    items::stItem* worn = own.find(id, items::TYPE_EQUIP);
    return worn ? worn : own.find(id, items::TYPE_BAG);
}

void setProperty(Visitor& visitor, items::stItem& item, int source, int index, int value) {
    // Source and index together identify a property. The old entry is erased before the new one is
    // added, so there are no duplicates, and a value of 0 leaves none.
    std::erase_if(item.Nonpareils, [&](const stNpProperty& held) { return held.ntNpFrom == source && held.btNpType == index; });
    if (value != 0) item.Nonpareils.push_back({i8(source), i8(index), value});
    tellItem(visitor, item);
}

void tellItem(Visitor& visitor, const items::stItem& item) {
    visitor.send(BagItemUpdateDecoder{item.location.btLocation, item.record()});
    // Only a worn item counts for the player's abilities, so a change in the bag does not send
    // them again.
    if (item.location.btLocation == items::TYPE_EQUIP) combat::server::tellAbility(visitor);
}

void installRules(Realm& realm) {
    realm.answers.addWord("raise", 2,
                          [](Visitor& visitor, const Fields<' '>& words) { return raise(visitor, words[0], words.number(1)); });
    // A trade has no fixed length, so all the words are passed on together.
    realm.answers.addWord("trade", 1, [](Visitor& visitor, const Fields<' '>& words) { return trade(visitor, words.from(0)); });
    realm.answers.addWord("property", 4, changeProperty);
    realm.answers.addWord("below", 3, isBelowTop);
}

}
