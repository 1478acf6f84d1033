#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/hints/IconTip.h"

// Keeps the badges of a dialog's controls in step with the hints of one category. A `TabColumn` does this for its own tabs.
//
//     HintBadges badges{*this, "fw", {{2, "jh"}, {6, "hs"}}};
//     void onShow() override { if (const auto id = badges.firstHinted()) tab.press(get<Q8TabButton>(*id)); }
class HintBadges {
public:
    struct Mark {
        int control;
        std::string_view hint; // its code among the hints
    };
    HintBadges(Q8Dialog&, std::string category, std::initializer_list<Mark> = {});

    // For a control that isn't in the dialog's id table, or whose badge sits elsewhere. A deleted control is forgotten.
    void add(Q8Component&, std::string hint, Q8Component::HintPlace = Q8Component::HINT_CORNER, Point offset = {});

    std::optional<int> firstHinted() const; // the id of the first control that has a hint, even one that shows no dot
    // Tells the server that the player has looked at the control, if its hint is a plain dot.
    void acknowledge(int control) const;

private:
    struct Marked {
        Q8Component* control;
        std::weak_ptr<const void> alive;
        std::string hint;
        Q8Component::HintPlace place;
        Point offset;
    };
    hints::Hints hintsOf(const Marked&) const;
    void show(const Marked&) const;

    const std::string category;
    std::vector<Marked> marks;
    Scope scope;
};
