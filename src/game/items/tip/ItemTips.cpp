/*
 * Picks the buttons of an item's tip and carries out the one that is pressed. tipActionsFor goes
 * by the container in which the item is shown and, for the bag and for worn equipment, also by the
 * item itself and the open dialogs. perform then dispatches on the action: for wearing,
 * wearOnPlayer or wearOnHero names the position, and using passes through a chain of screens,
 * refusals and item kinds. Discarding and destroying wait for a confirmation, and three actions
 * are merely emitted as signals.
 */
#include "game/items/tip/ItemTips.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/sounds.h"
#include "game/items/AutoUse.h"
#include "game/items/BetterEquipHint.h"
#include "game/items/ItemStore.h"
#include "game/items/ItemUse.h"
#include "game/items/requests.h"
#include "game/items/wearing.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/script/teleport.h"

namespace items {

namespace {

// Which buttons the tip has

bool fitsAHero(const stItemBase& row) {
    // A piece without a job needs just a current hero. One with a job needs that job's hero to be
    // open, even if another hero is the current one.
    return isBaseEquip(row, true) && currentHeroJob() > 0 && (row.job == 0 || Wearers::getme().hasOpenHero(row.job)) &&
           isOpenHeroEquip() && row.level != heroItemLevel;
}

bool canSplit(const stItem& item) { return !isEquip(item.row()) && item.dwCount > 1 && item.row().unsplit != 1; }

std::vector<TipAction> actionsInBag(const stItem& item) {
    using enum TipAction;
    if (dialogIsShown("bag", "warehouse")) return {store};
    const bool isPiece = isEquip(item.row());
    // A tip gets at most three buttons: canSplit refuses equipment, so `split` and `wearOnHero`
    // can't both follow the first one.
    std::vector actions{isPiece ? wear : use};
    if (isPiece && fitsAHero(item.row())) actions.push_back(wearOnHero);
    if (canSplit(item)) actions.push_back(split);
    actions.push_back(item.btBinding == 1 ? destroy : discard);
    return actions;
}

bool offersTakingOff(const stItem& item) {
    constexpr int fixedToWearer = 8; // a bit of `btBinding`
    const stItemBase& row = item.row();
    // The binding is tested as a bit, not as a whole value: 9 (8 + 1) keeps such a piece on its
    // wearer, 1 doesn't.
    if (!canTakeOff(row.subtype) || (isChens(row) && (item.btBinding & fixedToWearer))) return false;
    // The extra conditions apply to the hero dialog alone; an open character or rune dialog is
    // enough by itself.
    return dialogIsShown("characterDialog") || dialogIsShown("RuneDialog") ||
           (dialogIsShown("HeroDialog") && isOpenHeroEquip() && row.level != heroItemLevel);
}

// Wearing

void playWearSound() { playSound("sound_sys_changeeup"); }

bool putOn(const stItem& item, const WearChoice& choice, std::string_view wearer) {
    using enum WearChoice::Refusal;
    // The refusal's number is the index of its text: `sex` follows `job = 1001`, so it shows entry
    // 1002. The wearer's name goes in front, except for `heroNotOpen`.
    if (choice.refusal == none) putonEquip(item, TYPE_EQUIP, choice.position);
    else notice(std::string{choice.refusal == heroNotOpen ? "" : wearer} + text("itemTips", int(choice.refusal)));
    return choice.refusal == none;
}

// Using

bool isAmong(int id, std::initializer_list<int> ids) { return std::ranges::count(ids, id) > 0; }

// The result is always true, so that leadsToScreen can return the call directly as "handled".
bool leaveBagFor(std::string_view dialog, const Wish& wish = {}) {
    closeDialog("bag");
    openDialog(dialog, wish);
    return true;
}

// True means that a screen has been opened for the item, and useFromTip then stops without using
// it.
bool leadsToScreen(int id) {
    if (isAmong(id, {BLESS_ITEM_ID, 627, BLESS_GJ_ITEM_ID, 628}))
        return leaveBagFor("WeaponBlessDialog", {.argument = toText(id)});
    if (isShieldItem(id)) return leaveBagFor("treasureSystemDialog", {.page = "shield"});
    if (isAmong(id, {WING_ITEM_ID, 619, 620, 621})) return leaveBagFor("characterDialog", {.page = "wings"});
    if (isAmong(id, {IRON_MINE_ITEM_ID, IRON_MINE2_ITEM_ID})) return leaveBagFor("EquipDialog", {.page = "strengthen"});
    if (isAmong(id, {CHENS_DRILL_ITEM_ID, CHENS_SPIRIT_ITEM_ID})) return leaveBagFor("EquipDialog", {.page = "godequipment"});
    // A guild member falls through to the end and gets false, so that refusalOfUse can answer with
    // its text.
    if (id == GUILD_ITEM_ID && MainPlayer::getme().guildId() == 0) return leaveBagFor("guild2Dialog");
    if (!isAmong(id, {VARROW_ITEM_ID, PELLAMI_ITEM_ID})) return false;
    leaveBagFor("WonderfulActDialog", {.argument = "8"}); // the page with the wheel of fortune
    askFor("WonderfulActDialog", "JingCaiSendShow");
    return true;
}

// Why the item can't be used; empty if it can.
std::string refusalOfUse(const stItemBase& row) {
    constexpr int unusable = 39, firstGuildItem = 304;
    const MainPlayer& player = MainPlayer::getme();
    // Only members of a guild get this far with the item; leadsToScreen has already sent the
    // others to the guild dialog.
    if (row.id == GUILD_ITEM_ID) return text("itemUse", row.id);
    // Rebirths are checked before the level, so a hero who lacks both is told about the rebirths.
    if (isHeroItem(row.id) && row.rebirthlvl > player.currentHeroRLvl) return text("heroItemUseHint", 2);
    if (isHeroItem(row.id) && row.wearlvl > player.currentHeroLvl) return text("heroItemUseHint", 1);
    if (row.id == unusable) return text("itemUse", row.id);
    // The three ids share one text: item 306 also shows entry 304.
    if (isAmong(row.id, {firstGuildItem, 305, 306}) && player.guildId() == 0) return text("itemUse", firstGuildItem);
    return "";
}

void useFromTip(const stItem& item) {
    constexpr int levelTooLow = 42;
    constexpr int travelPass = 28, neverInBatches = 64;
    const stItemBase& row = item.row();
    // This check comes first, so a player below the required level doesn't even reach the screens
    // that some items open.
    if (!Wearer::player().reaches(row)) return notice(text("errorCode", levelTooLow));
    if (leadsToScreen(row.id)) return;
    if (const std::string refusal = refusalOfUse(row); !refusal.empty()) return notice(refusal);

    if (isAmong(row.id, {613, 614, 602, 603, 604, 605, 606})) {
        leaveBagFor("RuneExchangeDialog", {.argument = item.getItemId()});
        askFor("RuneExchangeDialog", "RuneExchangeDialog", row.level);
        return;
    }
    // The batch covers the count that the store gives for this base id, not the `dwCount` of the
    // stack shown in the tip.
    if (row.batchuse && row.id != travelPass && row.id != neverInBatches) {
        ItemUse::getme().useMany(row.id, ItemStore::getme().getItemCount(row.id));
        return;
    }
    ItemUse::getme().useItem(item);
    // The travel pass is excluded from batches above, so it gets here even if its row has
    // `batchuse` set.
    if (row.id == travelPass) teleportAlong(textJson("itemUse", travelPass));
}

}

bool isHeroItem(int baseId) { return textHoldsId("heroItemIds", 1, baseId); }

std::vector<TipAction> tipActionsFor(const stItem& item, ContainerType type) {
    using enum TipAction;
    const auto when = [](bool offered, TipAction action) { return offered ? std::vector{action} : std::vector<TipAction>{}; };
    // Both rune containers depend on this: without an open rune dialog, their tips have no
    // buttons.
    const bool isLooseRune = canTakeOff(item.row().subtype) && dialogIsShown("RuneDialog");
    switch (type) {
    case TYPE_BAG: return actionsInBag(item);
    case TYPE_EQUIP: return when(offersTakingOff(item), takeOff);
    case TYPE_STORE: return {fetch};
    case TYPE_STALL_BAG: return {putOnStall};
    case TYPE_RUNE: return {recycleRune};
    case TYPE_GUILDBAG: return {donate};
    case TYPE_GUILDSTORE: return {takeFromGuild};
    case TYPE_RUNE_BAGEQUIP: return when(isLooseRune, takeOff);
    case TYPE_RUNE_RUNEBAG: return when(isLooseRune, wear);
    default: return {};
    }
}

void ItemTips::perform(TipAction action, const stItem& item, int splitCount) {
    const ItemStore& store = ItemStore::getme();
    switch (action) {
    case TipAction::wear: putOn(item, wearOnPlayer(item), MAIN_NAME); return playWearSound();
    case TipAction::wearOnHero:
        // putOn has to stand before the check of `isSilent`: a silent choice is still worn, just
        // without the sound.
        if (const WearChoice choice = wearOnHero(item); putOn(item, choice, HERO_NAME) && !choice.isSilent) playWearSound();
        return;
    case TipAction::takeOff:
        // The hint is told before the request, and regardless of whether putonEquip then succeeds.
        // The sound, in contrast, depends on its result.
        BetterEquipHint::getme().takenOff(item);
        if (putonEquip(item, TYPE_BAG, store.getEmptyBagPosition())) playWearSound();
        return;
    case TipAction::store: putonEquip(item, TYPE_STORE, store.getEmptyStorePosition()); return;
    case TipAction::fetch: putonEquip(item, TYPE_BAG, store.getEmptyBagPosition()); return;
    case TipAction::use: return useFromTip(item);
    case TipAction::split: return requestSplit(item.i64ItemID, splitCount);
    case TipAction::discard: return ask("是否丢弃%s", item, requestDiscard);
    case TipAction::destroy: return ask("是否销毁%s", item, requestDestroy);
    case TipAction::recycleRune: order("runeRecycleSingle", item.getItemId()); return;
    case TipAction::takeFromGuild: return takenFromGuild(item);
    case TipAction::donate: return donated(item);
    case TipAction::putOnStall: return offeredOnStall(item);
    }
}

// When the player answers, the tip may show another item, and the HUD may have put this one on.
void ItemTips::ask(std::string_view question, const stItem& item, void (*request)(Id64)) {
    // The callback captures the item's id by value and not the reference, as it runs long after
    // this method has returned.
    alertdialogmanager::setAlertDialog(scope, {.content = formatText(question, item.showname()),
                                               .oneBtnName = "确定",
                                               .oneBtnFun =
                                                   [request, id = item.i64ItemID] {
                                                       // Looks the item up again at the moment of the
                                                       // answer. If it has left the bag by then, confirming
                                                       // sends nothing.
                                                       if (ItemStore::getme().bag().find(id)) request(id);
                                                   },
                                               .twoBtnName = "取消"});
}

}
