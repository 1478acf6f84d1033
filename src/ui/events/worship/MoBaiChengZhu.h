#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8ProgressBar.h"
#include "game/items/inspection/Inspection.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/PaperDoll.h"
#include "ui/widgets/Popup.h"
#include "ui/widgets/SingleOrder.h"

namespace events {

// The daily worship of the royal city's lord.
class MoBaiChengZhu final : public Q8Dialog {
public:
    MoBaiChengZhu();

private:
    void onShow() override;

    void fill(const Json&);
    void showLord(const std::string& name);
    void setCityOwnerInfo(const items::Inspected&);
    void listExperience(const std::vector<Json>& byMultiple);
    void worship();

    PaperDoll figure{get<Q8Panel>(2), {.y = -300}};
    Popup information{get<Q8Panel>(38)};
    Q8Panel& titleMark = get<Q8Panel>(40);
    InnerPanel question{*this, 41, {42}};
    Q8ProgressBar& multiple = get<Q8ProgressBar>(11);
    SingleOrder asked{get<Q8Button>(22), get<Q8Button>(23), get<Q8Button>(33)};
    std::string lord;
    bool isUsedUp = false;
};

}
