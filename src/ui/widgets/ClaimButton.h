#pragma once

#include "engine/component/Q8Button.h"
#include "game/script/ClaimState.h"
#include "ui/widgets/FirstAnswer.h"

// The look of a claim button in one state. An empty field keeps what the previous state showed.
struct ClaimFace {
    std::string skin{};
    std::string caption{};
    std::string front{}; // a picture in place of a caption
    std::optional<Colour> colour{};
    bool hidden = false;
};

struct ClaimLook {
    ClaimFace notYet, claimable, claimed;
    std::string skinStates = "1"; // the second argument of `setBgImage`

    // How the button refuses taps while there is nothing to claim.
    enum Refusal { untouchable, disabled, never } refusal = untouchable;
};

// Controls that are visible in one state only. Either may be null.
struct ClaimMarks {
    Q8Component* claimed = nullptr;
    Q8Component* notYet = nullptr;
};

// A claim button with its marks. Until the first `show`, it looks as in the state `notYet` and is disabled.
//
//     ClaimButton claim{get<Q8Button>(21), {.claimable = {.skin = "an1"}, .claimed = {.hidden = true}}};
//     claim.onTap([] { order("HeQuJiFenGet", 1); });
//     claim.show(readings::usual(data.number("bj1")));
class ClaimButton {
public:
    ClaimButton(Q8Button&, ClaimLook, ClaimMarks = {});

    void show(ClaimState);
    ClaimState state() const { return shown; }
    template <class F> void onTap(F f) { button.onTap(std::move(f)); }

private:
    void dress(ClaimState);
    const ClaimFace& face() const;

    FirstAnswer told;
    Q8Button& button;
    const ClaimLook look;
    const ClaimMarks marks;
    ClaimState shown = ClaimState::notYet;
};
