/*
 * Decides what happens when the player uses an item. `useItem` checks the cooldown and hands over
 * to `begin`, which tries the routes in a fixed order: the question about a rival buff, a
 * teleport, the client's own part, and at last the request to the server. The cooldown starts only
 * after `begin` has succeeded. `useMany` asks for a whole series at once, unless a rival buff
 * calls for the question. The table of experience buffs is read once and serves both the rivals
 * and `getBuffwithItemid`.
 */
#include "game/items/ItemUse.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/sounds.h"
#include "game/items/ItemStore.h"
#include "game/items/requests.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/script/teleport.h"

namespace items {

namespace {

constexpr int teleporterItem = 85, consoleItem = 90, inertItem = 1203;
constexpr int experienceJade = 398, forceJade = 399, firstGreatForceJade = 400, lastGreatForceJade = 401;
constexpr int selfUsingItem = 20069;

// A range of items, both ends included, that share one entry of the texts "itemUse". Items 427 to
// 434, for example, all use entry 329.
struct TeleportItems {
    int first, last; // base ids
    int entry;
    // If set, the server is also asked to use the item once the teleport is accepted.
    bool alsoUsed = false;
};
constexpr TeleportItems teleportItems[] = {{329, 332, 329}, {427, 434, 329}, {20060, 20060, 20060, true}, {20063, 20066, 20063}};

struct ExperienceBuffs : One<ExperienceBuffs, Lifetime::run> {
    struct Entry {
        int itemid, buffid;
    };
    ExperienceBuffs() {
        const Json listed = textJson("usetitemtip", 1);
        // Without the table the list stays empty, `buffOf` returns 0 for every item, and no item
        // has a rival.
        if (listed.isNull()) return;
        for (const Json& entry : listed.list()) filterObj.push_back({entry.number("itemid", 0), entry.number("buffid", 0)});
    }
    int buffOf(int baseId) const {
        const auto at = std::ranges::find(filterObj, baseId, &Entry::itemid);
        return at == filterObj.end() ? 0 : at->buffid;
    }
    std::vector<Entry> filterObj;
};

// 0 stands for "no buff" and must not be looked up. The buffs are read only while `live` holds.
bool isBuffRunning(int buff) { return buff != 0 && MainPlayer::live() && MainPlayer::getme().m_BuffMap.contains(buff); }

// Each buff from 6010 to 6014 has a twin, whose id is 5 higher. Both may run at the same time.
bool areTwinBuffs(int one, int other) {
    constexpr int firstTwin = 6010, twins = 5;
    // Sorting makes the order of the arguments irrelevant. 6015 and 6010 are twins; 6010 and 6016
    // are not, nor are 6015 and 6020, since 6015 is past the last first twin.
    const auto [low, high] = std::minmax(one, other);
    return low >= firstTwin && low < firstTwin + twins && high == low + twins;
}

const std::string& notOpenYet() { return text("system", 213); }

}

bool getBuffwithItemid(int baseId) { return isBuffRunning(ExperienceBuffs::getme().buffOf(baseId)); }

bool teleportAsItem(int entry) {
    const bool isAccepted = teleportAlong(textJson("itemUse", entry));
    if (isAccepted) closeDialog("bag");
    return isAccepted;
}

ItemUse::ItemUse() {
    scope.listen(ItemStore::getme().bagNews, [](const stItem& item, BagNews news) {
        // `recounted` passes too, so a stack that grows in the bag is used as well. The request
        // covers the whole count in the bag, not just the item reported.
        if (item.dwBaseID == selfUsingItem && news != BagNews::updated)
            requestLoopUse(selfUsingItem, ItemStore::getme().getItemCount(selfUsingItem));
    });
}

// Never negative. A default `Cooldown` gives 0, so a base id without an entry is not cooling.
Milliseconds ItemUse::Cooldown::left() const { return std::max(m_nStartTime + m_nColdTime - Clock::getme().now(), 0ms); }

ItemUse::Cooldown ItemUse::cooldown(int baseId) const {
    const auto at = cooldowns.find(baseId);
    return at == cooldowns.end() ? Cooldown{} : at->second;
}

void ItemUse::SetColdTime(const stItemBase& row, Milliseconds least) {
    const Milliseconds wanted = std::max(least, Milliseconds{row.coldtime});
    // A running cooldown is never shortened, and `cooling` is not emitted for it. With 2s left, a
    // wanted 1s changes nothing; a wanted 3s starts afresh from now.
    if (cooldown(row.id).left() >= wanted) return;
    cooldowns[row.id] = {Clock::getme().now(), wanted};
    cooling(row.id);
}

void ItemUse::noteUse(int baseId) {
    // Other items are ignored, so that a potion doesn't displace the experience item noted last.
    if (ExperienceBuffs::getme().buffOf(baseId) != 0) lastExperienceItem = baseId;
}

int ItemUse::itemOfRivalBuff(int baseId) const {
    const ExperienceBuffs& buffs = ExperienceBuffs::getme();
    const int own = buffs.buffOf(baseId);
    // Searched from the end: if several entries have a running buff, the last one in the table
    // counts.
    const auto running = std::find_if(buffs.filterObj.rbegin(), buffs.filterObj.rend(),
                                      [](const auto& entry) { return isBuffRunning(entry.buffid); });
    const int rival = lastExperienceItem.soon(running == buffs.filterObj.rend() ? 0 : running->itemid);
    const int its = buffs.buffOf(rival);
    // There is no rival if either item lacks a buff, if both give the same one, or if the two are
    // twins and can run together.
    return own == 0 || its == 0 || its == own || areTwinBuffs(its, own) ? 0 : rival;
}

bool ItemUse::useItem(const stItem& given) {
    const stItem item = given; // a copy, since using it may close the dialog that holds `given`
    const stItemBase* row = item.ItemBase();
    // `begin` comes last because it has effects. If it fails, no cooldown starts and the player
    // can try again at once.
    if (!row || isColdIng(row->id) || !begin(item)) return false;
    SetColdTime(*row);
    return true;
}

bool ItemUse::useMany(int baseId, int count) {
    const stItem* stack = ItemStore::getme().getbasestItem(baseId);
    // With a rival, `useItem` leads to `begin`, which finds the same rival and opens the question
    // instead of sending anything.
    return stack && itemOfRivalBuff(baseId) != 0 ? useItem(*stack) : requestLoopUse(baseId, count);
}

bool ItemUse::begin(const stItem& item) {
    // `useItem` has made sure that the item has a row.
    const stItemBase& row = item.row();
    if (itemOfRivalBuff(row.id) != 0) return openDialog("jingyanTip", {.argument = item.getItemId()});

    const auto way =
        std::ranges::find_if(teleportItems, [&](const auto& ids) { return row.id >= ids.first && row.id <= ids.last; });
    if (way != std::end(teleportItems)) {
        const bool isAccepted = teleportAsItem(way->entry);
        // An ordinary teleport item ends here. One with `alsoUsed` goes on to the server's
        // request, but not after a refused teleport.
        if (!isAccepted || !way->alsoUsed) return isAccepted;
    }
    // If `useInClient` returns false, the request is skipped and the use still counts as a
    // success. Only a request that fails ends it here, before the sounds.
    if (useInClient(item) && !requestUse(item.i64ItemID)) return false;
    if (row.typeex == ITEM_EX_TYPE_POTION) playSound("sound_sys_hys");
    if (row.typeex == ITEM_EX_TYPE_SCROLL) playSound("sound_sys_sjcsj");
    return true;
}

bool ItemUse::useInClient(const stItem& item) {
    switch (item.dwBaseID) {
    case inertItem: return false;
    case experienceJade: useJade(item, "SendExpYuTodayCount", "经验玉未充满，无法使用"); return true;
    case forceJade: useJade(item, "SendNGYTodayCount", "内功玉未充满，无法使用"); return true;
    case firstGreatForceJade:
    case lastGreatForceJade: useJade(item, "SendExpYuTodayCount", "内功玉未充满，无法使用"); return true;
    case teleporterItem:
        if (dialogIsShown("bag")) closeDialog("bag");
        // The server is asked to use the item even if this alert takes the place of the dialog.
        if (!openDialog("transfermanDialog")) alertdialogmanager::setAlertDialog(scope, {.content = notOpenYet()});
        return true;
    case consoleItem:
        if (dialogIsShown("bag")) closeDialog("bag");
        openDialog("DebugDialog");
        return false;
    default: return true;
    }
}

void ItemUse::useJade(const stItem& jade, std::string_view countRequest, const std::string& notFull) {
    // A jade with 5 of 10 only brings up the notice; one with 10 of 10 goes on.
    if (jade.curExp < jade.maxExp) return notice(notFull);
    // Emitted before the order, so that listeners know the jade by the time the answer opens its
    // dialog.
    jadeChosen(jade);
    order(countRequest); // the server's answer opens the jade's dialog
}

}
