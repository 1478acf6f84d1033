#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Tab.h"
#include "game/hud/gates.h"
#include "ui/widgets/HintBadges.h"

// The condition that opens a tab: an entry of the texts "openLvls", such as "45", "45|0" or "3r|1&5".
struct TabGate {
    int threshold = 0;             // the level that it needs
    bool needsRebirths = false;    // "r": it needs that many rebirths too
    bool hidesWhileLocked = false; // there is a flag behind "|", and it isn't "1"
    int days = 0;                  // behind "&": the character's least age in days; only some dialogs check it

    static TabGate parse(std::string_view);
    static TabGate of(hud::GateBase, int button); // without an entry it is open

    enum class Lack { nothing, level, rebirths };
    Lack lack(int level, int rebirths) const;
};

// The tabs of a large window: it refuses those that are locked, closes the gaps of hidden ones, and keeps their hint badges.
//
//     TabColumn column{*this, get<Q8Tab>(1), {.gates = hud::GateBase::forge, .list = 3, .hints = "dz",
//                                             .tabs = {{2, "qh"}, {6, "hs"}, {8}}}};
//     void onShow() override { column.hideLocked(); column.closeUp(); column.landOnHint(); }
class TabColumn {
public:
    struct Tab {
        int button;
        std::string_view hint{}; // its code among the hints; without one, its badge is left to the dialog
    };
    struct Rules {
        hud::GateBase gates;
        int list = 0;        // the entry of "tabbtnpos" that lists the buttons from the top; only hideLocked and closeUp need it
        std::string hints{}; // their category
        std::vector<Tab> tabs;       // in the order in which landOnHint tries them
        bool homeOnly = false;       // a cross-server map refuses all tabs but the one of index 0
        bool asksHero = false;       // a press is tested against the hero's levels; hiding always goes by the player's
        bool noticeAtButton = false; // a refusal's text appears at the button
    };
    TabColumn(Q8Dialog&, Q8Tab&, Rules);

    void hideLocked(); // it never shows a button again
    // Stacks the visible buttons of the list, and below them the visible ones of `unlisted`.
    void closeUp(std::initializer_list<int> unlisted = {});

    // These three ignore all gates, and run the tab's onSelect actions.
    bool landOnHint(); // selects the first tab that has a hint, even one that shows no dot; false if none has
    void select(int button);
    void withoutGates(const std::function<void()>& press);

private:
    bool admits(int index) const;

    Q8Dialog& dialog;
    Q8Tab& tab;
    const Rules rules;
    bool gatesLifted = false;
    std::optional<HintBadges> badges;
};
