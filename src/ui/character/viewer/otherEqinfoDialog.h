#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/items/inspection/Inspection.h"
#include "ui/widgets/PaperDoll.h"
#include "ui/widgets/WornCells.h"

namespace character {

// The equipment of another player or his hero. A request of `items::Inspection` creates the dialog, and the reply shows it.
class otherEqinfoDialog final : public Q8Dialog, public One<otherEqinfoDialog> {
public:
    static void createOnRequest(); // call it once, at the start
    otherEqinfoDialog();

    void reciveInfo(const items::Inspected&);

private:
    void onClose() override;
    void buildCells();
    void turnTo(bool legend);

    Q8Button& pageSwitch = get<Q8Button>(98);
    Q8Panel &normalPage = get<Q8Panel>(77), &legendPage = get<Q8Panel>(53);
    PaperDoll doll{get<Q8Panel>(50)};
    WornCells cells{items::TYPE_EQUIP_OTHER};
};

}
