/*
 * Declares the medal page, which keeps the last known costs between the server's answer and the
 * player's tap. Members built from the control references stand below them, because members are
 * initialised in the order of their declaration.
 */
#pragma once

#include "engine/component/Q8Animation.h"
#include "ui/events/achievements/MedalShop.h"
#include "ui/events/achievements/MedalStrip.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/LevelUpEffect.h"
#include "ui/widgets/Refusals.h"

namespace events {

// The worn medal, and what its next step gives and costs.
class MedalPage final : public Page {
public:
    explicit MedalPage(Q8Dialog&);
    void open();

private:
    void refreshMedal(bool expandWorn);
    void showWorn(const items::stItem&);
    void showNone();
    void celebrate(const items::stItem& worn);
    void takeRequirements(const Json&);
    void showGoldCost();

    void onActivate();
    void onUpgrade();

    Q8Label& name = get<Q8Label>(201);
    Q8Label& thisStep = get<Q8Label>(151);
    Q8Label& nextStep = get<Q8Label>(154);
    Q8Label& properties = get<Q8Label>(152);
    Q8Label& nextProperties = get<Q8Label>(155);
    Q8Label& goldLabel = get<Q8Label>(160);
    Q8Panel& picture = get<Q8Panel>(36);
    Q8Button& upgrade = get<Q8Button>(165);
    Q8Button& activate = get<Q8Button>(277);
    Q8Animation& success = get<Q8Animation>(279);
    const std::array<Q8Animation*, 2> scoreHints{&get<Q8Animation>(280), &get<Q8Animation>(281)};

    const MedalSequence sequence;
    // Empty until the first open(), which fills it with the medals of `sequence`.
    std::optional<MedalStrip> strip;
    MedalShop shop{frame};

    // Holds the upgrade button back until takeRequirements() reports the first answer, since
    // goldCost and isScoreShort say nothing before that.
    FirstAnswer costs{upgrade};
    i64 goldCost = 0;
    // isJustActivated lasts from the activation order until celebrate() clears it.
    bool isScoreShort = false, isJustActivated = false;
    LevelUpEffect nextMedal{success}; // plays for a new medal, not for another star of the same medal
    Refusals refusals;
};

}
