/*
 * Holds the parsed state of the internal force and the tab that displays it. InternalForce does
 * the arithmetic without touching any control, so it can be tested alone, while InternalDialog
 * keeps one copy and its controls.
 */
#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8ProgressBar.h"
#include "ui/widgets/AttentionGlow.h"
#include "ui/widgets/Digits.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/LevelUpEffect.h"

namespace character {

struct InternalForce {
    static InternalForce from(const Fields<'+'>&);

    int level = 0, topLevel = 0;
    // The need starts at 100, because 0 of 0 would count as enough experience before the first
    // message.
    i64 exp = 0, expNeeded = 100;
    i64 value = 0, refresh = 0;
    int share = 0; // in hundredths of a percent

    // A share of 1234 gives 12.34.
    double percent() const { return share / 10000.0 * 100; }
    bool hasExpForUpgrade() const { return exp >= expNeeded; }
    i64 fightPower() const;
};

// The internal-force tab of the character window.
class InternalDialog final : public Page {
public:
    explicit InternalDialog(Q8Dialog& frame);

private:
    void onMsg(const Fields<'+'>&);
    void showLights(int lit);
    void showTierGlyphs(int tier);
    void upgrade();
    void openWorldMap();

    InternalForce force;

    // Members are initialised in this order, and the two helpers below take this button, so it
    // must stay above them.
    Q8Button& upgradeButton = get<Q8Button>(75);
    FirstAnswer experience{upgradeButton};
    Q8ProgressBar& expBar = get<Q8ProgressBar>(66);
    Q8Animation& expHint = get<Q8Animation>(714);
    Q8LabelButton& mapLink = get<Q8LabelButton>(699);
    AttentionGlow upgradeGlow{upgradeButton};
    LevelUpEffect levelUp{get<Q8Animation>(709)};
    Digits power{get<Q8Panel>(227), {.pattern = "ui_hero:fpNum%s_1", .pitch = 35}};
};

}
