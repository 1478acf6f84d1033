#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8Tab.h"
#include "game/hud/gates.h"
#include "ui/widgets/HintBadges.h"

// The condition that opens a tab: an entry of the texts "openLvls", such as "45", "45|0" or "3r|1&5".
struct TabGate {
    int threshold = 0;             // the level that the tab needs
    bool needsRebirths = false;    // "r": the tab needs that many rebirths too
    bool hidesWhileLocked = false; // after "|": "1" keeps the locked tab visible, anything else hides it
    int days = 0;                  // after "&": the character's least age in days; `TabColumn` doesn't check it

    static TabGate parse(std::string_view);
    static TabGate of(hud::GateBase, int button); // without an entry, the tab is open

    enum class Lack { nothing, level, rebirths };
    Lack lack(int level, int rebirths) const;
};

// Manages a large window's tabs: it keeps locked tabs from opening, closes the gaps of hidden tabs, and shows hint badges.
//
//     TabColumn column{*this, get<Q8Tab>(1), {.gates = hud::GateBase::forge, .list = 3, .hints = "dz",
//                                             .tabs = {{2, "qh"}, {6, "hs"}, {8}}}};
//     void onShow() override { column.hideLocked(); column.closeUp(); column.landOnHint(); }
class TabColumn {
public:
    struct Tab {
        int button;
        std::string_view hint{}; // the hint's code; empty: no badge
    };
    struct Rules {
        hud::GateBase gates;
        int list = 0;        // the entry of "tabbtnpos" that lists the buttons from the top; only hideLocked and closeUp need it
        std::string hints{}; // the hints' category
        std::vector<Tab> tabs;       // in the order in which landOnHint tries them
        bool homeOnly = false;       // on a cross-server map, only the tab of index 0 opens
        bool asksHero = false;       // a press checks the hero's levels; `hideLocked` always checks the player's
        bool noticeAtButton = false; // a refusal's text appears at the button
    };
    TabColumn(Q8Dialog&, Q8Tab&, Rules);

    void hideLocked(); // doesn't show a tab again when it unlocks
    // Stacks the visible buttons of the list, and below them the visible ones of `unlisted`.
    void closeUp(std::initializer_list<int> unlisted = {});

    // The next three functions ignore all gates, and run the tab's `onSelect` actions.
    bool landOnHint(); // selects the first tab that has a hint; false if none has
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
