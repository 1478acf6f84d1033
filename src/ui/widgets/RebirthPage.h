#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "game/items/Wearer.h"
#include "ui/widgets/Drawer.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/LevelUpEffect.h"
#include "ui/widgets/QuickOffer.h"

// The ids of a rebirth page's controls.
struct RebirthControls {
    struct Numeral {
        int block, first, second; // above ten a level takes two glyphs
    };

    int root;
    Numeral current, next;
    std::vector<int> belowTop; // further controls that hide at the highest level
    int topMark;
    int bar, cultivation, requirement;
    int currentProperties, nextProperties;
    int rebirthButton, effect;
    int exchangeGain, exchangesLeft, experienceCost, goldCost, exchangeButton;
    int drawer, drawerButton;
    Drawer::Way drawerWay;
    QuickOffer::Controls pill, superPill;
};

// The base of the player's and the hero's rebirth page. The dialog must request the page's data with "zhuanShengPanel".
// character/rebirth/RebirthDialog.h is an example.
class RebirthPage : public Page {
protected:
    RebirthPage(Q8Dialog& frame, const PageRules&, RebirthControls);

    virtual items::Wearer wearer() const = 0;
    virtual i64 experience() const = 0;
    virtual bool mayAskForRebirth() { return true; } // if it returns false, it must tell the player why
    virtual void showEffects(int effectId);          // `effectId` belongs to the current rebirth level

    bool lacksCultivation() const { return cultivation && *cultivation < cultivationNeeded; } // false while it is unknown
    void onShow() override { redraw.now(); }
    void awaitCosts(); // call it when the page shows another hero

    const RebirthControls ids;
    Drawer pillDrawer{get<Q8Panel>(ids.root), get<Q8Panel>(ids.drawer), ids.drawerWay};
    Redraw redraw{*this, [this] { draw(); }}; // the derived page must call `on` with the signals of the player's or hero's levels

private:
    struct Requirement {
        int rebirths, level, levelAfterwards;
    };
    struct Exchange {
        i64 gain, experience, gold;
        int left, pillId, superPillId;
    };

    void onState(const Json&);
    void onExchange(const Json&);
    void onCultivation(const Fields<'+'>&);
    void askForRebirth();
    int whose() const { return wearer().isHero() ? 1 : 0; } // the requests' argument

    void draw();
    void showLevels();
    void showNumeral(const RebirthControls::Numeral&, int level);
    void showCultivation();
    void showRequirement(const Requirement&);
    void showExchange(const Exchange&);

    std::optional<i64> cultivation;
    i64 cultivationNeeded = 100;
    std::optional<Requirement> requirement;
    std::optional<Exchange> exchange;
    FirstAnswer rebirthCost{get<Q8Button>(ids.rebirthButton)}, exchangeCost{get<Q8Button>(ids.exchangeButton)};

    QuickOffer pill{frame, ids.pill}, superPill{frame, ids.superPill};
    LevelUpEffect rebirthEffect{get<Q8Animation>(ids.effect)};
};
