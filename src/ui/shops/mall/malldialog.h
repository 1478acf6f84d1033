/*
 * Declares the mall dialog, which keeps the current shop and a copy of the offered item from one
 * event to the next. The references to its controls are bound as the members are initialised,
 * after the base class has been constructed.
 */
#pragma once

#include "engine/component/Q8Tab.h"
#include "ui/shops/mall/GoodsGrid.h"
#include "ui/widgets/BuyPanel.h"
#include "ui/widgets/HintBadges.h"

namespace shops {

// The mall. Its pages are "materials", "skillbooks", "supplies", "sundries", "limited" and "honour".
class malldialog final : public Q8Dialog, public One<malldialog> {
public:
    malldialog();
    static DialogRules rules();
    bool showsPage(std::string_view name) const override;

private:
    void onWish(const Wish&) override;
    void onShow() override;
    void landOnHint() override;
    void onHide() override;

    void turnTo(ShopType);
    void followCatalogue();

    void choose(const stMallItem&);
    void setBuyItem(const stMallItem&, int count);
    void buy(int count) const;
    void closeBuyPanel();

    void takeTimeLimited(const Json&);
    void takePurchaseCounts(const Json&);

    // Changes only in turnTo(), so it still names the last shop while the tab without goods is
    // selected.
    ShopType shop = ShopType::materials;
    std::optional<stMallItem> offered; // what the buy panel shows

    Q8Tab& tab = get<Q8Tab>(54);
    Q8Panel& buyWindow = get<Q8Panel>(68);
    GoodsGrid grid{*this};
    BuyPanel buyPanel{*this};
    HintBadges badges;
};

}
