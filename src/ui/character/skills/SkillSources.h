#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Q8Panel.h"

namespace character {

// The links to places where the player gets skill experience and books, and the panel for a missing book.
class SkillSources {
public:
    enum class Way { none, firstTopUp, rewardHall, library, mall };
    // The places to which the two links lead for a skill.
    static std::array<Way, 2> waysOf(bool comesAsGift, bool hasGotFirstCharge, bool hasGotLoginAward);

    explicit SkillSources(Q8Dialog& frame);

    void showWaysOf(int skill);
    void showLackOfBook(); // a second call within 0.3 seconds also highlights the links
    void hideLackOfBook() { lackPanel.hide(); }

private:
    struct Link {
        Q8LabelButton& button;
        Q8Animation& pointer;
        Way way = Way::none;
    };
    static bool follow(Way, int link); // false if it was refused

    Q8Dialog& frame;
    Q8Panel& lackPanel = frame.get<Q8Panel>(884);
    std::array<Link, 2> links{{{frame.get<Q8LabelButton>(704), frame.get<Q8Animation>(711)},
                               {frame.get<Q8LabelButton>(705), frame.get<Q8Animation>(712)}}};
    std::optional<Milliseconds> lastLack;
};

}
