#pragma once

#include "engine/component/Countdown.h"
#include "engine/component/Redraw.h"
#include "ui/widgets/InfoPanel.h"

namespace quests {

// The panel in the demons' lair, with the time until the boss appears.
class ChuMoXinXiDialog final : public Q8Dialog {
public:
    ChuMoXinXiDialog();

private:
    void onShow() override;
    void onHide() override { countdown.stop(); }

    void fill(const std::string& state);
    void writeBoss(int secondsToWait);
    void setItemCount();
    void flyToNpc();

    Q8Label &boss = get<Q8Label>(7), &tokens = get<Q8Label>(29);
    FoldButton fold{get<Q8Button>(5), get<Q8Panel>(1), FoldButton::leftWhileOpen};
    QuestAreaHold tracker{*this};
    Countdown countdown{*this};
    Redraw recount{*this, [this] {
                       if (visible()) setItemCount();
                   }};
};

}
