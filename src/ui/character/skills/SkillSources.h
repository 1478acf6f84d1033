#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Q8Panel.h"

namespace character {

// The links to where experience and skill books are to be had, and the panel for a book that the bag lacks.
class SkillSources {
public:
    enum class Way { none, firstTopUp, rewardHall, library, mall };
    // A skill that comes as a gift leads to the gifts that are still to be taken; any other leads to the library and the mall.
    static std::array<Way, 2> waysOf(bool comesAsGift, bool hasGotFirstCharge, bool hasGotLoginAward);

    explicit SkillSources(Q8Dialog& frame);

    void showWaysOf(int skill);
    void showLackOfBook(); // a second call in quick succession points at the links
    void hideLackOfBook() { lackPanel.hide(); }

private:
    struct Link {
        Q8LabelButton& button;
        Q8Animation& pointer;
        Way way = Way::none;
    };
    static bool follow(Way, int link); // false: it was refused

    Q8Dialog& frame;
    Q8Panel& lackPanel = frame.get<Q8Panel>(884);
    std::array<Link, 2> links{{{frame.get<Q8LabelButton>(704), frame.get<Q8Animation>(711)},
                               {frame.get<Q8LabelButton>(705), frame.get<Q8Animation>(712)}}};
    std::optional<Milliseconds> lastLack;
};

}
