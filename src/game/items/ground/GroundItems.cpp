#include "game/items/ground/GroundItems.h"

#include "engine/runtime/Clock.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/MsgProc_Cret.h"
#include "game/items/ground/GroundView.h"
#include "game/map/MapLoader.h"
#include "game/settings/UserSettings.h"

namespace items {

namespace {

// Distances from the player, in cells. The client forgets items that are farther away.
constexpr int reachOfNews = 10, reachAfterJump = 9, reachOfCleanup = 12;
constexpr Milliseconds cleanupInterval = 60s;

bool isWantedEquipment(const stItemBase& row, int fromLevel) {
    return row.rebirthlvl > 0 || row.wearlvl >= fromLevel || (row.wearlvl <= 0 && fromLevel == 1);
}

void onGroundItem(const MapItemEventAdd& m) { GroundItems::getme().add(m); }

void onGroundItemGone(const MapItemEventDel& m) {
    GroundItems::getme().remove({m.wX, m.wY}, m.i64Id);
    GroundItems::getme().CheckMapItem();
}

void onSomebodyJumped(const AvatarMapMoveDecoder& m) {
    const MainPlayer* player = MainPlayer::live();
    if (player && player->id() == m.dwTmpId && isDirection(m.dir)) GroundItems::getme().forgetAfterJump({m.ncurx, m.ncury});
}

struct GroundMessages : Scope, One<GroundMessages, Lifetime::run> {
    GroundMessages() {
        MsgProc_Cret& messages = MsgProc_Cret::getme();
        messages.onItsMap(onGroundItem);
        messages.onItsMap(onGroundItemGone);
        messages.onItsMap(onSomebodyJumped);
        listen(messages.stageReady, [] { GroundItems::getme().CheckMapItem(); });
        listen(MapLoader::getme().drawn, [] { GroundView::getme(); }); // creates the map's view
    }
};

}

PickClass pickClassOf(const stItemBase* row, const stUserSettingsEndecoder& settings) {
    if (!row) return PickClass::none;
    const auto when = [](bool wanted, PickClass kind) { return wanted ? kind : PickClass::none; };
    switch (row->typeex) {
    case ITEM_EX_TYPE_EQUIP:
        return when(settings.boPickItemLv && isWantedEquipment(*row, settings.nPickItemLvl), PickClass::equipment);
    case ITEM_EX_TYPE_DRUG: return when(settings.boPickItemDrug, PickClass::drug);
    case ITEM_EX_TYPE_GOLD: return when(settings.boPickItemGold, PickClass::gold);
    default: return when(settings.boPickItemOther, PickClass::other);
    }
}

std::string stMapItem::szname() const {
    const stItemBase* row = getItemBase(nID);
    if (!row) return "";
    return nCount > 1 && nID != GOLD_ID ? row->showname + '(' + std::to_string(nCount) + ')' : row->showname;
}

PickClass stMapItem::pickClass() const { return pickClassOf(getItemBase(nID), settinginfo()); }

bool stMapItem::isCanAutoPick() const { return nextpicktime <= Clock::getme().now() && pickClass() != PickClass::none; }

void GroundItems::listenToServer() { GroundMessages::getme(); }

// After a re-login, the server sends all items that lie there now.
GroundItems::GroundItems() {
    scope.listen(MapLoader::getme().sameMapAgain, [this](const auto&) {
        for (const stMapItem& item : all()) removing(item);
        lying.clear();
    });
}

void GroundItems::add(const MapItemEventAdd& m) {
    const MapCell cell{m.wX, m.wY};
    const MainPlayer* player = MainPlayer::live();
    if (!player || cell.stepsTo(player->newCell()) > reachOfNews) return;

    remove(cell, m.i64ItemID);
    stMapItem& item = lying[keyOf(cell, m.i64ItemID)];
    item = {cell, m.i64ItemID, m.dwBaseID, m.dwCount, Clock::getme().now() + std::chrono::seconds{m.coldTime}};
    logIfUnknown(item.nID);
    added(item);
    CheckMapItem();
}

void GroundItems::remove(MapCell cell, Id64 id) {
    const auto found = lying.find(keyOf(cell, id));
    if (found == lying.end()) return;
    removing(found->second);
    lying.erase(found);
}

void GroundItems::postponePick(MapCell cell, Id64 id, Milliseconds fromNow) {
    const auto found = lying.find(keyOf(cell, id));
    if (found != lying.end()) found->second.nextpicktime = Clock::getme().now() + fromNow;
}

void GroundItems::forgetAfterJump(MapCell landing) { forgetBeyond(landing, reachAfterJump); }

void GroundItems::CheckMapItem() {
    const Milliseconds now = Clock::getme().now();
    const MainPlayer* player = MainPlayer::live();
    if (!player || now - lastCheck <= cleanupInterval) return;
    lastCheck = now;
    forgetBeyond(player->cell(), reachOfCleanup);
}

void GroundItems::forgetBeyond(MapCell centre, int steps) {
    std::erase_if(lying, [&](const auto& entry) {
        const bool isFar = entry.second.cell.stepsTo(centre) > steps;
        if (isFar) removing(entry.second);
        return isFar;
    });
}

}
