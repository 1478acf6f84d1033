#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/SingleOrder.h"

namespace events {

// Prayers for gold and for gift coupons, a few of each a day.
class QiFuDialog final : public Q8Dialog {
public:
    QiFuDialog();

private:
    void onShow() override;
    void takeOffer(const Json&);
    void showOffer(const Json&);

    SingleOrder forGold{get<Q8Button>(15)}, forCoupons{get<Q8Button>(29)};
};

}
