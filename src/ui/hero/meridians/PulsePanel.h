/*
 * Lays out the page on which acupoints are activated stage by stage. Costs, offers, stored spirit
 * and activation results arrive as separate pieces of data, each with its own take method, and
 * land in the amounts below. The members are built from controls that get() finds by id, so their
 * order matters: members are initialised in the order of declaration, and several are handed
 * references declared above them.
 */
#pragma once

#include "engine/component/Page.h"
#include "ui/hero/Repeat.h"
#include "ui/hero/meridians/HeroSkills.h"
#include "ui/hero/meridians/StageNumber.h"
#include "ui/widgets/Digits.h"
#include "ui/widgets/Drawer.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/LevelUpEffect.h"
#include "ui/widgets/QuickOffer.h"

namespace hero {

// The meridians tab: stages of ten acupoints each. Activating an acupoint costs spirit and gold.
class PulsePanel final : public Page {
public:
    explicit PulsePanel(Q8Dialog& frame);

private:
    void onShow() override;
    void onHide() override { repeat.stop(); }

    void forgetCosts();
    void takePage(const Json&);
    void takeOffers(const Json&);
    void takeStore(i64 stored);
    // The answer to an activation carries the new level in its own data, so the same data goes to
    // takeLevel twice: whole, and as its level.
    void takeActivation(const Json& data) { takeLevel(data, data.number("level")); }
    void takeLevel(const Json&, int level);

    void setPulseLvl(int level);
    void showEffectInfo(int effectId, int nextId);
    void refreshPulsePanel();
    void refreshExchangeButton();

    void toggleActivation();
    void activePulse();

    i64 spirit = 0, spiritCost = 0, goldCost = 0;
    i64 storedSpirit = 0, storeCapacity = 0;
    int stage = 1;
    bool isExchangeTold = false; // the price of an exchange is known

    static constexpr float digitPitch = 30;
    static constexpr Point powerAt{320, 115};
    Digits power{get<Q8Panel>(1000), {.pattern = "fpNum%s_1", .pitch = digitPitch, .at = powerAt}};
    // Shares panel 1000 with `power` but is given no place here, unlike `power`, which starts at
    // powerAt.
    Digits powerGain{get<Q8Panel>(1000), {.pattern = "lvse_%s_1", .pitch = digitPitch}};
    StageNumber stageNumber{get<Q8Panel>(393)};
    LevelUpEffect stageUp{get<Q8Animation>(571)};
    const std::array<Q8Animation*, 2> shortGlows{&get<Q8Animation>(574), &get<Q8Animation>(575)};
    HeroSkills skills{frame};

    Q8Button& activate = get<Q8Button>(329);
    Q8Button& exchange = get<Q8Button>(491);
    Q8Button& fetch = get<Q8Button>(520); // adds the stored spirit to `spirit`
    // Must stay below `activate` and `fetch`, which are references that have to be bound before
    // they are passed on.
    FirstAnswer costs{activate, fetch};
    Repeat repeat;

    Q8Panel& page = get<Q8Panel>(320);
    Drawer quickBuy{page, get<Q8Panel>(469), {.open = {715, -281}, .closed = {715, 273}}};
    QuickOffer firstOffer{frame, {.cell = 480, .name = 482, .price = 484, .buy = 483, .plainName = true}};
    QuickOffer secondOffer{frame, {.cell = 486, .name = 488, .price = 490, .buy = 489, .plainName = true}};
};

}
