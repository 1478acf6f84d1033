#include "game/items/AutoUse.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/roleModels.h"
#include "game/items/ItemUse.h"
#include "game/items/Wearer.h"
#include "game/items/requests.h"
#include "game/map/gamemap.h"
#include "game/path/MapCell.h"
#include "game/script/orders.h"
#include "game/script/teleport.h"

#include <ranges>

namespace items {

namespace {

constexpr int materialTicket = 64, innerForceJade = 399, eldersToken = 20060;
constexpr MapCell eldersCell{68, 47};

struct ScreenOfItems {
    std::vector<int> baseIds;
    std::string_view dialog, page = {}, argument = {};

    bool serves(int baseId) const { return std::ranges::count(baseIds, baseId) > 0; }
};

// clang-format off

// While one of these screens is visible, its items are not offered when their number changes.
const ScreenOfItems countingScreens[] = {
    {{BLESS_ITEM_ID},     "bag"},
    {{materialTicket},    "CLFB"},
    {{WING_ITEM_ID},      "characterDialog"},
    {{IRON_MINE_ITEM_ID}, "EquipDialog"},
};

// While one of these screens exists, its items are neither offered nor used automatically.
const ScreenOfItems servingScreens[] = {
    {{BLESS_ITEM_ID, BLESS_GJ_ITEM_ID},       "WeaponBlessDialog"},
    {{IRON_MINE_ITEM_ID, IRON_MINE2_ITEM_ID}, "EquipDialog",          "strengthen"},
    {{210, 211, 212},                         "EquipDialog",          "soulstones"},
    {{26, 84, 91},                            "AchievementDialog"},
    {{52, 53, 54},                            "treasureSystemDialog", "seal"},
    {{55, 56, 57},                            "treasureSystemDialog", "dragonsoul"},
    {{61, 62, 63},                            "treasureSystemDialog", "bloodjade"},
    {{111, 112},                              "treasureSystemDialog", "shield"},
    {{372, 373, 374, 375},                    "characterDialog",      "fightsoul"},
    {{20050, 20051},                          "characterDialog",      "rebirth"},
    {{20050, 20051},                          "HeroDialog",           "rebirth"},
    {{390, 391, 392},                         "HeroDialog",           "talents"},
    {{20054, 20055, 20056},                   "HeroDialog",           "meridians"},
};

// The screen that opens when the player accepts an offer.
const ScreenOfItems screensOfOffers[] = {
    {{BLESS_ITEM_ID},     "WeaponBlessDialog", "", "25"},
    {{materialTicket},    "activeDialog",      "materials"},
    {{IRON_MINE_ITEM_ID}, "EquipDialog",       "outside"},
    {{WING_ITEM_ID},      "characterDialog",   "outside"},
};
// clang-format on

bool isJade(int baseId) { return baseId >= 398 && baseId <= 401; }

bool isInReach(const stItemUseTip& listed) {
    const stItemBase* row = getItemBase(listed.id);
    return row && (listed.isHero ? Wearer::hero(currentHeroJob()) : Wearer::player()).reaches(*row);
}

auto rowsOf(int baseId) {
    return mydb_gamecfg::getme().itemUseTips |
           std::views::filter([baseId](const stItemUseTip& listed) { return listed.id == baseId; });
}

bool isPiledUp(const stItemUseTip& listed) { return ItemStore::getme().getItemCount(listed.id) >= listed.itemcnt; }

void askForRecord(int baseId) { ask("GET_AUTO_USE_ITEM", baseId, AutoUse::prompt, 1); }

bool mayAskAbout(int baseId) { return !dialogIsShown(AutoUse::prompt) && checkShowItemHint(baseId); }

bool mayUseUnasked(int baseId) { return checkShowItemHint(baseId) && ItemUse::getme().itemOfRivalBuff(baseId) == 0; }

}

bool checkShowItemHint(int baseId) {
    return std::ranges::none_of(servingScreens, [&](const ScreenOfItems& screen) {
        const Q8Dialog* dialog = screen.serves(baseId) ? Q8UIManager::getme().findDialog(screen.dialog) : nullptr;
        return dialog && (screen.page.empty() || dialog->showsPage(screen.page));
    });
}

bool isShieldItem(int baseId) { return textHoldsId("shieldItems", 1, baseId); }

bool AutoUse::canBeAutomatic(int baseId) { return std::ranges::any_of(rowsOf(baseId), &stItemUseTip::canauto); }

AutoUse::AutoUse() {
    scope.listen(ItemStore::getme().leftBag, [this](int baseId) {
        if (std::ranges::none_of(rowsOf(baseId), isPiledUp)) ranShort(baseId);
    });
    scope.listen(ItemStore::getme().bagNews, [this](const stItem& item, BagNews news) { onBagNews(item, news); });
}

void AutoUse::onBagNews(const stItem& item, BagNews news) {
    if (news == BagNews::added || news == BagNews::recounted) UseitemForSpec(item.dwBaseID);
    const bool hasFilledUp = news == BagNews::updated && item.isFull();
    if (hasFilledUp && Wearer::player().reaches(item.row()) && mayAskAbout(item.dwBaseID)) askForRecord(item.dwBaseID);
}

void AutoUse::UseitemForSpec(int baseId) {
    if (!isShowItemUse || getBuffwithItemid(baseId)) return;
    for (const ScreenOfItems& screen : countingScreens)
        if (screen.serves(baseId) && dialogIsShown(screen.dialog)) return;

    auto inReach = rowsOf(baseId) | std::views::filter(isInReach);
    if (std::ranges::empty(inReach)) return;
    if (std::ranges::none_of(inReach, isPiledUp)) ranShort(baseId);
    else if (!isJade(baseId) && mayAskAbout(baseId)) askForRecord(baseId);
}

AutoUse::Record AutoUse::Record::read(const Json& data) {
    return {.item = data.number("ITEMID"),
            .uses = data.number("USENUM", 0),
            .showings = data.number("COUNT", 0),
            .forbidden = data.number("FORBID", 0) != 0,
            .automatic = data.number("ISUSE", 0) == 1,
            .automaticFrom = data.number("USECNT", 0)};
}

AutoUse::Step AutoUse::stepFor(const Record& record) {
    const int held = ItemStore::getme().getItemCount(record.item);
    if (held == 0) return Step::nothing;
    for (const stItemUseTip& listed : rowsOf(record.item)) {
        if (record.uses <= listed.limitcnt) return Step::nothing;
        if (record.automatic) return held >= record.automaticFrom && mayUseUnasked(record.item) ? Step::useAll : Step::nothing;
        if (!record.forbidden && record.showings < listed.showcnt) return Step::offer;
    }
    return Step::nothing;
}

bool AutoUse::accept(int baseId) {
    bool isDone = true;
    const auto screen = std::ranges::find_if(screensOfOffers, [&](const ScreenOfItems& each) { return each.serves(baseId); });
    const stItem* stack = ItemStore::getme().getbasestItem(baseId);
    if (isShieldItem(baseId)) {
        openDialog("treasureSystemDialog", {.page = "shield"});
    } else if (screen != std::end(screensOfOffers)) {
        openDialog(screen->dialog, {std::string{screen->page}, std::string{screen->argument}});
    } else if (baseId == eldersToken) {
        isDone = teleportToPoint(gamemap::MAP_TORSK_ID, eldersCell.x, eldersCell.y);
    } else if (isJade(baseId)) {
        const ItemContainer& bag = ItemStore::getme().bag();
        const auto full =
            std::ranges::find_if(bag, [baseId](const stItem& item) { return item.dwBaseID == baseId && item.isFull(); });
        // `ChosenJade` may have been cleared since the offer.
        if (full != bag.end()) ItemUse::getme().jadeChosen(*full);
        isDone = order(baseId == innerForceJade ? "SendNGYTodayCount" : "SendExpYuTodayCount");
    } else if (stack) {
        ItemUse& use = ItemUse::getme();
        isDone = canBeAutomatic(baseId) ? use.useMany(baseId, stack->dwCount) : use.useItem(*stack);
        if (isDone) scope.after(1s, [this] { askAboutNext(); });
    }
    return isDone;
}

void AutoUse::askAboutNext() {
    for (const stItemUseTip& listed : mydb_gamecfg::getme().itemUseTips)
        if (listed.canauto && isPiledUp(listed) && isInReach(listed) && mayUseUnasked(listed.id)) return askForRecord(listed.id);
}

}
