/*
 * Connects the belongings to the realm: its events, the client's messages and the words and
 * requests of scripts. The handlers for moving, splitting, discarding and using an item follow one
 * pattern: find the item by id in the container it should be in, decide on a refusal, answer with
 * that code, and change something only if it is none. Using an item is left to the features that
 * listen to Hooks::used; the gold brick is handled here in the same way. Script words return
 * whether they succeeded.
 */
#include "engine/runtime/log.h"
#include "features/hero/server/Companions.h"
#include "features/items/server/Belongings.h"
#include "features/items/server/Ground.h"

namespace items::server {

namespace {

// The numbers go to the client as they are, so the order must stay: noSuchItem is 1, wrongCount is
// 4.
enum Refusal : i8 { none, noSuchItem, notAllowed, noRoom, wrongCount }; // the entries of the string table's "errorCode"
constexpr int goldBrick = 630, goldInABrick = 100'000;

Belongings& belongingsOf(Visitor& visitor) { return visitor.role.state<Belongings>(); }
Id64 idIn(std::string_view text) { return {leadingU64(text)}; }

// The server also runs with other asset folders, whose item table may lack some of these items.
void leaveOutWhatIsUnknown(Belongings& own) {
    // A set, so that an id is logged once however many such items there are.
    std::set<int> unknown;
    for (const stItem& item : own.all)
        if (!item.ItemBase()) unknown.insert(item.dwBaseID);
    if (unknown.empty()) return;
    std::string ids;
    for (const int id : unknown) ids += ' ' + toText(id);
    filelog("config", "the table of items lacks these of the sample server's:", ids.substr(1));
    own.all.remove_if([](const stItem& item) { return !item.ItemBase(); });
}

void welcome(Visitor& visitor) {
    tellBaseValues(visitor);
    visitor.realm.state<Hooks>().wornChanged(visitor); // at a character's first login other features have just added equipment
}

void showEquipment(Visitor& visitor) {
    const auto looksAt = [&](int position) {
        const stItem* worn = belongingsOf(visitor).at(TYPE_EQUIP, position);
        return u32(worn ? worn->row().looks : 0);
    };
    visitor.changeLook([&](PlayerIntoViewDecoder& looks) {
        looks.feature.common.Feature.weapon = looksAt(EQUIP_WEAPONS);
        looks.feature.common.Feature.dress = looksAt(EQUIP_CLOTHES);
    });
}

bool mayWear(SampleRole& role, const stItemBase& row, int position) {
    // A piece whose subtype is the left of a pair fits that position and the next: subtype 7 fits
    // 7 and 8. A job or sex of 0 in the row suits everyone.
    const auto suits = [&](int slot, int level, int job, int sex) {
        const bool fitsSlot = slot == row.subtype || (isLeftOfPair(row.subtype) && slot == row.subtype + 1);
        return isEquip(row) && fitsSlot && row.wearlvl <= level && (row.job == 0 || row.job == job) &&
               (row.sex == 0 || row.sex == sex);
    };
    // 0 means one of the player's own positions. Otherwise the hero of that job must be active,
    // and his position is counted from his first one, so that it can be compared with a subtype as
    // the player's is.
    const int heroJob = heroJobOf(position);
    if (heroJob == 0) return suits(position, role.info.nlevel, role.info.Feature.job, role.info.Feature.sex);
    auto& heroes = role.state<hero::server::Companions>();
    return heroes.of(heroJob).state == heroes.active &&
           suits(position - hero::server::firstPositionOf(heroJob), heroes.level, heroJob, hero::server::sexOf(heroJob));
}

Refusal judgeMove(Visitor& visitor, const stItem* item, stItemLocation to) {
    if (!item) return noSuchItem;
    // Exactly one end of a move must be the bag. This refuses moves within the bag as well as
    // those straight from the equipment to the warehouse.
    if ((item->location.btLocation == TYPE_BAG) == (to.btLocation == TYPE_BAG)) return notAllowed;
    if (to.btLocation == TYPE_EQUIP) return mayWear(visitor.role, item->row(), to.btIndex) ? none : notAllowed;
    if (to.btLocation != TYPE_BAG && to.btLocation != TYPE_STORE) return notAllowed;
    const int slots = to.btLocation == TYPE_BAG ? Belongings::bagSlots : Belongings::warehouseSlots;
    // The target slot must be empty here, while an equipment position may be occupied: moveItem
    // then swaps the two pieces.
    return to.btIndex < slots && !belongingsOf(visitor).at(ContainerType{to.btLocation}, to.btIndex) ? none : noRoom;
}

void moveItem(Visitor& visitor, const stCretProcessingItemEndecoder& asked) {
    const stItemLocation to = asked.destLocation;
    stItem* item = belongingsOf(visitor).find(asked.i64ItemId, ContainerType{asked.srcLocation.btLocation});
    stCretProcessingItemEndecoder answer = asked;
    answer.nErrorCode = judgeMove(visitor, item, to);
    visitor.send(answer);
    if (answer.nErrorCode != none) return;

    // Looked up before the item gets its new location, or at could find the moved item itself.
    // Only equipment can be displaced, since judgeMove wants an empty slot elsewhere. The moved
    // item then came from the bag, which is why the displaced one is reported there.
    stItem* displaced = belongingsOf(visitor).at(ContainerType{to.btLocation}, to.btIndex);
    const stItemLocation from = std::exchange(item->location, to);
    if (displaced) {
        displaced->location = from;
        visitor.send(BagItemUpdateDecoder{TYPE_BAG, displaced->record()});
    }
    // Moves between bag and warehouse change neither looks nor strength.
    if (from.btLocation != TYPE_EQUIP && to.btLocation != TYPE_EQUIP) return;
    if (item->row().subtype == EQUIP_WEAPONS || item->row().subtype == EQUIP_CLOTHES) showEquipment(visitor);
    visitor.realm.state<Hooks>().wornChanged(visitor);
}

void arrange(Visitor& visitor, ContainerType container) {
    const auto kindOf = [](const stItem& item) { return std::pair{item.dwBaseID, item.btBinding}; };
    std::list<stItem>& all = belongingsOf(visitor).all;
    // Brings equal kinds together, so that the loop has to compare an item only with the last one
    // kept. Other containers are sorted along but keep their slots.
    all.sort([&](const stItem& a, const stItem& b) { return kindOf(a) < kindOf(b); });
    stItem* last = nullptr;
    u8 slot = 0;
    for (stItem& item : all) {
        if (item.location.btLocation != container) continue;
        if (last && kindOf(*last) == kindOf(item)) {
            // Moves what still fits on the last stack, at most all of this item. The lower limit
            // matters for a stack above its maximum: with 120 where 99 are allowed, the room of
            // -21 becomes 0.
            const i64 moved = std::clamp<i64>(item.row().maxcount - last->dwCount, 0, item.dwCount);
            last->dwCount += moved;
            item.dwCount -= moved;
        }
        if (item.dwCount == 0) continue;
        item.location.btIndex = slot++;
        last = &item;
    }
    // Emptied stacks got no slot above. They are removed only now, because erasing them inside the
    // loop would break its iteration.
    all.remove_if([](const stItem& item) { return item.dwCount == 0; });
    tellList(visitor, container);
}

void destroy(Visitor& visitor, const stitemDestroyEncoder& asked) {
    if (stItem* item = belongingsOf(visitor).find(asked.i64Id, TYPE_BAG)) take(visitor, *item, item->dwCount);
}

void split(Visitor& visitor, const SplitItemEnDecoder& asked) {
    Belongings& own = belongingsOf(visitor);
    stItem* stack = own.find(asked.i64Id, TYPE_BAG);
    const int slot = own.freeSlot(TYPE_BAG);
    // A stack of 5 can give away 1 to 4. At least one stays, so the take below doesn't remove the
    // stack, which is then copied for the new part.
    const Refusal refusal = !stack                                               ? noSuchItem
                            : asked.nCount < 1 || asked.nCount >= stack->dwCount ? wrongCount
                            : slot < 0                                           ? noRoom
                                                                                 : none;
    visitor.send(SplitItemEnDecoder{refusal, asked.i64Id, asked.nCount});
    if (refusal != none) return;
    take(visitor, *stack, asked.nCount);
    // The copy keeps binding and properties; add gives it a new id and slot, and the count is set
    // afterwards.
    stItem& part = own.add(*stack, TYPE_BAG, slot);
    part.dwCount = asked.nCount;
    visitor.send(BagItemUpdateDecoder{TYPE_BAG, part.record()});
}

void discard(Visitor& visitor, const stCretForsakeItemEnDeCoder& asked) {
    stItem* item = belongingsOf(visitor).find(asked.i64Id, TYPE_BAG);
    const i8 refusal = !item ? i8{noSuchItem} : item->btBinding != 0 ? stCretForsakeItemEnDeCoder::isBound : i8{none};
    visitor.send(stCretForsakeItemEnDeCoder{refusal, asked.i64Id});
    if (refusal != none) return;
    // The ground gets its copy first, because the take destroys the item.
    visitor.realm.state<Ground>().drop(*item, {visitor.self.place.map, visitor.self.place.cell.ahead(visitor.self.dir)});
    take(visitor, *item, item->dwCount);
}

void openBrick(Visitor& visitor, const stItemBase& row, bool& taken) {
    // Every listener hears of every used item, so each must pass over those that are not its own.
    // Setting taken makes the caller remove one brick.
    if (row.id != goldBrick) return;
    taken = true;
    pay(visitor, -goldInABrick);
    visitor.script("opendialog`JinZhuanTiShi`1");
}

// False: no feature uses the item, so it stays in the bag.
bool useOne(Visitor& visitor, const stItemBase& row) {
    constexpr int demonSlayersToken = 28, teleportersToken = 85; // they take effect in the client alone, and stay in the bag
    bool taken = false;
    // A useless item isn't offered to the features at all, so it stays untaken and the player gets
    // the notice.
    if (!isUseless(visitor, row.id)) visitor.realm.state<Hooks>().used(visitor, row, taken);
    if (!taken && row.id != demonSlayersToken && row.id != teleportersToken) visitor.notice("此物品现在用不上");
    return taken;
}

void use(Visitor& visitor, const AvatarUseItemEncoder& asked) {
    stItem* item = belongingsOf(visitor).find(asked.i64id, TYPE_BAG);
    // Items without experience have 0 for both values and pass this test; a jade that is still
    // filling does not.
    const Refusal refusal = !item ? noSuchItem : isEquip(item->row()) || item->curExp < item->maxExp ? notAllowed : none;
    visitor.send(AvatarUseItemDecoder{refusal, asked.i64id});
    if (refusal != none || item->isFull()) return; // a full experience jade stays until the player claims its experience
    if (useOne(visitor, item->row())) take(visitor, *item, 1);
}

// The request LoopUseItem(BASE ID, COUNT, FIRST STACK)
void useMany(Visitor& visitor, const Fields<','>& arguments) {
    const stItemBase* row = getItemBase(arguments.number(0));
    const int count = arguments.number(1);
    if (!row || isEquip(*row) || belongingsOf(visitor).count(row->id) < count) return;
    // One item is taken after each success, and the first failure ends the loop: if the third of
    // five uses fails, two are gone.
    for (int i = 0; i < count && useOne(visitor, *row); ++i) take(visitor, row->id);
}

// The request SuiShengShangDian_BuyItem(BASE ID, COUNT)
void buy(Visitor& visitor, const Fields<','>& arguments) {
    const stItemBase* row = getItemBase(arguments.number(0));
    const int count = arguments.number(1);
    // Stays 0 for an unknown item, one without a price or a count of 0, and the test below then
    // stops the purchase. It is widened to i64 before multiplying, so that large counts don't
    // overflow.
    const i64 price = row ? i64{row->price} * count : 0;
    // The order matters: canPay first, so that nobody gets goods he can't afford, and pay last, so
    // that a full bag costs nothing.
    if (price > 0 && canPay(visitor, price) && giveAll(visitor, {{row->id, count}})) pay(visitor, price);
}

// The request zhuangbeihuishousys(ID+ID+…)
void recycle(Visitor& visitor, const Fields<','>& arguments) {
    i64 experience = 0;
    for (const std::string& id : Fields<'+'>{arguments[0]}) {
        // The id is looked up anew for each entry, so a piece that is named twice is gone the
        // second time and counts once. Worn pieces aren't found, because only the bag is searched.
        stItem* piece = belongingsOf(visitor).find(idIn(id), TYPE_BAG);
        if (!piece || !isEquip(piece->row())) continue;
        experience += piece->row().recexp1;
        take(visitor, *piece, piece->dwCount);
    }
    rewardRecycling(visitor, experience);
}

// What finds no room in the bag waits in a mail, so the answer always goes on.
bool earn(Visitor& visitor, const Rewards& rewards) {
    Rewards leftOver;
    // Unlike giveAll, this gives each reward by itself, so those that fit arrive even if others
    // don't. The rest goes out in one signal.
    for (const Reward& each : rewards)
        if (each.item().ItemBase() && !give(visitor, each.item())) leftOver.push_back(each);
    if (!leftOver.empty()) visitor.realm.state<Hooks>().leftOver(visitor, leftOver);
    return true;
}

int countIn(const Fields<' '>& arguments) { return arguments.size() > 1 ? arguments.number(1) : 1; }

}

void install(Realm& realm) {
    realm.listen(realm.loggedIn, welcome);
    realm.listen(realm.emptied, [](Visitor& visitor) {
        // Must come before the lists, or the client would be sent items that are then removed. The
        // warehouse is sent only when the client asks for it.
        leaveOutWhatIsUnknown(belongingsOf(visitor)); // after all features have given their items
        for (const ContainerType container : {TYPE_EQUIP, TYPE_BAG}) tellList(visitor, container);
    });
    realm.on([](Visitor& visitor, const BagItemListDecoder&) { tellList(visitor, TYPE_STORE); });
    realm.on([](Visitor& visitor, const BagItemArrangeEncoder&) { arrange(visitor, TYPE_BAG); });
    realm.on([](Visitor& visitor, const SHItemArrangeEncoder&) { arrange(visitor, TYPE_STORE); });
    // The type of a handler's second parameter decides which message it gets.
    realm.on(moveItem);
    realm.on(destroy);
    realm.on(split);
    realm.on(discard);
    realm.on(use);

    realm.listen(realm.state<Hooks>().used, openBrick);

    ScriptAnswers& answers = realm.answers;
    answers.onRequest("LoopUseItem", useMany);
    answers.onRequest("SuiShengShangDian_BuyItem", buy);
    answers.onRequest("zhuangbeihuishousys", recycle);
    // Returns false and gives nothing if the goods don't all fit, while "earn" below goes on and
    // passes on the rest.
    answers.addWord("give", 1, [](Visitor& visitor, const Fields<' '>& words) { return giveAll(visitor, rewardsIn(words)); });
    answers.addWord("earn", 1, [](Visitor& visitor, const Fields<' '>& words) { return earn(visitor, rewardsIn(words)); });
    answers.addWord("take", 1,
                    [](Visitor& visitor, const Fields<' '>& words) { return take(visitor, words.number(0), countIn(words)); });
    answers.addWord("pay", 1, [](Visitor& visitor, const Fields<' '>& words) { return pay(visitor, words.number(0)); });
}

}
