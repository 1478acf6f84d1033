#pragma once

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Dialog.h"
#include "engine/component/Redraw.h"
#include "game/script/Ordered.h"
#include "ui/widgets/RewardRow.h"

namespace instances {

// One material dungeon, with buttons to fight or sweep it. A sweep gives the rewards without a fight.
class DungeonDetail {
public:
    explicit DungeonDetail(Q8Dialog&);

    void open(int dungeon); // the buttons stay disabled until `fill`
    void fill(const Json&); // ignores another dungeon's data

private:
    template <class T> T& get(int id) const { return dialog.get<T>(id); }
    int scrollsInBag() const;
    void setValue();
    void showPrice();
    void showGlow();
    void setUsable(bool);
    void offerClaims(bool); // true: shows the claim buttons instead of the fight and sweep buttons
    void sweep();
    void claim(int multiple);
    void buyScroll() const;

    Q8Dialog& dialog;
    Q8Button &sweepButton = get<Q8Button>(56), &fightButton = get<Q8Button>(57);
    Q8LabelButton& cost = get<Q8LabelButton>(59);
    Q8Animation& affordableGlow = get<Q8Animation>(73);
    RewardRow rewards{get<Q8Panel>(67)};
    Redraw recount{dialog, [this] { setValue(); }};

    Json told; // the data of `dungeon`; null until `fill`
    const int scrollItem;
    int dungeon = 0, scrollsNeeded = 0, entriesLeft = 0;
    bool multipleIsPayable = false;
    Ordered<int> claimed; // the multiple of the reward in the last claim
};

}
