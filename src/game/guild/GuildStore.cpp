/*
 * Keeps the guild store's items and decides which may be donated or recycled. The list arrives in
 * segments that `setGuildPackLst` joins in `stored`. Successful donations and withdrawals, and
 * each answer to recycling, ask for it anew while the guild window is shown. `RecycleChoice`
 * gathers ids and their value first, and orders the recycling only in `send`.
 */
#include "game/guild/GuildStore.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "game/guild/OwnGuild.h"
#include "game/items/tip/ItemTips.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace guild {

namespace {

bool isStoreOpen() { return dialogIsShown("guildDialog"); }

void refreshStore() {
    if (isStoreOpen()) GuildStore::onGetGuildPackLst(ThisRole::getme());
}

void hearDonationResult(const stBeginDonateEquipRet& result) {
    constexpr int codesWithText = 6;
    // Codes 0 to 5 have a text, so success is announced too; higher ones stay silent.
    if (result.btError < codesWithText) notice(text("guildbagecode", result.btError));
    if (result.btError == 0) refreshStore();
}

// Levels 60 to 69 give 1, 70 to 79 give 2 and 80 to 89 give 4: for 75, the division yields 7.
int recyclingValue(int wearLevel) {
    switch (wearLevel / 10) {
    case 6: return 1;
    case 7: return 2;
    case 8: return 4;
    default: return 0;
    }
}

}

GuildStore::GuildStore() {
    MsgProc& messages = MsgProc::getme();
    messages.on(scope, [this](const stViewGuildPackageRet& m) { setGuildPackLst(m); });
    messages.on(scope, hearDonationResult);
    messages.on(scope, [](const stSucessGetGuildPackageItem& m) {
        if (m.btError == 0) refreshStore();
    });
    messages.on(scope, [](const stGuidMasterRecoverItemRet&) { refreshStore(); });
    // Without this, the list of the former guild would remain until the next reply.
    scope.listen(OwnGuild::getme().guildChanged, [this] { stored.clear(); });

    items::ItemTips& tips = items::ItemTips::getme();
    scope.listen(tips.donated, [](const items::stItem& item) {
        if (isStoreOpen()) order(stBeginDonateEquip{.i64ItemId = item.i64ItemID});
    });
    scope.listen(tips.takenFromGuild, [](const items::stItem& item) {
        if (isStoreOpen()) order(stWantGetGuildPackageItem{item.i64ItemID});
    });
}

void GuildStore::onGetGuildPackLst(const Asker& asker) { ask(asker, stViewGuildPackage{}); }

void GuildStore::setGuildPackLst(const stViewGuildPackageRet& segment) {
    using enum stViewGuildPackageRet::Segment;
    // A new list starts with `first` or `only`; other segments are appended. `listed` is emitted
    // for each one, so its listeners may see an incomplete list.
    if (segment.dwStoretype == first || segment.dwStoretype == only) stored.clear();
    for (const stItemRecord& record : segment.items) stored.push_back(items::stItem::from(record));
    listed();
}

// Level 60 is enough; below that, a rebirth level is needed. Qualities from `QUALITY_CHENS` to 5
// are barred at any level.
bool canBeDonated(const items::stItem& item) {
    constexpr int lowestLevel = 60, firstBarredQuality = items::QUALITY_CHENS, lastBarredQuality = 5;
    const stItemBase& row = item.row();
    const bool isBarred = row.quality >= firstBarredQuality && row.quality <= lastBarredQuality;
    return items::isEquip(row) && (row.wearlvl >= lowestLevel || row.rebirthlvl > 0) && !isBarred;
}

bool StoreFilter::passes(const items::stItem& item) const {
    return (!job || item.row().job == *job) && (!points || item.row().donatevalue <= *points);
}

RecycleChoice::RecycleChoice(std::span<const items::stItem> offered, int level) : level(level) {
    for (const items::stItem& item : offered) {
        const stItemBase* row = item.ItemBase(); // unknown items aren't recycled
        if (!row || row->rebirthlvl > 0 || row->wearlvl > level) continue;
        ids.push_back(item.i64ItemID);
        // Items below level 60 add 0 to the value but are still recycled.
        value += recyclingValue(row->wearlvl);
    }
}

void RecycleChoice::send() const {
    // The last id is recognised by its address, so an equal id earlier in the list isn't marked.
    // An empty choice sends nothing.
    for (const Id64& id : ids) order(stGuidMasterRecoverItem{.i64ItemId = id, .itemlv = level, .islast = &id == &ids.back()});
}

}
