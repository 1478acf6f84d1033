#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "game/creatures/MainPlayer.h"
#include "game/hero/Heroes.h"
#include "ui/widgets/AttributeTip.h"
#include "ui/widgets/Drawer.h"
#include "ui/widgets/PaperDoll.h"
#include "ui/widgets/WornCells.h"

namespace hero {

// The first tab: the attributes, picture and equipment of the displayed hero.
class HeroPage final : public Page {
public:
    explicit HeroPage(Q8Dialog& frame);

private:
    Q8Panel& placeFigure();
    void placeCells();
    void wireDrawer();
    void wireButtons();

    void onHealth(const Fields<'+'>&);
    void followCreature();
    void showExperienceFactor(int factor);

    void draw();
    void setHeroInfo(int job, const HeroValues&);
    void refreshMHP(int job, const stARpgAbility&);
    void refreshEquip(int job);
    void showBar(int bar, int label, i64 now, i64 most);

    MainPlayer& player = MainPlayer::getme();
    Heroes& heroes = Heroes::getme();
    Digits fightPower{get<Q8Panel>(12), {.pattern = "fpNum%s_1", .pitch = 31, .room = 230}};
    Q8Panel figure;
    PaperDoll doll{placeFigure()};
    WornCells cells{items::TYPE_EQUIP};
    std::optional<Heroes::Health> creatureHealth; // the health of the hero on the map; empty while that hero isn't in sight

    Q8Panel& mainRows = get<Q8Panel>(21);
    Q8Panel& specialRows = get<Q8Panel>(126);
    Drawer drawer{
        get<Q8Panel>(13), get<Q8Panel>(123), {.open = {5, 149}, .closed = {5, 576}, .opening = 200ms, .closing = 100ms}};
    AttributeTip tip;

    Q8Label& factorNotice = get<Q8Label>(633);
    Timer factorShown;

    // The values change with each hit, so the equipment is redrawn separately.
    Redraw redrawValues{*this, [this] { draw(); }};
    Redraw redrawEquipment{*this, [this] { refreshEquip(heroes.displayedJob); }};
};

}
