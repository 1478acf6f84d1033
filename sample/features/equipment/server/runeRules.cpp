/*
 * Gives a character runes, lets him pay essence to open or reroll their rows, and turns spare
 * runes back into essence. A rune keeps its rows as entries of `Nonpareils`, and setRuneRow writes
 * them for new and reworked runes alike. Prices go through `trade`, and a rune is changed or given
 * only after it has returned true. The roll counter in the role's RuneState is shared by rerolling
 * and drawing, so each of them moves the other's next result.
 */
#include "features/equipment/server/runeRules.h"

#include "features/equipment/server/rules.h"
#include "game/equipment/runes.h"

namespace equipment::server {

namespace {

using items::stItem;
using items::server::Belongings;

struct RuneState {
    bool isStocked = false;
    // workOnRune raises it before use and drawRune after use.
    int rolls = 0; // counts up, in place of random numbers
};

constexpr int runeProperties[] = {items::PROP_INDEX_MAXDC, items::PROP_INDEX_HP, items::PROP_INDEX_MAXAC,
                                  items::PROP_INDEX_MAXMAC};

// Replaces everything that the rune holds for this row. The source packs both numbers: grade 5 in
// row 2 becomes 52, and 52 % 10 gives the row back, so a row must stay below 10 and the source
// must fit into i8.
void setRuneRow(stItem& rune, int row, int grade, int property) {
    // A property with a range leaves two entries with the same row, and both must go.
    std::erase_if(rune.Nonpareils, [row](const stNpProperty& held) { return held.ntNpFrom % 10 == row; });
    const i8 source = i8(10 * grade + row);
    // `rune.row()` is the item's table entry, not one of the rune's rows. Grade 7 on level 3 gives
    // 10: a range is stored as 5 and 10, a single property as 100.
    const int value = grade + rune.row().level;
    const items::PropRange range = items::rangeOf(property);
    rune.Nonpareils.push_back({source, i8(range.floor), range.ceil == 0 ? 10 * value : value / 2});
    if (range.ceil != 0) rune.Nonpareils.push_back({source, i8(range.ceil), value});
}

stItem newRune(int baseId, std::initializer_list<int> grades) { // a grade for each row
    stItem rune{.dwBaseID = baseId, .dwCount = 1};
    for (int row = 0; const int grade : grades) {
        // Neighbouring rows get different properties, since the index moves on by one: 29102 % 4
        // is 2, so its rows take the entries 2, 3, 0 and 1.
        setRuneRow(rune, row, grade, runeProperties[std::size_t(baseId + row) % std::size(runeProperties)]);
        ++row;
    }
    return rune;
}

// The warrior that the account has from the start wears five runes of a suit, and has more in his bag.
void stockRunes(Visitor& visitor) {
    // The role is tested first, so other characters are never marked as stocked. `exchange` sets
    // the mark and returns the old one, which makes later logins do nothing.
    const bool isFirstRole = visitor.role.given && visitor.role.info.Feature.job == enumCreature::JOB_WARRIOR;
    if (!isFirstRole || std::exchange(visitor.role.state<RuneState>().isStocked, true)) return;
    Belongings& own = visitor.role.state<Belongings>();
    // These go straight to the equipment position that their subtype names, so each is sent with
    // tellItem.
    for (const stItem& rune : {newRune(29102, {5, 3, 7, 9}), newRune(29103, {5, 5, 3}), newRune(29104, {7, 5, 5}),
                               newRune(29105, {5, 7, 3}), newRune(29106, {3, 1})})
        tellItem(visitor, own.add(rune, items::TYPE_EQUIP, rune.row().subtype));
    for (const stItem& rune : {newRune(29101, {7, 5, 9}), newRune(29103, {1, 1}), newRune(29202, {1, 3}), newRune(29204, {3, 1}),
                               newRune(29206, {9, 9, 7}), newRune(29305, {1, 1}), stItem{.dwBaseID = 602, .dwCount = 1}})
        items::server::give(visitor, rune);
}

// The answer to `clickRunePreperty` in runes.txt must contain the same prices.
void workOnRune(Visitor& visitor, const Fields<','>& arguments) {
    // Opening row 3 costs 120 essence, changing its property 90, and washing it 30.
    constexpr int activatePrice = 40, changePrice = 30, washPrice = 10; // times the row's number
    stItem* rune = findOwn(visitor, {leadingU64(arguments[0])});
    const int row = arguments.number(2);
    const bool changes = arguments.number(3) == 1;
    // Checked before anything is paid. Row 0, which newRune fills first, can't be reworked.
    if (!rune || row < 1 || row > runeExtraRows) return;

    // For a range this finds the floor entry, because setRuneRow stores it first.
    const auto held = std::ranges::find(rune->Nonpareils, row, [](const stNpProperty& entry) { return entry.ntNpFrom % 10; });
    const bool activates = held == rune->Nonpareils.end();
    const int price = activates ? activatePrice : changes ? changePrice : washPrice;
    if (!trade(visitor, "runeEssence*" + toText(price * row))) return;

    // One number picks both the grade and the property.
    const auto roll = std::size_t(++visitor.role.state<RuneState>().rolls);
    int property = activates ? 0 : held->btNpType;
    if (activates || changes) {
        const int other = runeProperties[roll % std::size(runeProperties)];
        // The held type may be the floor of a range while the list names its other end, so the
        // ranges are compared, not the ids. If they are equal, the next property in the list is
        // taken. A wash skips this block and rerolls the grade alone.
        const bool isSame = items::rangeOf(other) == items::rangeOf(property);
        property = isSame ? runeProperties[(roll + 1) % std::size(runeProperties)] : other;
    }
    setRuneRow(*rune, row, runeGrades[roll % std::size(runeGrades)], property);
    tellItem(visitor, *rune);
    visitor.script("opendialog`RuneDialog`5`" + rune->getItemId());
    visitor.answer("openActiveRunePanel");
}

void recycleRunes(Visitor& visitor, const Fields<','>& arguments) {
    const int group = arguments.number(0);
    // Group 0 means `lvl70`, group 3 means `rlvl3`, and a negative number accepts runes of every
    // group.
    const std::string wanted = group == 0 ? "lvl70" : "rlvl" + toText(group);
    Belongings& own = visitor.role.state<Belongings>();
    // Gathered first, so that taking runes doesn't change `own.all` while the loop walks through
    // it.
    std::vector<stItem*> spare;
    for (stItem& item : own.all) {
        if (item.location.btLocation != items::TYPE_BAG || !items::isRune(item.row())) continue;
        if (group >= 0 && recycleGroupOf(item.row()) != wanted) continue;
        if (isSpareRune(item, own.at(items::TYPE_EQUIP, item.row().subtype), visitor.role.info.Feature.job))
            spare.push_back(&item);
    }
    for (stItem* rune : spare) {
        // Terms without a price only give. The essence is worked out while the rune is still
        // there.
        trade(visitor, "for runeEssence*" + toText(rune->GteRuneHuihouJinghua()));
        items::server::take(visitor, *rune, 1);
    }
    visitor.answer("openActiveRunePanel");
}

bool sellRune(Visitor& visitor, const stItem& rune, std::string_view price) {
    // Room is checked before the payment, so a full bag costs nothing. The rune is handed over by
    // `give`, because the terms of `trade` name just an id and a count, not its rows.
    return items::server::hasRoom(visitor, {{rune.dwBaseID}}) && trade(visitor, price) && items::server::give(visitor, rune);
}

// In answer files: buyrune ID PRICE
bool buyRune(Visitor& visitor, const Fields<' '>& words) {
    // All words after the id form the price, so it may have several parts.
    return sellRune(visitor, newRune(words.number(0), {5, 3}), words.from(1));
}

// In answer files: drawrune FIRST PRICE. It gives one of the eight runes with the ids from FIRST on.
bool drawRune(Visitor& visitor, const Fields<' '>& words) {
    // The counter moves on even if the purchase then fails.
    const int slot = visitor.role.state<RuneState>().rolls++ % runeSlots;
    if (!sellRune(visitor, newRune(words.number(0) + slot, {5, 3, 7}), words.from(1))) return false;
    // Relies on the new rune being the last entry of `all`.
    visitor.script("opendialog`RuneDialog`4`" + visitor.role.state<Belongings>().all.back().getItemId());
    return true;
}

}

void installRunes(Realm& realm) {
    realm.listen(realm.loggedIn, stockRunes);
    realm.answers.onRequest("activeRuneExProperty", workOnRune);
    realm.answers.onRequest("runeRecycle", recycleRunes);
    realm.answers.addWord("buyrune", 2, buyRune);
    realm.answers.addWord("drawrune", 2, drawRune);
}

}
