#pragma once

#include "engine/component/DialogData.h"
#include "engine/component/Q8Dialog.h"
#include "ui/widgets/AttentionGlow.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/RewardRow.h"

namespace shops {

// The privilege card, with a button that activates it, renews it or claims its rewards. Until the server answers, the dialog
// shows saved data and the button does nothing.
class ZunGuiTeQuan final : public Q8Dialog, public One<ZunGuiTeQuan> {
public:
    ZunGuiTeQuan();
    static DialogRules rules();

private:
    void onClose() override;
    void onCard(const Json&);
    void showCard(const Json&);
    void onAction();

    Q8Button& action = get<Q8Button>(10);
    InnerPanel renewal{*this, 33, {35}};
    AttentionGlow glow{action};
    RewardRow rewards{*this, {.at = {246, 606}, .pitch = {100, 100}, .limit = 6}};
    DialogData saved{"ZunGuiTeQuan"};
    std::optional<int> flag; // empty until the server answers
};

}
