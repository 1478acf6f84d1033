#include "ui/equipment/blessing/WeaponBlessDialog.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/config/BdfManager.h"
#include "game/equipment/blessing.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/shops/MallAllDatas.h"

namespace equipment {

namespace {

enum class BlessText { noWeapon = 2, lacksOil = 3, cannotBuy = 4 };
const std::string& blessText(BlessText which) { return text("weaponBlessMsg", int(which)); }

bool isWornWeapon(const items::stItem& weapon) { return weapon.location.btLocation == items::TYPE_EQUIP; }

}

WeaponBlessDialog::WeaponItemPanel::WeaponItemPanel(const Q8Component& pattern) : Row(pattern) {
    addChildAt(cell, 0);
    tag.touchable = false;
    tag.hide();
}

void WeaponBlessDialog::WeaponItemPanel::setWeapon(const items::stItem* weapon) {
    cell.setitem(weapon);
    tag.setVisible(weapon && isWornWeapon(*weapon));
    if (tag.visible()) tag.setText(std::string{weapon->slot() == items::EQUIP_WEAPONS ? MAIN_NAME : HERO_NAME});
}

DialogRules WeaponBlessDialog::rules() {
    const auto chooseOwnWeapon = [] {
        if (const items::stItem* own = items::ItemStore::getme().getEquipByWearPos(items::EQUIP_WEAPONS))
            getme().choose(own->i64ItemID);
    };
    return {.createdBy = noCode, .samples = {{}, {.name = "chosen", .prepare = chooseOwnWeapon}}};
}

WeaponBlessDialog::WeaponBlessDialog() : Q8Dialog("xingyun") {
    constexpr int mostCandidates = 60;
    constexpr Point listSize{420, 1410};
    candidateList.setSize(listSize.x, listSize.y);
    get<Q8TouchSheet>(5).addChild(candidateList);
    for (int i = 0; i < mostCandidates; ++i) {
        itembox& cell = candidates.add().cell;
        cell.isShowTip = false;
        cell.onTap([this, &cell] { choose(cell.getStitem().i64ItemID); });
    }
    get<Q8Panel>(22).addChild(slot);
    slot.setPosition(0, 0);
    get<Q8Label>(8).setText("");

    get<Q8Button>(11).onTap([this] { bless(); });
    automatic.onTap([this] { toggleAutomatic(); });
    const auto showMode = [this] { automatic.setText(blessing.isRunning() ? "自动祝福中" : "自动祝福"); };
    showMode();
    listen(blessing.modeChanged, showMode);
    listen(items::ItemStore::getme().changed, [this] { followWeapon(); });
}

void WeaponBlessDialog::onWish(const Wish& wish) {
    const int oil = wish.number();
    if (std::exchange(blessItemId, oil) == oil) return;
    blessing.stop(); // it was started with another oil
    if (chosen) redraw.request();
}

const items::stItem* WeaponBlessDialog::weapon() const {
    if (!chosen) return nullptr;
    const items::ItemStore& store = items::ItemStore::getme();
    const items::stItem* inBag = store.bag().find(*chosen);
    return inBag ? inBag : store.worn().find(*chosen);
}

// Choosing another weapon ends the automatic mode: the player may only want to look at that weapon.
void WeaponBlessDialog::choose(Id64 id) {
    if (chosen && chosen != id) blessing.stop();
    chosen = id;
    followWeapon();
}

// Don't end the automatic mode in the redraw: the mode's timer may fire before it.
void WeaponBlessDialog::followWeapon() {
    if (const items::stItem* now = weapon()) {
        if (std::exchange(isWorn, isWornWeapon(*now)) && !isWorn) blessing.stop(); // the player wears another one now
        if (luckOf(*now) >= items::MAX_LUCKY_VALUE) blessing.switchOff();
    } else if (chosen && items::ItemStore::getme().isBagComplete()) {
        blessing.stop();
    }
    redraw.request();
}

void WeaponBlessDialog::refreshItems() {
    const std::vector<const items::stItem*> weapons = weaponsToBless(items::ItemStore::getme());
    for (std::size_t i = 0; i < candidates.size(); ++i) candidates[i].setWeapon(i < weapons.size() ? weapons[i] : nullptr);
}

void WeaponBlessDialog::refreshBlessItem() {
    constexpr int oilPerBlessing = 1;
    const int held = items::ItemStore::getme().getItemCount(blessItemId);
    Q8Label& oilLine = get<Q8Label>(8);
    oilLine.formatText(items::stItem{.dwBaseID = blessItemId}.showname(), held, oilPerBlessing);
    oilLine.setTextColor(greenIf(held > 0));

    const items::stItem* shown = weapon();
    slot.setWeapon(shown);
    get<Q8Panel>(20).setBgImage("shuzi" + toText(shown ? luckOf(*shown) : 0), "1");
}

void WeaponBlessDialog::toggleAutomatic() {
    if (blessing.isRunning()) return blessing.switchOff();
    blessing.start();
    bless();
}

void WeaponBlessDialog::bless() {
    const items::stItem* target = weapon();
    if (!target) notice(blessText(BlessText::noWeapon));
    else if (items::ItemStore::getme().getItemCount(blessItemId) == 0 && blessing.mustBuy(blessItemId)) buyOil();
    else orderAttempt("weaponLukcy", target->getItemId(), isWornWeapon(*target) ? 1 : 0, blessItemId);
}

void WeaponBlessDialog::buyOil() {
    const std::string oil{items::getItemName(blessItemId)};
    const auto ware = shops::MallAllDatas::getme().getItemForIngots(blessItemId);
    const bool mayBuy = get<Q8CheckBox>(10).selected() && ware;
    if (mayBuy && blessing.buy(blessItemId, 1, ware->price())) return;
    notice(mayBuy ? blessText(BlessText::cannotBuy) + oil : oil + blessText(BlessText::lacksOil));
    blessing.switchOff();
}

}
