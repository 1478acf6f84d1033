#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Redraw.h"
#include "engine/component/Rows.h"
#include "game/equipment/RepeatAndBuy.h"
#include "ui/widgets/itembox.h"

namespace equipment {

// Uses oil to raise a weapon's luck, once or repeatedly. The wish's argument is the oil's base id.
class WeaponBlessDialog final : public Q8Dialog, public One<WeaponBlessDialog> {
public:
    WeaponBlessDialog();
    static DialogRules rules();

    void choose(Id64 weapon);

private:
    struct WeaponItemPanel : Row {
        explicit WeaponItemPanel(const Q8Component& pattern);
        void setWeapon(const items::stItem*);

        itembox cell;
        Q8Label& tag = get<Q8Label>(4);
    };

    void onWish(const Wish&) override;
    void onShow() override { refreshItems(); }
    void onHide() override { blessing.stop(); }

    const items::stItem* weapon() const; // null if no weapon is chosen, or if it is neither in the bag nor worn
    void followWeapon();
    void refreshItems();
    void refreshBlessItem();
    void toggleAutomatic();
    void bless();
    void buyOil();

    Q8Panel candidateList;
    Rows<WeaponItemPanel> candidates{candidateList, get<Q8Panel>(3), {.at = {12, 12}, .columns = 4, .pitch = {105, 94}}};
    WeaponItemPanel slot{get<Q8Panel>(3)};
    Q8Button& automatic = get<Q8Button>(12);
    RepeatAndBuy blessing{*this, 1s, [this] { bless(); }};
    Redraw redraw{*this, [this] {
                      refreshItems();
                      refreshBlessItem();
                  }};

    int blessItemId = items::BLESS_ITEM_ID;
    std::optional<Id64> chosen;
    bool isWorn = false;
};

}
