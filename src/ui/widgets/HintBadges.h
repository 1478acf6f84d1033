#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/hints/IconTip.h"

// Shows the server's hints of one category as badges on a dialog's controls. A `TabColumn` does this for its own tabs.
//
//     HintBadges badges{*this, "fw", {{2, "jh"}, {6, "hs"}}};
//     void onShow() override { if (const auto id = badges.firstHinted()) tab.press(get<Q8TabButton>(*id)); }
class HintBadges {
public:
    struct Mark {
        int control;
        std::string_view hint; // the hint's code
    };
    HintBadges(Q8Dialog&, std::string category, std::initializer_list<Mark> = {});

    // For a control that is created later, or whose badge has another place. The control may be deleted.
    void add(Q8Component&, std::string hint, Q8Component::HintPlace = Q8Component::HINT_CORNER, Point offset = {});

    std::optional<int> firstHinted() const; // the id of the first control that has a hint
    // Tells the server that the player has seen the control's hint.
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
